/*
 * Draws a toolbar beside the chosen words and, when asked for, a list of further actions aligned
 * with it. Buttons, list rows and single keys lead to the same `run` callback, while the row
 * "marks" just swaps what the list shows. `open` holds that state: undefined for no list, else
 * which of the two contents is in it. The place of the card is measured from the window's live
 * selection, so both layers cancel mouse-down to keep a press from taking that selection away.
 */
import { type KeyboardEvent, useEffect, useEffectEvent, useMemo, useRef, useState } from 'react'
import type { ExploratoryNoteKind } from '../../shared/coding/annotations'
import {
  NOTE_KIND_BY_KEY,
  NOTE_KIND_KEY,
  NOTE_KIND_LABEL,
  NOTE_KINDS,
} from '../../shared/coding/noteKinds'
import { controlsIn } from '../frame/controlsIn'
import type { BesideOptions } from '../frame/dialogs/placeBeside'
import { useTopLayer } from '../frame/dialogs/useTopLayer'
import { letterOf } from '../frame/letterOf'
import { MenuRows } from '../frame/menus/MenuRows'
import { pressMenuKey } from '../frame/menus/pressMenuKey'
import { takesTyping } from '../frame/takesTyping'
import type { AnnotatorAction, AnnotatorTarget } from './AnnotatorTarget'
import { MarksList } from './MarksList'
import { CARD_ENTRIES } from './menuEntries'
import surface from './Surface.module.css'
import styles from './WordsCard.module.css'

type Run = (action: AnnotatorAction, kind?: ExploratoryNoteKind) => void

interface WordsCardProps {
  target: AnnotatorTarget
  isSaving: boolean
  run: Run
  close: () => void
}

const BESIDE: BesideOptions = { gap: 6, tight: 'cover', margin: [12, 8] }

/** The chosen words as they stand in the window, from the start of their last line; else the pointer. */
function boxOfWords({ x, y }: AnnotatorTarget): DOMRect {
  // `getRangeAt(0)` throws when there is no range, so the count is asked for first.
  const range = getSelection()?.rangeCount ? getSelection()?.getRangeAt(0) : undefined
  // A range can yield boxes without width, which show no words. Dropping them keeps the first and
  // last entries on lines that can be seen.
  const lines = [...(range?.getClientRects() ?? [])].filter(({ width }) => width > 0)
  const [first, last] = [lines[0], lines.at(-1)]
  // With nothing visible to measure, a box of no width and 4 pixels height at the pointer still
  // gives the card a place.
  if (!first || !last) return new DOMRect(x, y, 0, 4)
  // Sides come from the last line, the height from all of them: a first line with top 100 and a
  // last one with left 50, width 120 and bottom 145 give left 50, top 100, width 120, height 45.
  return new DOMRect(last.left, first.top, last.width, last.bottom - first.top)
}

