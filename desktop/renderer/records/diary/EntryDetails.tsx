/*
 * Edits what surrounds an entry's words: title, interview, tags and links. The draft belongs to
 * the parent, and edits go up through change as functions from the current draft to the next, so
 * that quick edits in a row can build on each other and not on the draft of the last render. The
 * one piece of state kept here is the tag text as it was typed, which the draft's list of tags
 * cannot express.
 */
import { useState } from 'react'
import { interviewTitle } from '../../../shared/study/interviewTitle'
import type { ProjectDetailForScreens } from '../../../shared/study/projectRecords'
import buttons from '../../frame/controls/buttons.module.css'
import chips from '../../frame/controls/chips.module.css'
import fields from '../../frame/controls/fields.module.css'
import { Select } from '../../frame/controls/Select'
import { firstClick } from '../../frame/firstClick'
import { SearchMenu } from '../../frame/menus/SearchMenu'
import { useSteadyFocus } from '../../frame/useSteadyFocus'
import { type DiaryDraft, ownTags, typedTags, withTypedTags } from './diaryDraft'
import { REFLECTION_TYPES } from './diaryWords'
import styles from './EntryDetails.module.css'
import { type LinkTarget, linkKey, linkLabel, targetOf } from './linkTargets'

interface EntryDetailsProps {
  project: ProjectDetailForScreens | undefined
  /**
   * What can be linked. If this is empty and the draft has no links either, the part for links is
   * left out; links already in the draft keep it visible, so they can still be removed.
   */
  targets: readonly LinkTarget[]
  draft: DiaryDraft
  /**
   * Takes a function, not a draft. The function must return a new object for a change and may
   * return the one it got when there is nothing to do.
   */
  change: (next: (draft: DiaryDraft) => DiaryDraft) => void
}

/** What an entry is about, for whoever wants to find it again. */
export function EntryDetails({ project, targets, draft, change }: EntryDetailsProps) {
  // Merges plain fields into the current draft. Inside this arrow, fields is the argument and
  // hides the style sheet imported under the same name.
  const set = (fields: Partial<DiaryDraft>) => change((now) => ({ ...now, ...fields }))
  return (
    <div className={styles.details}>
      <label className={fields.group}>
        <span className={fields.label}>Title</span>
        <input
          name="title"
          className={fields.field}
          placeholder="A few words, if useful"
          autoComplete="off"
          value={draft.title}
          onChange={({ target }) => set({ title: target.value })}
        />
      </label>
      <label className={fields.group}>
        <span className={fields.label}>Interview</span>
        <Select
          value={draft.transcript_id}
          onChange={({ target }) => set({ transcript_id: target.value })}
        >
          <Interviews project={project} chosen={draft.transcript_id} />
        </Select>
      </label>
      <fieldset aria-label="Reflection tags" className={`${chips.chips} ${styles.wide}`}>
        {REFLECTION_TYPES.map((tag) => (
          <button
            key={tag}
            type="button"
            className={chips.chip}
            aria-pressed={draft.tags.includes(tag)}
            onClick={() => change((now) => withTag(now, tag))}
          >
            {tag}
          </button>
        ))}
      </fieldset>
      <TagsField draft={draft} change={change} />
      {(targets.length > 0 || draft.links.length > 0) && (
        <Links targets={targets} draft={draft} change={change} />
      )}
    </div>
  )
}

/**
 * Toggles a tag without altering the draft it is given: ['method'] with 'method' gives [], and
 * ['sea'] gives ['sea', 'method']. A new tag goes to the end, so the others keep their order.
 */
const withTag = ({ tags, ...draft }: DiaryDraft, tag: string): DiaryDraft => ({
  ...draft,
  tags: tags.includes(tag) ? tags.filter((other) => other !== tag) : [...tags, tag],
})

interface InterviewsProps extends Pick<EntryDetailsProps, 'project'> {
  /**
   * The interview id in the draft, where an empty string stands for the whole project.
   */
  chosen: string
}

