import { NOTE_FIELDS } from '../../../shared/coding/noteFields'
import { NOTE_KIND_LABEL } from '../../../shared/coding/noteKinds'
import type { PageNote } from '../../../shared/ipa/pageNotes'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import styles from './Margins.module.css'
import type { PageLook } from './PageLook'

interface NoteItemProps {
  turn: TranscriptSegment
  note: PageNote
  look: PageLook
  isVoiced: boolean
  tabIndex: number
}

/** An exploratory note in its margin, in the type of its kind. */
export function NoteItem({ turn, note, look, isVoiced, tabIndex }: NoteItemProps) {
  const { key, kind, text, span } = note
  const label = NOTE_KIND_LABEL[kind]
  const enlarged = { turnId: turn.id, field: NOTE_FIELDS[kind], label: `${label} notes` }
  return (
    <div
      data-margin-key={key}
      data-kind="note"
      data-note-kind={kind}
      data-from={span?.start}
      data-whole={!span || undefined}
      data-voiced={isVoiced || undefined}
      className={styles.item}
    >
      <button
        type="button"
        tabIndex={tabIndex}
        aria-label={`${label} note: ${text}`}
        className={styles.note}
        onClick={() => look.page.desk.set({ enlarged })}
      >
        {text}
      </button>
    </div>
  )
}