/** Actions of one key each, beside the words they are for. */
export function WordsCard({ target, isSaving, run, close }: WordsCardProps) {
  const card = useRef<HTMLDivElement>(null)
  const list = useRef<HTMLDivElement>(null)
  const [open, setOpen] = useState<'more' | 'marks'>()
  // Shaped like a ref to an element, so that `useTopLayer` can measure words that have no element
  // of their own. The box is worked out anew at each call, and the object stays the same until the
  // target changes.
  const words = useMemo(
    () => ({ current: { getBoundingClientRect: () => boxOfWords(target) } }),
    [target],
  )
  useTopLayer(true, card, words, BESIDE)
  // Hooks cannot be called conditionally, so this one runs while the list is closed too, and its
  // first argument tells whether there is a list.
  useTopLayer(open !== undefined, list, card, { align: 'end' })
  useCardKeys(run)

  // The rows exist only once React has rendered the new state, hence the wait for a frame. If no
  // control is found, the focus stays where it is.
  const focusFirst = () => requestAnimationFrame(() => controlsIn(list.current)[0]?.focus())

  function openByKey(event: KeyboardEvent) {
    if (event.key !== 'ArrowDown' || open) return
    event.preventDefault()
    setOpen('more')
    focusFirst()
  }

  function show(next: 'more' | 'marks') {
    // Asked before the state changes, because the row that was pressed leaves with the old content
    // and takes the focus with it. Someone using the mouse, with the focus elsewhere, does not
    // have it pulled into the list.
    const hadFocus = list.current?.contains(document.activeElement)
    setOpen(next)
    if (hadFocus) focusFirst()
  }

  function clear() {
    getSelection()?.removeAllRanges()
    close()
  }

  return (
    <>
      <div
        ref={card}
        data-kw-annotator=""
        role="toolbar"
        data-chosen-tools=""
        aria-label="Chosen words"
        aria-busy={isSaving}
        className={`${surface.surface} ${styles.card}`}
        onMouseDown={(event) => event.preventDefault()}
      >
        <NoteButtons run={run} />
        <button
          type="button"
          aria-label="Statement on these words"
          onClick={() => run('statement')}
        >
          Statement
        </button>
        <button
          type="button"
          aria-label="Save these words as a quotation"
          onClick={() => run('quote_bank')}
        >
          Quotation
        </button>
        <button
          type="button"
          aria-haspopup="menu"
          aria-expanded={open !== undefined}
          onClick={() => setOpen(open === 'more' ? undefined : 'more')}
          onKeyDown={openByKey}
        >
          More ›
        </button>
        <button
          type="button"
          aria-label="Clear selection"
          title="Clear selection (esc)"
          onClick={clear}
        >
          ×
        </button>
      </div>
      {open && (
        <div
          ref={list}
          role="menu"
          tabIndex={-1}
          data-kw-annotator=""
          aria-label={open === 'more' ? 'More for these words' : 'Mark passage'}
          className={styles.list}
          onMouseDown={(event) => event.preventDefault()}
          onKeyDown={pressMenuKey}
        >
          {open === 'marks' ? (
            <MarksList role="menuitem" onMark={run} onBack={() => show('more')} />
          ) : (
            <MenuRows
              role="menuitem"
              rows={CARD_ENTRIES}
              choose={({ id }) => (id === 'marks' ? show('marks') : run(id))}
            />
          )}
        </div>
      )}
    </>
  )
}

/** One for each kind of note. */
const NoteButtons = ({ run }: { run: Run }) => (
  <fieldset aria-label="Note" className={styles.notes}>
    <span aria-hidden="true" className={styles.caption}>
      Note
    </span>
    {NOTE_KINDS.map((kind) => (
      <button
        key={kind}
        type="button"
        aria-label={`${NOTE_KIND_LABEL[kind]} note on these words`}
        title={`${NOTE_KIND_LABEL[kind]} note (${NOTE_KIND_KEY[kind]})`}
        data-note-kind={kind}
        onClick={() => run('ipa_note', kind)}
      >
        {NOTE_KIND_LABEL[kind]}
      </button>
    ))}
  </fieldset>
)

/**
 * Looked up after the keys of the note kinds, so `n` and Enter begin a note without saying which
 * kind it is.
 */
const BY_KEY: Partial<Record<string, AnnotatorAction>> = {
  n: 'ipa_note',
  enter: 'ipa_note',
  s: 'statement',
  q: 'quote_bank',
  p: 'pet',
}

/** While the card shows, its keys work wherever the focus is, but not where something is typed. */
function useCardKeys(run: Run): void {
  // An effect event sees the `run` of the latest render, though the listener below is added once.
  const pressed = useEffectEvent((event: globalThis.KeyboardEvent) => {
    const focused = document.activeElement
    const key = letterOf(event)
    if (event.metaKey || event.ctrlKey || event.altKey) return
    if (takesTyping(focused) || focused instanceof HTMLSelectElement) return
    // Enter has to press the button that has the focus, not begin a note.
    if (key === 'enter' && focused instanceof HTMLButtonElement) return
    const kind = NOTE_KIND_BY_KEY[key]
    const action = kind ? 'ipa_note' : BY_KEY[key]
    if (!action) return
    event.preventDefault()
    event.stopPropagation()
    run(action, kind)
  })
  useEffect(() => {
    // Capturing on the document brings the key here before it reaches handlers deeper in the page,
    // and a key that is used goes no further.
    document.addEventListener('keydown', pressed, true)
    return () => document.removeEventListener('keydown', pressed, true)
  }, [])
}
