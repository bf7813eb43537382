import { PseudonymChoice } from '../export/PseudonymChoice'
import buttons from '../frame/controls/buttons.module.css'
import { Icon } from '../frame/controls/Icon'
import { NewNote } from './NewNote'
import styles from './NotesColumn.module.css'
import { NotesList, type NotesListProps } from './NotesList'
import { tagsOf } from './noteNames'
import { TagChips } from './TagChips'
import type { VaultExport } from './useVaultExport'

interface NotesColumnProps extends NotesListProps {
  vault: VaultExport
  onTag: (tag: string) => void
  onCreate: (folder: string, title: string) => Promise<boolean>
}

/** All notes, with the ways to find one, to begin one and to take them along. */
export function NotesColumn({ vault, onTag, onCreate, ...list }: NotesColumnProps) {
  const { notes, filter } = list
  const tags = tagsOf(notes)
  return (
    <div className={styles.column}>
      <header className={styles.header}>
        <h1>Earlier notes</h1>
        <button
          type="button"
          className={`${buttons.quiet} ${styles.export}`}
          disabled={vault.isExporting}
          onClick={vault.run}
        >
          <Icon name="export" />
          {vault.isExporting ? 'Exporting…' : 'Export Obsidian vault'}
        </button>
        <div>
          <PseudonymChoice
            projectId={list.projectId}
            title="The notes and interviews of the vault go through the list of names"
          />
        </div>
      </header>
      {filter && (
        <p role="status" className={styles.filter}>
          <span>Filtering by #{filter}</span>
          <button type="button" className={buttons.quiet} onClick={() => onTag(filter)}>
            Clear
          </button>
        </p>
      )}
      <NotesList key={filter} {...list} />
      <NewNote onCreate={onCreate} />
      {tags.length > 0 && <TagChips label="Tags" tags={tags} filter={filter} onTag={onTag} />}
    </div>
  )
}