function Interviews({ project, chosen }: InterviewsProps) {
  // A project that is not there yet and a missing list both come out as empty lists.
  const { transcripts = [], transcribing = [] } = project ?? {}
  // A select cannot show a value that none of its options has, so a chosen id found in neither
  // list gets an option of its own at the end. While project is undefined nobody can tell whether
  // the interview is gone, so that option just says "Interview".
  const isKnown = [...transcripts, ...transcribing].some(({ id }) => id === chosen)
  return (
    <>
      <option value="">Whole project</option>
      {transcripts.map(({ id, title }) => (
        <option key={id} value={id}>
          {interviewTitle(title)}
        </option>
      ))}
      {transcribing.map(({ id, title }) => (
        <option key={id} value={id}>
          {interviewTitle(title)} (being transcribed)
        </option>
      ))}
      {chosen && !isKnown && (
        <option value={chosen}>
          {project ? 'An interview that is no longer in this project' : 'Interview'}
        </option>
      )}
    </>
  )
}

type DraftProps = Pick<EntryDetailsProps, 'draft' | 'change'>

/**
 * Keeps a free text input in step with a list of tags, which can also change from outside, for
 * example through the tag buttons above.
 */
function TagsField({ draft, change }: DraftProps) {
  /** As it was typed, down to a comma at the end. */
  const [typed, setTyped] = useState('')
  const tags = ownTags(draft.tags)
  // The typed text is shown for as long as it still means the same tags as the draft. So "sea, "
  // stays as typed although it stands for the single tag "sea". Once another tag arrives from
  // elsewhere, the two differ and the field shows the joined list.
  const isTyped = typedTags(typed).join() === tags.join()
  return (
    <label className={`${fields.group} ${styles.wide}`}>
      <span className={fields.label}>Tags</span>
      <input
        name="tags"
        className={fields.field}
        placeholder="Separate tags with commas"
        autoComplete="off"
        value={isTyped ? typed : tags.join(', ')}
        onChange={({ target }) => {
          // The raw text is kept along with the tags. From the tags alone, the field would be
          // joined anew after each key, and a comma just typed would vanish.
          setTyped(target.value)
          change((now) => withTypedTags(now, target.value))
        }}
        onBlur={() => setTyped('')}
      />
    </label>
  )
}

/**
 * Two shapes meet here: the draft stores a link as kind and ref, while a target also carries a
 * value and a label. The linkKey of the one is compared with the value of the other.
 */
function Links({ targets, draft, change }: Omit<EntryDetailsProps, 'project'>) {
  const steady = useSteadyFocus<HTMLUListElement>()
  const add = (value: string) => {
    // The menu hands back only a value; one that matches no target is ignored.
    const target = targets.find((each) => each.value === value)
    if (!target) return
    const { kind, ref } = target
    // The check for a double looks at the current draft, so choosing the same target twice leaves
    // one link.
    change((now) =>
      now.links.some((link) => linkKey(link) === value)
        ? now
        : { ...now, links: [...now.links, { kind, ref }] },
    )
  }
  return (
    <div className={`${styles.links} ${styles.wide}`}>
      {targets.length > 0 && (
        <SearchMenu
          label="Link to your analysis"
          buttonText="Find a quotation or theme to link"
          className={buttons.button}
          options={targets}
          onSelect={add}
        />
      )}
      <ul {...steady} className={chips.chips}>
        {draft.links.map((link) => {
          // Made from the link and not from its place in the list, so the remaining items keep
          // their own elements when one is removed.
          const key = linkKey(link)
          // Prefers the target's label; a link without a target falls back to words made from the
          // link alone, so it can still be recognised and removed.
          const label = targetOf(targets, link)?.label ?? linkLabel(link)
          return (
            <li key={key} className={styles.link}>
              <span title={label}>{label}</span>
              <button
                type="button"
                aria-label={`Remove link: ${label}`}
                onClick={firstClick(() =>
                  change((now) => ({ ...now, links: now.links.filter((each) => each !== link) })),
                )}
              >
                ×
              </button>
            </li>
          )
        })}
      </ul>
    </div>
  )
}
