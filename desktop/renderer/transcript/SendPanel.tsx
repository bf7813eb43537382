/*
 * Draws the dialog in which a passage gets a folder and a note title before it is sent. The choice
 * belongs to the owner: each edit goes out through onChange as a whole new NoteChoice and comes
 * back as a prop. Held here are only whether a sending is under way, the title at opening, and
 * whether the hint to save or cancel is shown. Submitting waits for onSend; closing is left to the
 * owner.
 */
import { type FormEvent, type KeyboardEvent, useEffect, useId, useRef, useState } from 'react'
import {
  ANALYSIS_FOLDER_LABELS,
  ANALYSIS_FOLDERS,
  type AnalysisFolder,
} from '../../shared/notes/analysisFolders'
import { Surface } from '../annotator/Surface'
import buttons from '../frame/controls/buttons.module.css'
import fields from '../frame/controls/fields.module.css'
import { NameField } from '../frame/controls/NameField'
import { Select } from '../frame/controls/Select'
import { wrapTab } from '../frame/controlsIn'
import { useFocusReturn } from '../frame/dialogs/useFocusReturn'
import { useHeldPage } from '../frame/useHeldPage'
import styles from './SendPanel.module.css'

/** The note that a passage goes to. */
export interface NoteChoice {
  folder: AnalysisFolder
  title: string
}

interface SendPanelProps {
  quote: string
  /** Where the words are from, in one line. */
  place: string
  x: number
  y: number
  note: NoteChoice
  onChange: (note: NoteChoice) => void
  /** The names of the notes in the chosen folder. */
  names: readonly string[]
  /**
   * Has to deal with its own failures: submit() doesn't catch, so after a rejection isSending
   * would stay true and the form would accept nothing more.
   */
  onSend: () => Promise<void>
  onClose: () => void
}

/** Sends words of the interview to a Markdown note. */
export function SendPanel(props: SendPanelProps) {
  const { quote, place, x, y, note, names, onChange, onSend, onClose } = props
  const panel = useRef<HTMLDivElement>(null)
  const [isSending, setSending] = useState(false)
  const [titleBefore] = useState(note.title)
  // A title carried over from the last passage is no work to lose. Opened with "Tea", the panel
  // holds the page once the title is "Tea time", but not for "Tea" or for blanks.
  const isNamed = note.title.trim() !== '' && note.title !== titleBefore
  const [hasHeldPage, setHeldPage] = useState(false)
  useHeldPage(isSending || isNamed, () => setHeldPage(true))
  const titleId = useId()
  useFocusReturn(panel)
  // The folder is a select, so the first input is the title. The page must not scroll, or the
  // chosen words could move away from the panel.
  useEffect(() => panel.current?.querySelector('input')?.focus({ preventScroll: true }), [])

  async function submit(event: FormEvent) {
    event.preventDefault()
    // The disabled button appears only with the next render; this stops a second submit from
    // adding the passage twice.
    if (isSending) return
    setSending(true)
    await onSend()
    setSending(false)
  }

  function pressKey(event: KeyboardEvent) {
    // An Escape that something inside the panel has already used, and marked as prevented, leaves
    // the panel open.
    if (event.key === 'Escape' && !event.defaultPrevented) onClose()
    wrapTab(event, panel.current)
  }

  return (
    <Surface
      ref={panel}
      at={{ x, y }}
      role="dialog"
      aria-labelledby={titleId}
      tabIndex={-1}
      className={styles.panel}
      onKeyDown={pressKey}
    >
      <form className={styles.form} onSubmit={submit}>
        <h2 id={titleId}>Send passage to analysis</h2>
        <blockquote className={styles.words}>{quote}</blockquote>
        <p className={fields.hint}>
          {place}: select text in the segment first to send only part of it.
        </p>
        <Select
          aria-label="Note folder"
          value={note.folder}
          onChange={({ target }) => onChange({ ...note, folder: target.value as AnalysisFolder })}
        >
          {ANALYSIS_FOLDERS.map((folder) => (
            <option key={folder} value={folder}>
              {ANALYSIS_FOLDER_LABELS[folder]}
            </option>
          ))}
        </Select>
        <NameField
          label="Note title"
          placeholder="Note title (existing or new)"
          value={note.title}
          suggestions={names}
          onChange={(title) => onChange({ ...note, title })}
        />
        {hasHeldPage && <p role="status">Save or cancel this first.</p>}
        <div className={styles.buttons}>
          <button
            type="submit"
            className={buttons.primary}
            disabled={isSending || !note.title.trim()}
          >
            Add passage
          </button>
          <button type="button" className={buttons.quiet} onClick={onClose}>
            Cancel
          </button>
        </div>
      </form>
    </Surface>
  )
}
