/*
 * Draws the form in which one case is named, given its interviews and, if wanted, narrowed to
 * chosen passages. It holds no draft of its own: each input sends a patch up through onChange and
 * shows what comes back in the draft. What other cases already hold decides which interviews are
 * listed and which passages can be ticked. Submitting passes nothing along, as the parent already
 * has the draft.
 */
import type { RefObject } from 'react'
import type { Annotation } from '../../../shared/coding/annotations'
import { inUse } from '../../../shared/coding/codeCategories'
import { isOffered } from '../../../shared/coding/isAnalysed'
import type { FrameworkCaseGroup } from '../../../shared/framework/frameworkState'
import { toggled } from '../../../shared/plain/toggled'
import type { NamedInterview } from '../../../shared/study/projectRecords'
import buttons from '../../frame/controls/buttons.module.css'
import { Failure } from '../../frame/controls/Failure'
import fields from '../../frame/controls/fields.module.css'
import { useRowsInReach } from '../../frame/useRowsInReach'
import { languageOf } from '../../study/languageOf'
import { useAnnotations } from '../../study/useStored'
import { saidIn } from '../../study/whoSaysIn'
import type { FrameworkHost } from '../FrameworkHost'
import styles from './CaseForm.module.css'
import { type GroupDraft, isComplete } from './caseGroupChanges'

interface CaseFormProps {
  host: FrameworkHost
  groups: readonly FrameworkCaseGroup[]
  draft: GroupDraft
  /**
   * Carries just the fields that change, so the receiver has to merge the patch into the draft and
   * not replace the draft with it.
   */
  onChange: (patch: Partial<GroupDraft>) => void
  onNew: () => void
  onSave: () => void
  isSaving: boolean
  /**
   * Owned by the parent, which moves the focus to the name field when another case is opened.
   */
  name: RefObject<HTMLInputElement | null>
  /** Why the store took no change. */
  refusal: string
  /**
   * Shown below the refusal, so both can be seen at once when a save fails.
   */
  message: string
}

/** What belongs to one case. */
export function CaseForm(props: CaseFormProps) {
  const { host, groups, draft, onChange, onNew, onSave, isSaving, name, refusal, message } = props
  // Unticking an interview or switching passages off leaves annotationIds as they are, so the
  // choices are back when the box is ticked again. What no longer applies is left out on saving.
  const { id, transcriptIds, isOfPassages } = draft
  // The case in the form is left out, as its own interviews would otherwise count as taken and
  // vanish from its list.
  const others = inUse(groups).filter((group) => group.id !== id)
  // A case takes an interview whole only if it has no annotationIds. If one case holds interviews
  // 1 and 2 whole and another holds passages of 3, then 1 and 2 are taken, while 3 can still be
  // chosen here. An empty list of passages also counts as having one.
  const taken = new Set(
    others.filter(({ annotationIds }) => !annotationIds).flatMap((group) => group.transcriptIds),
  )
  // Until the annotations are read the list is empty, and the form can be used without them.
  const annotations = useAnnotations(host.project.id).value ?? []
  // Passages come from the ticked interviews only. One that is already chosen stays listed even if
  // it is no longer offered, since it could not be unticked otherwise.
  const own = annotations.filter(
    (extract) =>
      transcriptIds.includes(extract.transcript_id) &&
      (isOffered(extract) || draft.annotationIds.includes(extract.id)),
  )

  return (
    <form
      aria-label={id ? 'Edit case grouping' : 'New case grouping'}
      className={styles.form}
      onSubmit={(event) => {
        event.preventDefault()
        // The same conditions that disable the button, tested again where the save starts.
        if (isComplete(draft) && !isSaving) onSave()
      }}
    >
      <header className={styles.title}>
        <h3>{id ? 'Edit case' : 'New case'}</h3>
        {id && (
          <button type="button" className={buttons.quiet} onClick={onNew}>
            New case
          </button>
        )}
      </header>
      <label className={fields.group}>
        <span className={fields.label}>Case name</span>
        <input
          ref={name}
          placeholder="Participant name or case label"
          autoComplete="off"
          className={fields.field}
          value={draft.name}
          onChange={({ target }) => onChange({ name: target.value })}
        />
      </label>
      <fieldset className={styles.choices}>
        <legend>Interviews in this case</legend>
        {host.project.transcripts
          .filter((interview) => !taken.has(interview.id))
          .map((interview) => (
            <label key={interview.id} className={fields.choice}>
              <input
                type="checkbox"
                checked={transcriptIds.includes(interview.id)}
                onChange={() => onChange({ transcriptIds: toggled(transcriptIds, interview.id) })}
              />
              <span>{interview.title || 'Untitled interview'}</span>
            </label>
          ))}
      </fieldset>
      <label className={fields.choice}>
        <input
          type="checkbox"
          checked={isOfPassages}
          onChange={() => onChange({ isOfPassages: !isOfPassages })}
        />
        <span>Use selected coded passages only</span>
      </label>
      {isOfPassages && (
        <Passages
          interviews={host.project.transcripts}
          own={own}
          chosen={draft.annotationIds}
          taken={new Set(others.flatMap(({ annotationIds = [] }) => annotationIds))}
          onChoose={(passageId) =>
            onChange({ annotationIds: toggled(draft.annotationIds, passageId) })
          }
        />
      )}
      <p className={fields.hint}>
        Existing interview summaries stay available alongside the case summary.
      </p>
      <Failure error={refusal} />
      <Failure error={message} />
      <div>
        <button type="submit" className={buttons.primary} disabled={isSaving || !isComplete(draft)}>
          {isSaving ? 'Saving…' : id ? 'Save case' : 'Create case'}
        </button>
      </div>
    </form>
  )
}

interface PassagesProps {
  interviews: readonly NamedInterview[]
  own: readonly Annotation[]
  chosen: readonly string[]
  /** Of other cases. */
  taken: ReadonlySet<string>
  onChoose: (id: string) => void
}

/**
 * Passages of other cases stay in the list but are disabled, unlike taken interviews, which the
 * form leaves out.
 */
function Passages({ interviews, own, chosen, taken, onChoose }: PassagesProps) {
  const { rows, end } = useRowsInReach(own)
  return (
    <fieldset className={styles.choices}>
      <legend>Material belonging to this case</legend>
      {rows.map((passage) => {
        const { id, quote } = passage
        // Either part can be empty, and is then dropped before joining, so that no dot stands
        // alone.
        const { who, where } = saidIn(interviews, passage)
        return (
          <label key={id} className={fields.choice}>
            <input
              type="checkbox"
              disabled={taken.has(id)}
              checked={chosen.includes(id)}
              onChange={() => onChoose(id)}
            />
            <span>
              {[who, where].filter(Boolean).join(' · ')}
              <br />
              <span lang={languageOf(passage)} className={styles.quote}>
                “{quote}”
              </span>
            </span>
          </label>
        )
      })}
      {end}
    </fieldset>
  )
}
