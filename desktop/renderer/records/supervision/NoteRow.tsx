import type { ReactNode } from 'react'
import type { DiaryEntry } from '../../../shared/records/diary'
import { noteWords } from '../../../shared/records/diaryWording'
import { linkName } from '../diary/linkTargets'
import styles from './NoteRow.module.css'
import { NoteText } from './NoteText'

interface NoteRowProps {
  entry: DiaryEntry
  /** What is known of it, in small words. */
  facts: string
  /** Its tick. */
  before?: ReactNode
  isDone?: boolean
  /** Its menu. */
  after?: ReactNode
  onOpenEntry: (entryId: string) => void
}

/** A note for supervision, and the way to it in the diary. */
export const NoteRow = ({ entry, facts, before, isDone, after, onOpenEntry }: NoteRowProps) => (
  <li className={styles.row} data-done={isDone || undefined}>
    {before}
    <div className={styles.words}>
      <button
        type="button"
        title="Open in the diary"
        className={styles.note}
        onClick={() => onOpenEntry(entry.id)}
      >
        <NoteText text={noteWords(entry)} />
      </button>
      <small>{facts}</small>
    </div>
    {after}
  </li>
)

/** What a note is about. */
export const sourceOf = (
  { transcript_id, links }: DiaryEntry,
  interviewName: (transcriptId: string) => string,
): string =>
  [transcript_id && interviewName(transcript_id), ...links.slice(0, 2).map(linkName)]
    .filter(Boolean)
    .join(' · ') || 'Whole study'
