/*
 * A dialog that finds a code for the chosen words, or takes a name for a new one. The query ranks
 * the codes that are not archived, and a Create row follows them when no such code has exactly
 * that name. Rows are known by their index in this joined list, and keys, digits, pointer and
 * clicks all work on that index. Each way of applying ends in `choose`, which reports through
 * `onPick`; saving, closing and errors are left to the owner, who answers with `isBusy` and
 * `error`.
 */
import {
  type KeyboardEvent,
  type MouseEvent,
  type RefObject,
  useEffect,
  useId,
  useRef,
  useState,
} from 'react'
import type { Code } from '../../../shared/coding/codes'
import { exactCode, type RankedCode, rankCodes } from '../../../shared/coding/rankCodes'
import { useOutsidePress } from '../../frame/menus/useOutsidePress'
import type { Used } from './codeUse'
import styles from './RtaCodePicker.module.css'
import { usePickerPlace } from './usePickerPlace'

/** A code to apply, or the typed name of a new one. */
export type Picked = { codeId: string } | { name: string }

interface CodePickerProps {
  root: RefObject<HTMLElement | null>
  /** Changes with the chosen words, and with whatever moves them. */
  watch: string
  codes: readonly Code[]
  archived: ReadonlySet<string>
  /** When codes were used last, and which of them in this interview, as it was when that was opened. */
  used: Used
  /** Are on exactly these words already. */
  applied: ReadonlySet<string>
  exampleFor: (codeId: string) => string | undefined
  colour: (codeId: string) => string
  /** That a new code will get. */
  newColour: string
  isBusy: boolean
  error: string
  /**
   * Read once, when the picker mounts; a later change to it has no effect on the field.
   */
  initialQuery: string
  onQuery: (query: string) => void
  /**
   * `because` arrives trimmed and is empty when no reason was given.
   */
  onPick: (picked: Picked, because: string, keepOpen: boolean) => void
  onClose: (why: 'escape' | 'outside') => void
}

