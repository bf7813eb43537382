/*
 * Shows one saved entry as a list item, with a title that toggles it, its dates, buttons to edit
 * and delete, a line of facts and the words. It keeps no open or editing state: clicks go up
 * through the callbacks, and isOpen comes back as a prop. The full text is rendered whether the
 * card is open or not, so a measurement of that element can tell if part of it is cut off.
 */
import { useRef } from 'react'
import { Link } from 'react-router'
import type { DiaryEntry } from '../../../shared/records/diary'
import buttons from '../../frame/controls/buttons.module.css'
import { Icon } from '../../frame/controls/Icon'
import texts from '../../frame/controls/text.module.css'
import { firstClick } from '../../frame/firstClick'
import { useIsCut } from '../../frame/useIsCut'
import { editorAddress } from '../../transcript/editorAddress'
import { isForSupervision, ownTags } from './diaryDraft'
import { shortDate } from './diaryWords'
import styles from './EntryCard.module.css'
import { type LinkTarget, linkKey, linkLabel, targetOf } from './linkTargets'
import { useHasDraft } from './useDiaryEdit'

interface EntryCardProps {
  projectId: string
  entry: DiaryEntry
  isOpen: boolean
  /** For an entry about an interview. */
  interview: string
  /** For a note for supervision: what it is to which meeting. */
  filed: string
  /**
   * Give an entry's links an address and a label; a link without a match here is shown as plain
   * words.
   */
  targets: readonly LinkTarget[]
  onToggle: (id: string) => void
  onEdit: (id: string) => void
  /**
   * Takes the whole entry, unlike the other two callbacks, which take its id.
   */
  onRemove: (entry: DiaryEntry) => void
}

/** A saved entry: its beginning, or all of it. */
export function EntryCard(props: EntryCardProps) {
  const { projectId, entry, isOpen, onToggle, onEdit, onRemove } = props
  const { id, title, text } = entry
  // Marks the card "Not saved yet", so that words left in an edit that was put away are not
  // overlooked.
  const hasDraft = useHasDraft(projectId, id)
  // Stays null for an entry whose text is only white space, as the div is not rendered then.
  const words = useRef<HTMLDivElement>(null)
  // Together with the links, which only an open card lists, this decides whether a closed card
  // offers to be read.
  const isCut = useIsCut(words, text)
  return (
    <li data-entry={id} tabIndex={-1} className={styles.card} data-open={isOpen || undefined}>
      <header className={styles.head}>
        <h3>
          <button
            type="button"
            aria-expanded={isOpen}
            className={styles.title}
            title={title}
            onClick={() => onToggle(id)}
          >
            <span className={texts.twoLines}>{title || 'Untitled reflection'}</span>
          </button>
        </h3>
        {hasDraft && <span className={styles.unsaved}>Not saved yet</span>}
        <span className={styles.date}>{datesOf(entry)}</span>
        <button
          type="button"
          aria-label={`Edit entry: ${title}`}
          className={buttons.icon}
          onClick={() => onEdit(id)}
        >
          <Icon name="pencil" />
        </button>
        <button
          type="button"
          aria-label={`Delete entry: ${title}`}
          className={buttons.icon}
          onClick={firstClick(() => onRemove(entry))}
        >
          <Icon name="trash" />
        </button>
      </header>
      <Facts {...props} />
      {text.trim() && (
        <div ref={words} className={styles.text}>
          {text.split(/\n{2,}/).map((paragraph, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a paragraph has no other name.
            <p key={index} data-quoted={paragraph.startsWith('> ') || undefined}>
              {paragraph.replace(/^> /gm, '')}
            </p>
          ))}
        </div>
      )}
      {!isOpen && (isCut || entry.links.length > 0) && (
        <button type="button" className={styles.read} onClick={() => onToggle(id)}>
          Read entry{entry.links.length > 0 && ` · ${entry.links.length} links`}
        </button>
      )}
    </li>
  )
}

function datesOf({ created_at, updated_at }: DiaryEntry): string {
  const written = shortDate(created_at)
  // Compares the first ten characters, which are the day in an ISO date. Written on 2025-01-01 and
  // changed later that day, an entry shows one date; changed on 2025-01-03, it also shows "edited"
  // and that day.
  const isSameDay = updated_at.slice(0, 10) === created_at.slice(0, 10)
  return isSameDay ? written : `${written} · edited ${shortDate(updated_at)}`
}

function Facts({ projectId, entry, isOpen, interview, filed, targets }: EntryCardProps) {
  // Each tag is tested alone, as if it were the only one of an entry, so just the tag for
  // supervision drops out. The filed label already says that in words.
  const tags = ownTags(entry.tags).filter((tag) => !isForSupervision({ tags: [tag] }))
  // A closed card gives only the number of links, on its read button.
  const links = isOpen ? entry.links : []
  // Without this, an entry with no facts would leave an empty div in the card. A closed entry that
  // has links and nothing else ends here too, because links is empty then.
  if (!filed && !entry.transcript_id && tags.length + links.length === 0) return null
  return (
    <div className={styles.facts}>
      {filed && <span className={styles.filed}>{filed}</span>}
      {entry.transcript_id && (
        <Link
          to={editorAddress(
            projectId,
            entry.transcript_id,
            entry.at === undefined ? undefined : { at: entry.at },
          )}
        >
          {interview}
        </Link>
      )}
      {tags.map((tag) => (
        <span key={tag}>#{tag}</span>
      ))}
      {links.map((link) => {
        const key = linkKey(link)
        const target = targetOf(targets, link)
        // A link that matches no target keeps its label as plain text, so it does not vanish from
        // the entry.
        return target ? (
          <Link key={key} to={target.address}>
            {target.label}
          </Link>
        ) : (
          <span key={key}>{linkLabel(link)}</span>
        )
      })}
    </div>
  )
}
