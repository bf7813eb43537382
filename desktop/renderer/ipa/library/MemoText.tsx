/*
 * Loads a memo's text, then lets it be edited or read as a preview. MemoText waits for the text
 * and shows either a failure with a retry or OpenMemo, which is mounted only once there is a text
 * to start from. From then on useNoteText holds the text and takes the edits, and useNoteSaving
 * reports failed saves under the memo's key.
 */
import { useEffect, useState } from 'react'
import type { NoteIndexEntry } from '../../../shared/notes/notes'
import buttons from '../../frame/controls/buttons.module.css'
import { Failure } from '../../frame/controls/Failure'
import { Waiting } from '../../frame/controls/Waiting'
import { friendlyError } from '../../frame/errorWords'
import { NoteField } from '../../notes/NoteField'
import { NotePreview } from '../../notes/NotePreview'
import { knownNames } from '../../notes/noteNames'
import { loadLatestNote, noteKey } from '../../notes/noteSaves'
import { useNoteSaving, useNoteText } from '../../notes/useNoteText'
import { readingStyle } from '../../transcript/readingTypography'
import styles from './MemoText.module.css'

interface MemoTextProps {
  projectId: string
  path: string
  notes: readonly NoteIndexEntry[]
  isPreview: boolean
  /**
   * Set by the page while the memo is being renamed.
   */
  isClosed: boolean
}

/** Nothing can be typed before its text is there: it would take the place of the whole memo. */
export function MemoText(props: MemoTextProps) {
  const { projectId, path } = props
  // Undefined means not read yet. An empty memo gives '' and must still open, which is why the
  // check below compares with undefined.
  const [opened, setOpened] = useState<string>()
  const [error, setError] = useState('')
  // Serves only as a dependency of the effect: raising it makes the effect read the text again.
  const [tries, setTries] = useState(0)
  // biome-ignore lint/correctness/useExhaustiveDependencies: each try reads it again.
  useEffect(() => {
    // Each run has its own flag, set by its cleanup, so an answer for a path or a try that was
    // left is dropped.
    let isLeft = false
    loadLatestNote(projectId, path).then(
      (text) => !isLeft && setOpened(text),
      (failure) => !isLeft && setError(friendlyError(failure)),
    )
    return () => {
      isLeft = true
    }
  }, [projectId, path, tries])
  function tryAgain() {
    // With the error gone, the waiting line shows again during the new try.
    setError('')
    setTries(tries + 1)
  }
  if (opened !== undefined) return <OpenMemo {...props} opened={opened} />
  if (!error) return <Waiting>Opening memo…</Waiting>
  return <Failure error={error} action={<TryAgain onClick={tryAgain} />} />
}

const TryAgain = ({ onClick }: { onClick: () => void }) => (
  <button type="button" className={buttons.button} onClick={onClick}>
    Try again
  </button>
)

function OpenMemo(props: MemoTextProps & { opened: string }) {
  const { projectId, path, notes, isPreview, isClosed, opened } = props
  // The field below stays mounted during a preview and is only hidden, and both are given this
  // text, so the preview shows edits as they stand. A failed save is shown before a failed read,
  // and only the failed save offers a retry.
  const { text, edit, readError } = useNoteText(projectId, { path, text: opened })
  const { failure, retry } = useNoteSaving(noteKey(projectId, path))
  // Passed as a function, so the style is read once, when the memo opens, and stays the same until
  // it is opened again.
  const [type] = useState(readingStyle)
  return (
    <div className={styles.memo} style={type}>
      <Failure
        error={failure || readError}
        safe={failure && 'What you wrote stays here.'}
        action={failure && <TryAgain onClick={retry} />}
      />
      <NoteField
        text={text}
        placeholder="Analytic thinking, reflexive notes, supervision ideas, theme development…"
        hint="Markdown on disk: link with [[double brackets]], tag with #tags."
        isNew={false}
        isClosed={isClosed}
        isHidden={isPreview}
        onEdit={edit}
      />
      {isPreview && <NotePreview text={text} names={knownNames(notes)} />}
    </div>
  )
}
