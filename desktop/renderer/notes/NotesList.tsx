import { useEffect, useRef } from 'react'
import { ANALYSIS_FOLDER_LABELS, ANALYSIS_FOLDERS } from '../../shared/notes/analysisFolders'
import type { NoteIndexEntry } from '../../shared/notes/notes'
import { pressKeyAmong } from '../frame/menus/pressMenuKey'
import { useSaveState } from '../frame/saving/useSaveState'
import styles from './NotesList.module.css'
import { CODEBOOK } from './noteNames'
import { noteKey, noteSaves } from './noteSaves'

export interface NotesListProps {
  projectId: string
  notes: readonly NoteIndexEntry[]
  /** The path of the note that is open. */
  current: string | undefined
  /** Only notes with this tag are listed, if there is one. */
  filter: string
  onOpen: (path: string) => void
}

/** The codebook, and the notes of each folder. */
export function NotesList({ notes, filter, ...row }: NotesListProps) {
  const shown = filter ? notes.filter(({ tags }) => tags.includes(filter)) : notes
  const isListed = shown.some(({ rel_path, folder }) => folder && rel_path === row.current)
  return (
    <nav
      aria-label="Notes"
      className={styles.list}
      onKeyDown={(event) => pressKeyAmong(event.currentTarget.querySelectorAll('button'), event)}
    >
      <NoteButton {...row} path={CODEBOOK} name="Codebook" isStop={!isListed} />
      {ANALYSIS_FOLDERS.map((folder) => {
        const inFolder = shown.filter((note) => note.folder === folder)
        return (
          <section key={folder} aria-label={ANALYSIS_FOLDER_LABELS[folder]}>
            <h2>
              {ANALYSIS_FOLDER_LABELS[folder]}
              {inFolder.length === 0 && ': '}
            </h2>
            {inFolder.map(({ rel_path, name }) => (
              <NoteButton
                key={rel_path}
                {...row}
                path={rel_path}
                name={name}
                isStop={rel_path === row.current}
              />
            ))}
          </section>
        )
      })}
    </nav>
  )
}

interface NoteButtonProps extends Pick<NotesListProps, 'projectId' | 'current' | 'onOpen'> {
  path: string
  name: string
  /** Tab stops at one of them only. */
  isStop: boolean
}

function NoteButton({ projectId, current, onOpen, path, name, isStop }: NoteButtonProps) {
  const isCurrent = path === current
  const button = useRef<HTMLButtonElement>(null)
  // A link from another note may have led here.
  useEffect(() => {
    if (isCurrent) button.current?.scrollIntoView({ block: 'nearest' })
  }, [isCurrent])
  const isFailed = useSaveState(noteSaves, noteKey(projectId, path)) === 'error'
  return (
    <button
      ref={button}
      type="button"
      tabIndex={isStop ? 0 : -1}
      aria-current={isCurrent || undefined}
      className={styles.note}
      title={name}
      onClick={() => onOpen(path)}
    >
      <span>{name}</span>
      {isFailed && <em>Not saved</em>}
    </button>
  )
}
