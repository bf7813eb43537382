import { type FormEvent, useState } from 'react'
import { ANALYSIS_FOLDER_LABELS, ANALYSIS_FOLDERS } from '../../shared/notes/analysisFolders'
import buttons from '../frame/controls/buttons.module.css'
import fields from '../frame/controls/fields.module.css'
import { Select } from '../frame/controls/Select'
import styles from './NewNote.module.css'

interface NewNoteProps {
  /** Answers whether the note was made. */
  onCreate: (folder: string, title: string) => Promise<boolean>
}

export function NewNote({ onCreate }: NewNoteProps) {
  const [folder, setFolder] = useState<string>('memos')
  const [title, setTitle] = useState('')
  const [isAdding, setAdding] = useState(false)

  async function add(event: FormEvent) {
    event.preventDefault()
    if (isAdding || !title.trim()) return
    setAdding(true)
    if (await onCreate(folder, title)) setTitle('')
    setAdding(false)
  }

  return (
    <form aria-label="New note" className={styles.form} onSubmit={add}>
      <Select
        aria-label="Folder"
        value={folder}
        onChange={(event) => setFolder(event.target.value)}
      >
        {ANALYSIS_FOLDERS.map((name) => (
          <option key={name} value={name}>
            {ANALYSIS_FOLDER_LABELS[name]}
          </option>
        ))}
      </Select>
      <div className={styles.title}>
        <input
          aria-label="New note title"
          placeholder="New note title…"
          autoComplete="off"
          className={fields.field}
          value={title}
          onChange={(event) => setTitle(event.target.value)}
        />
        <button type="submit" className={buttons.button} disabled={isAdding || !title.trim()}>
          Add
        </button>
      </div>
    </form>
  )
}
