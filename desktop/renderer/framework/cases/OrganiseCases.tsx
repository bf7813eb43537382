/*
 * Runs the dialog in which interviews are grouped into cases, with the list of groupings on one
 * side and the form on the other. It owns the draft, the open question and the message that both
 * sides show. Saving and archiving both go through finish, which clears the form at once and puts
 * the choices back if the store refuses.
 */
import { useId, useLayoutEffect, useRef, useState } from 'react'
import { isNameTaken } from '../../../shared/coding/codeCategories'
import type { FrameworkCaseGroup } from '../../../shared/framework/frameworkState'
import buttons from '../../frame/controls/buttons.module.css'
import text from '../../frame/controls/text.module.css'
import { useFocusReturn } from '../../frame/dialogs/useFocusReturn'
import { Veil } from '../../frame/dialogs/Veil'
import { useAttempt } from '../../frame/saving/useAttempt'
import { useFocusSoon } from '../../frame/useFocusSoon'
import { useSteadyFocus } from '../../frame/useSteadyFocus'
import { useDraft } from '../../studio/useWorkspace'
import { recordIn } from '../../study/recordIn'
import { useAnnotations } from '../../study/useStored'
import type { FrameworkHost } from '../FrameworkHost'
import { CaseForm } from './CaseForm'
import { caseGroupChanges, draftOf, NEW_CASE } from './caseGroupChanges'
import { Groupings } from './Groupings'
import styles from './OrganiseCases.module.css'

interface OrganiseCasesProps {
  host: FrameworkHost
  onClose: () => void
}

/**
 * Also serves as a mark: the error of the store is shown only while this is the message, not
 * beside a name that is taken.
 */
const UNSAVED = 'The grouping has not finished saving. Your choices are retained.'

/** Says what a case is: an interview, several of them, or chosen passages. */
export function OrganiseCases({ host, onClose }: OrganiseCasesProps) {
  const { road, chart } = host
  const { error } = road
  const groups = useDraft(road.controller, (draft) => draft.caseGroups) ?? NONE
  const annotations = useAnnotations(host.project.id).value
  const changes = caseGroupChanges(host)
  const { isBusy: isSaving, attempt } = useAttempt()
  const [draft, setDraft] = useState(NEW_CASE)
  const [message, setMessage] = useState('')
  const [asked, ask] = useState('')
  const steady = useSteadyFocus<HTMLDivElement>('first')
  const name = useRef<HTMLInputElement>(null)
  const focusSoon = useFocusSoon()
  const titleId = useId()
  useFocusReturn(steady.ref)
  // On mount only, so that later renders do not pull the focus back to the name.
  useLayoutEffect(() => name.current?.focus(), [])

  // Escape comes here too, and is not held back by the disabled button.
  const close = () => {
    if (!isSaving) onClose()
  }
  // Without a group the form is emptied for a new case. A message or question that belonged to the
  // earlier draft goes with it.
  function edit(group?: FrameworkCaseGroup) {
    setDraft(group ? draftOf(group) : NEW_CASE)
    setMessage('')
    ask('')
    focusSoon(() => name.current)
  }
  async function finish(saving: Promise<boolean>) {
    // At once: later, both would take away what is written by then.
    chart.change({ cell: undefined })
    // From here the form is free for the next case. The draft and asked of this call still hold
    // the values from before, which the lines after the wait rely on.
    edit()
    if (await saving) return
    // A name typed during the wait is kept behind the refused one: “Anna” and then “Ben” become
    // “Anna Ben”. The other fields return to what was to be saved.
    setDraft((next) => ({ ...draft, name: [draft.name, next.name].filter(Boolean).join(' ') }))
    ask(asked)
    setMessage(UNSAVED)
  }
  function save() {
    // The draft's own id goes along because a case may be saved again under the name it has.
    if (isNameTaken(groups, draft.name, [draft.id])) {
      return setMessage('That case name is already in use.')
    }
    // An interview can have been taken out again since its passages were chosen.
    const annotationIds = draft.annotationIds.filter((id) =>
      draft.transcriptIds.includes(recordIn(annotations, id)?.transcript_id ?? ''),
    )
    // The store gets the narrowed list, while a refusal brings back the draft with all passages
    // that were chosen.
    void attempt(() => finish(changes.save({ ...draft, annotationIds })))
  }

  return (
    <Veil onPressBeside={() => undefined} onEscape={close}>
      <div
        {...steady}
        role="dialog"
        aria-modal="true"
        aria-labelledby={titleId}
        tabIndex={-1}
        className={styles.dialog}
      >
        <header className={styles.head}>
          <div>
            <h2 id={titleId}>Organise cases</h2>
            <p className={text.small}>
              A case can contain several sources, or selected passages from a shared source.
            </p>
          </div>
          <button type="button" className={buttons.quiet} disabled={isSaving} onClick={close}>
            Close
          </button>
        </header>
        <div className={styles.sides}>
          <Groupings
            {...{ host, groups, asked }}
            edited={draft.id}
            onAsk={ask}
            onEdit={edit}
            onArchive={(id, archived) => void finish(changes.archive(id, archived))}
          />
          <CaseForm
            {...{ host, groups, draft, isSaving }}
            onChange={(patch) => setDraft({ ...draft, ...patch })}
            onNew={() => edit()}
            onSave={save}
            name={name}
            refusal={message === UNSAVED ? error : ''}
            message={message}
          />
        </div>
      </div>
    </Veil>
  )
}

/**
 * One array for all renders, so that a study without groupings does not yield a new list each
 * time.
 */
const NONE: readonly FrameworkCaseGroup[] = []
