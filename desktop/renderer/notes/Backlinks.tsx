/*
 * Shows a column beside the open note with the notes that link to it and the note's tags. Both are
 * derived from the index of notes on each render, and nothing is stored here: clicks are handed to
 * the caller as a path or a tag.
 */
import { ANALYSIS_FOLDER_LABELS, type AnalysisFolder } from '../../shared/notes/analysisFolders'
import type { NoteIndexEntry } from '../../shared/notes/notes'
import { useSteadyFocus } from '../frame/useSteadyFocus'
import styles from './Backlinks.module.css'
import { backlinksOf, nameOf } from './noteNames'
import { TagChips } from './TagChips'

interface BacklinksProps {
  notes: readonly NoteIndexEntry[]
  /** Of the note that is open. */
  path: string
  /**
   * Only passed on to the tag chips; it doesn't narrow the backlinks.
   */
  filter: string
  onOpen: (path: string) => void
  onTag: (tag: string) => void
}

/** What leads to the open note, and by which tags it is found. */
export function Backlinks({ notes, path, filter, onOpen, onTag }: BacklinksProps) {
  const steady = useSteadyFocus<HTMLElement>('first')
  // The open note's name, used in the hint on how to link to it. Inside the list below, name means
  // the linking note instead.
  const name = nameOf(notes, path)
  const links = backlinksOf(notes, path)
  // A path that isn't in the index gives no tags, and the whole tag section is then left out.
  const tags = notes.find(({ rel_path }) => rel_path === path)?.tags ?? []
  return (
    <aside {...steady} aria-label="About this note" className={styles.column}>
      <h2>Backlinks</h2>
      {links.length === 0 && (
        <p className={styles.none}>
          No notes link to {name} yet. Link from any note with <code>[[{name}]]</code>.
        </p>
      )}
      {links.map(({ rel_path, folder, name }) => (
        <button
          key={rel_path}
          type="button"
          className={styles.link}
          title={name}
          onClick={() => onOpen(rel_path)}
        >
          <span>{name}</span>
          <small>{ANALYSIS_FOLDER_LABELS[folder as AnalysisFolder]}</small>
        </button>
      ))}
      {tags.length > 0 && (
        <>
          <h2>Tags in this note</h2>
          <TagChips label="Tags in this note" tags={tags} filter={filter} onTag={onTag} />
        </>
      )}
    </aside>
  )
}
