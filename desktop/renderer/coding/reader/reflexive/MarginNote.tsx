/*
 * Shows a reading note as a button, and as a text field while the pane's writtenNote is its id.
 * The pane holds one such id, so one note is written at a time. Each keystroke goes to noteChange
 * and the text comes back through the props, so there is no draft here and no separate step for
 * saving.
 */
import { type FocusEvent, type KeyboardEvent, useEffect, useRef } from 'react'
import buttons from '../../../frame/controls/buttons.module.css'
import { useSteadyFocus } from '../../../frame/useSteadyFocus'
import type { ReaderPane } from '../ReaderPane'
import { showNote, writeOn } from '../readingNotes'
import { useReader } from '../useReader'
import type { TurnNote } from './RtaAnnotatedText'
import styles from './RtaMargin.module.css'

interface MarginNoteProps {
  pane: ReaderPane
  note: TurnNote
  about: string | undefined
  tabIndex: number
}

/** A reading note beside its words, where it is written too. */
export function MarginNote({ pane, note: { id, text }, about, tabIndex }: MarginNoteProps) {
  const isWritten = useReader(pane, ({ writtenNote }) => writtenNote === id)
  const steady = useSteadyFocus<HTMLElement>()
  const leave = () => pane.set({ writtenNote: '' })
  return (
    <article
      ref={steady.ref}
      data-margin-note={id}
      className={styles.note}
      onFocus={steady.onFocus}
      onBlur={(event) => {
        steady.onBlur(event)
        // leave clears writtenNote whichever note it names. Without the isWritten check, a blur
        // from this note's button could end the writing of another one.
        if (isWritten && isLeft(event)) leave()
      }}
    >
      {isWritten ? (
        <WrittenNote pane={pane} id={id} text={text} onLeave={leave} />
      ) : (
        <button
          type="button"
          tabIndex={tabIndex}
          aria-label={`Reading note: ${text || 'unwritten'}`}
          aria-description={about}
          onClick={() => pane.set({ writtenNote: id })}
        >
          {text || 'Write your note…'}
        </button>
      )}
    </article>
  )
}

/** Not while the window is only behind another one. */
const isLeft = ({ currentTarget, relatedTarget }: FocusEvent) =>
  document.hasFocus() && !currentTarget.contains(relatedTarget)

interface WrittenNoteProps {
  pane: ReaderPane
  id: string
  text: string
  onLeave: () => void
}

function WrittenNote({ pane, id, text, onLeave }: WrittenNoteProps) {
  const field = useRef<HTMLTextAreaElement>(null)
  // The field is mounted anew each time writing starts, so this runs once for each start.
  useEffect(() => writeOn(field.current), [])
  // Called without a text it asks for removal, as the Remove button does. Emptying the field still
  // passes a string, so the note remains.
  const change = (next?: string) => pane.host.rta?.noteChange(id, next)
  function pressKey(event: KeyboardEvent) {
    if (event.key !== 'Escape') return
    event.preventDefault()
    onLeave()
  }
  // Preventing the mouse down keeps the focus in the field, so pressing a button does not itself
  // cause a blur. Leaving comes before the act, so that whatever the act sets in the pane is not
  // cleared again by leave.
  const action = (name: string, act: () => void) => (
    <button
      type="button"
      className={buttons.quiet}
      onMouseDown={(event) => event.preventDefault()}
      onClick={() => {
        onLeave()
        act()
      }}
    >
      {name}
    </button>
  )
  return (
    <>
      <textarea
        ref={field}
        aria-label="Reading note"
        placeholder="What do you notice here?"
        value={text}
        onChange={({ target }) => change(target.value)}
        onKeyDown={pressKey}
      />
      <div className={styles.actions}>
        {action('Notebook', () => showNote(pane, id))}
        {action('Remove', () => change())}
      </div>
    </>
  )
}
