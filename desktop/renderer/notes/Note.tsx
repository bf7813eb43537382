import { useEffect, useEffectEvent, useRef, useState, useSyncExternalStore } from 'react'
import { api } from '../frame/api'
import buttons from '../frame/controls/buttons.module.css'
import { Failure } from '../frame/controls/Failure'
import { friendlyError } from '../frame/errorWords'
import { readingStyle } from '../transcript/readingTypography'
import styles from './Note.module.css'
import { NoteField } from './NoteField'
import { NotePreview } from './NotePreview'
import { CODEBOOK } from './noteNames'
import { noteKey, noteSaves } from './noteSaves'
import type { OpenedNote } from './useOpenNote'

export type NoteMode = 'edit' | 'preview'

interface NoteProps {
  projectId: string
  note: OpenedNote
  name: string
  /** Of all notes, in lower case. */
  names: ReadonlySet<string>
  mode: NoteMode
  isRemoving: boolean
  onMode: (mode: NoteMode) => void
  onWikiLink: (target: string) => void
  onTag: (tag: string) => void
  onDelete: () => void
}

/** One note, to be written or to be read. */
export function Note(props: NoteProps) {
  const { projectId, note, name, names, mode, isRemoving, onMode } = props
  const { text, edit, readError } = useNoteText(projectId, note)
  const [type] = useState(readingStyle)
  const { words, failure, retry } = useNoteSaving(noteKey(projectId, note.path))
  return (
    <article aria-label={name} className={styles.note} style={type}>
      <header className={styles.header}>
        <h2 title={name}>{name}</h2>
        <span className={styles.state}>{words}</span>
        <button
          type="button"
          className={buttons.button}
          onClick={() => onMode(mode === 'edit' ? 'preview' : 'edit')}
        >
          {mode === 'edit' ? 'Preview' : 'Edit'}
        </button>
        {note.path !== CODEBOOK && (
          <button type="button" className={buttons.quiet} onClick={props.onDelete}>
            Delete
          </button>
        )}
      </header>
      <Failure
        error={failure || readError}
        safe={failure && 'What you wrote stays here.'}
        action={
          failure && (
            <button type="button" className={buttons.button} onClick={retry}>
              Try again
            </button>
          )
        }
      />
      <NoteField
        text={text}
        isNew={note.isNew}
        isClosed={isRemoving}
        isHidden={mode === 'preview'}
        onEdit={edit}
      />
      {mode === 'preview' && (
        <NotePreview text={text} names={names} onWikiLink={props.onWikiLink} onTag={props.onTag} />
      )}
    </article>
  )
}

/** The text as it is being written. Another program may write the same file while this window is out of sight. */
function useNoteText(projectId: string, { path, text: opened }: OpenedNote) {
  const key = noteKey(projectId, path)
  const [text, setText] = useState(opened)
  const [readError, setReadError] = useState('')
  const edits = useRef(0)

  function edit(next: string) {
    edits.current++
    setReadError('')
    setText(next)
    noteSaves.queue(key, { projectId, path, text: next })
  }

  const readAgain = useEffectEvent(async () => {
    const asked = edits.current
    const isOurs = () => edits.current !== asked || noteSaves.peek(key) !== undefined
    if (isOurs()) return
    try {
      const { content } = await api.analysis.read(projectId, path)
      if (isOurs()) return
      setText(content)
      setReadError('')
    } catch (failure) {
      setReadError(friendlyError(failure))
    }
  })
  useEffect(() => {
    const read = () => void readAgain()
    addEventListener('focus', read)
    return () => removeEventListener('focus', read)
  }, [])
  useEffect(() => () => void noteSaves.flush(key), [key])

  return { text, edit, readError }
}

function useNoteSaving(key: string) {
  const words = useSyncExternalStore(noteSaves.subscribe, () => {
    if (noteSaves.getState(key) === 'saved') return 'Saved'
    return noteSaves.isWaiting(key) ? 'Unsaved…' : 'Saving…'
  })
  const error = useSyncExternalStore(noteSaves.subscribe, () => noteSaves.getError(key))
  return {
    words,
    failure: error ? friendlyError(error) : '',
    retry: () => void noteSaves.flush(key),
  }
}
