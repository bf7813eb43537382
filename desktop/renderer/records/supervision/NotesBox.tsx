/*
 * Gives a meeting a text box whose words go into the meetingNotes queue at every change and are
 * flushed when the box loses focus. What waits in the queue is shown before the stored entry, so
 * typing isn't undone by an older text. The status line below reads the same queue under the same
 * key.
 */
import { useSyncExternalStore } from 'react'
import type { DiaryEntry } from '../../../shared/records/diary'
import type { SupervisionMeeting } from '../../../shared/records/supervision'
import { useSaveState } from '../../frame/saving/useSaveState'
import { useUnsaved } from '../../frame/saving/useUnsaved'
import { meetingNotes, notesKey } from './meetingNotes'
import styles from './NotesBox.module.css'

interface NotesBoxProps {
  projectId: string
  meeting: SupervisionMeeting
  /** The day in words. */
  day: string
  /** That are written here; none before the first save. */
  entry: DiaryEntry | undefined
}

/** What came of a meeting, saved as it is written. */
export function NotesBox({ projectId, meeting, day, entry }: NotesBoxProps) {
  const key = notesKey(projectId, meeting.id)
  // An emptied box waits as '', which ?? keeps, so the stored text doesn't come back. Once
  // something waits, later edits keep the entry it began with, even if another one arrives in the
  // props.
  const { value: waiting, error } = useUnsaved(meetingNotes, key)
  const save = () => void meetingNotes.flush(key)
  const title = `Notes from ${day}`
  return (
    <>
      <textarea
        rows={5}
        spellCheck
        aria-label={title}
        placeholder="What came of it?"
        className={styles.box}
        value={waiting?.text ?? entry?.text ?? ''}
        onChange={({ target }) =>
          meetingNotes.queue(key, {
            ...{ projectId, meeting, title, text: target.value },
            entry: waiting ? waiting.entry : entry,
          })
        }
        onBlur={save}
      />
      <NotesStatus notes={key} exist={entry !== undefined} error={error} onRetry={save} />
    </>
  )
}

interface NotesStatusProps {
  /** Their key. */
  notes: string
  /**
   * Keeps a box without a stored note from saying "Saved" when nothing was ever written.
   */
  exist: boolean
  /** Why they could not be saved. */
  error: string | undefined
  onRetry: () => void
}

function NotesStatus({ notes, exist, error, onRetry }: NotesStatusProps) {
  const state = useSaveState(meetingNotes, notes)
  // Read apart from the save state, because words that wait and words on their way are both
  // unsaved, but only the first get a Retry button.
  const isWriting = useSyncExternalStore(meetingNotes.subscribe, () =>
    meetingNotes.isWriting(notes),
  )
  return (
    <p role="status" className={styles.status}>
      {isWriting && 'Saving…'}
      {state === 'saved' && exist && 'Saved'}
      {state !== 'saved' && !isWriting && (
        <>
          Not saved{error && `. ${error}`}{' '}
          <button type="button" onClick={onRetry}>
            Retry
          </button>
        </>
      )}
    </p>
  )
}
