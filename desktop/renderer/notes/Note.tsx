import { useState } from 'react'
import buttons from '../frame/controls/buttons.module.css'
import { Failure } from '../frame/controls/Failure'
import { readingStyle } from '../transcript/readingTypography'
import styles from './Note.module.css'
import { NoteField } from './NoteField'
import { NotePreview } from './NotePreview'
import { CODEBOOK } from './noteNames'
import { noteKey } from './noteSaves'
import { useNoteSaving, useNoteText } from './useNoteText'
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
        placeholder="Memos are for analytic thinking, reflexive notes, supervision ideas and theme development. They are saved locally as Markdown files."
        hint="Markdown on disk: [[link notes]], #tag ideas, quote extracts."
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