/** Names the chosen words from the keyboard: by a code that is there or by a new one, and why. */
export function RtaCodePicker(props: CodePickerProps) {
  const { codes, archived, used, applied, isBusy, error, onPick, onClose } = props
  const [query, setQuery] = useState(props.initialQuery)
  const [because, setBecause] = useState('')
  // Undefined until an arrow key or the pointer settles on a row; until then the row is worked out
  // from the list.
  const [active, setActive] = useState<number>()
  const picker = useRef<HTMLDivElement>(null)
  const field = useRef<HTMLInputElement>(null)
  const id = useId()
  // Runs once, on mounting. `preventScroll` keeps the browser from scrolling the text to bring the
  // field into view.
  useEffect(() => {
    const { current: input } = field
    input?.focus({ preventScroll: true })
    // The letter that opened it stands before the caret.
    input?.setSelectionRange(input.value.length, input.value.length)
  }, [])
  // The query is watched too, since it changes the number of rows and with it the picker's height.
  usePickerPlace(picker, props.root, `${props.watch}:${query}`)
  useOutsidePress(true, picker, picker, () => onClose('outside'))

  const name = query.trim()
  // Archived codes are left out, so a name that only an archived code has can still be created.
  const known = exactCode(
    codes.filter((code) => !archived.has(code.id)),
    name,
  )
  const ranked = rankCodes(codes, query, { ...used, exclude: archived })
  const creates = name !== '' && !known
  // The Create row, when there is one, has the index `ranked.length`.
  const count = ranked.length + (creates ? 1 : 0)
  const firstOpen = ranked.findIndex(({ code }) => !applied.has(code.id))
  // Starts on the first code not yet applied. With three codes, all applied, and a Create row,
  // `firstOpen` is -1, so 3 is taken, which is the Create row; without that row the limit brings
  // it back to 2. The limit also catches an `active` left over from a longer list, and gives -1
  // when the list is empty.
  const current = Math.min(
    active ?? Math.max(0, firstOpen < 0 ? ranked.length : firstOpen),
    count - 1,
  )
  // Undefined on the Create row, which makes the preview speak of a new code.
  const shown = ranked[current]?.code

  // A code already applied is passed over without a call, and nothing is picked during a save.
  function choose(row: number, isNew: boolean, keepOpen: boolean) {
    if (isBusy) return
    // Asking for a new code under a name that exists gives the existing code, so ⌘↵ makes no
    // duplicate.
    const code = isNew || row === ranked.length ? known : ranked[row]?.code
    if (code) {
      if (!applied.has(code.id)) onPick({ codeId: code.id }, because.trim(), keepOpen)
    } else if (name) {
      onPick({ name }, because.trim(), keepOpen)
    }
  }
  function type(typed: string) {
    setQuery(typed)
    // An index from the old list would point at a different code in the new one.
    setActive(undefined)
    props.onQuery(typed)
  }
  function pressKey(event: KeyboardEvent) {
    const { key, metaKey, ctrlKey, altKey, shiftKey, nativeEvent } = event
    // While an input method is composing, Enter and the arrows belong to it.
    if (nativeEvent.isComposing) return
    const isUndo = key.toLowerCase() === 'z' && (metaKey || ctrlKey) && !altKey
    if (isUndo && !query && !because) {
      // With nothing typed, it is meant for the analysis.
      event.preventDefault()
      // Sent again from the body, so that its target is no longer a text field. Shift goes along,
      // which lets the shifted shortcut through as well.
      const keys = { key, metaKey, ctrlKey, shiftKey, bubbles: true, cancelable: true }
      document.body.dispatchEvent(new globalThis.KeyboardEvent('keydown', keys))
      return
    }
    const step = { ArrowDown: 1, ArrowUp: -1 }[key]
    if (key === 'Enter') {
      choose(current, metaKey || ctrlKey, shiftKey)
    } else if (key === 'Escape') {
      onClose('escape')
    } else if (step && count > 0) {
      // Adding `count` keeps the remainder from going negative. With four rows, up from 0 gives (0
      // - 1 + 4) % 4 = 3, and down from 3 gives 8 % 4 = 0.
      setActive((current + step + count) % count)
    } else if (!query && !metaKey && !ctrlKey && !altKey && /^[1-9]$/.test(key)) {
      // Digits pick rows only while the query is empty; after that they are typed as part of a
      // name. One beyond the list, such as 7 with four rows, does nothing and is not typed either.
      if (Number(key) <= count) choose(Number(key) - 1, false, false)
    } else {
      // Leaves the key to the input. Handled keys go on below, where they are kept from the field
      // and from handlers further out.
      return
    }
    event.preventDefault()
    event.stopPropagation()
  }
  const rowProps = (row: number, isNew = false) => ({
    id: `${id}-${row}`,
    role: 'option',
    'aria-selected': row === current,
    tabIndex: -1,
    // This function is new on each render, so React calls it again each time and the current row
    // is brought into view after every move.
    ref: (element: HTMLElement | null) => {
      if (row === current) element?.scrollIntoView({ block: 'nearest' })
    },
    // Keeps the focus, and the caret, in the field when a row is pressed.
    onMouseDown: (event: MouseEvent) => event.preventDefault(),
    onPointerMove: () => row !== current && setActive(row),
    onClick: ({ shiftKey }: MouseEvent) => choose(row, isNew, shiftKey),
  })
  return (
    <div
      ref={picker}
      role="dialog"
      aria-label="Code these words"
      data-rta-picker=""
      className={styles.picker}
    >
      <input
        ref={field}
        role="combobox"
        aria-label="Find or create a code"
        aria-expanded={count > 0}
        aria-controls={id}
        aria-activedescendant={count > 0 ? `${id}-${current}` : undefined}
        placeholder="Name what’s happening here, or find a code"
        className={styles.query}
        value={query}
        onChange={(event) => type(event.currentTarget.value)}
        onKeyDown={pressKey}
      />
      <div id={id} role="listbox" aria-label="Codes" tabIndex={-1} className={styles.codes}>
        {ranked.map((rank, row) => (
          <div
            key={rank.code.id}
            {...rowProps(row)}
            aria-disabled={applied.has(rank.code.id) || undefined}
            title={rank.code.name}
            className={styles.row}
          >
            <i style={{ background: props.colour(rank.code.id) }} />
            <Name {...rank} />
            <kbd>
              {applied.has(rank.code.id)
                ? 'Applied'
                : query
                  ? row === current && '↵'
                  : row < 9 && row + 1}
            </kbd>
          </div>
        ))}
        {creates && (
          <div {...rowProps(ranked.length, true)} className={styles.row}>
            <i style={{ background: props.newColour }} />
            <span>Create “{name}”</span>
            <kbd>{ranked.length > 0 ? '⌘↵' : '↵'}</kbd>
          </div>
        )}
        {count === 0 && <p>Type to name a new code.</p>}
      </div>
      {count > 0 && (
        <p className={styles.preview}>
          {shown
            ? about(shown, props.exampleFor(shown.id))
            : 'A new code, in the colour beside it.'}
        </p>
      )}
      <input
        aria-label="Why this code? Optional, saved as a memo on this passage"
        placeholder="because… (optional note kept with this passage)"
        className={styles.because}
        value={because}
        onChange={(event) => setBecause(event.currentTarget.value)}
        onKeyDown={(event) => /^(Enter|Escape)$/.test(event.key) && pressKey(event)}
      />
      <footer className={styles.foot}>
        {error ? (
          <span role="alert">{error}</span>
        ) : isBusy ? (
          'Saving…'
        ) : (
          '↑↓ choose · ⇧↵ apply and keep open · esc close'
        )}
      </footer>
    </div>
  )
}

/** The name, with what was typed in bold. */
const Name = ({ code: { name }, match }: RankedCode) =>
  match ? (
    <span>
      {name.slice(0, match.start)}
      <b>{name.slice(match.start, match.end)}</b>
      {name.slice(match.end)}
    </span>
  ) : (
    <span>{name}</span>
  )

/**
 * Joins whichever of the two there is; the fixed sentence appears when both are empty.
 */
const about = ({ short_definition }: Code, example: string | undefined): string =>
  [short_definition.trim(), example].filter(Boolean).join(' ') ||
  'Not used on any other passage yet.'
