/*
 * Offers codes for the chosen words in a combobox whose focus stays in the field while the arrows
 * move through the list. `useCodePicking` holds what is typed, the ranking and the current row,
 * and decides what a key does; this component draws that and hands keys and clicks to it. The row
 * for a new code comes after the ranked ones and is counted with them. Errors and the saving state
 * come from outside and take the place of the key hints at the foot.
 */
import { type KeyboardEvent, type RefObject, useEffect, useId, useRef } from 'react'
import type { Code } from '../../../../shared/coding/codes'
import type { RankedCode } from '../../../../shared/coding/rankCodes'
import { isUndoKey } from '../../../frame/isUndoKey'
import { useOutsidePress } from '../../../frame/menus/useOutsidePress'
import { type CodePicking, useCodePicking } from '../useCodePicking'
import { PickerRow } from './PickerRow'
import styles from './RtaCodePicker.module.css'
import { usePickerPlace } from './usePickerPlace'

interface CodePickerProps extends CodePicking {
  root: RefObject<HTMLElement | null>
  /** Changes with the chosen words, and with whatever moves them. */
  watch: string
  /**
   * Undefined where there is no example to give, and `about` then makes do with the definition.
   */
  exampleFor: (codeId: string) => string | undefined
  colour: (codeId: string) => string
  /** That a new code will get. */
  newColour: string
  error: string
}

/** Names the chosen words from the keyboard: by a code that is there or by a new one, and why. */
export function RtaCodePicker(props: CodePickerProps) {
  const { applied, isBusy, error, colour, newColour, exampleFor, onClose } = props
  const picking = useCodePicking(props)
  const { query, because, name, ranked, creates, count, current } = picking
  const picker = useRef<HTMLDivElement>(null)
  const id = useId()
  // What is typed belongs to the key as well, because a shorter or longer list changes the
  // picker's height and with it the place where it fits.
  usePickerPlace(picker, props.root, `${props.watch}:${query}`)
  useOutsidePress(true, picker, picker, () => onClose('outside'))
  const field = useTypedInto()
  // Undefined on the row that creates a code, as its number is one past the last ranked code. The
  // preview then speaks of a new code.
  const shown = ranked[current]?.code

  function pressKey(event: KeyboardEvent) {
    // As long as something is typed in either field, undo stays with the field.
    const isForAnalysis = !query && !because && isUndoKey(event)
    // A key that the picking does not use returns early and keeps its usual effect, such as
    // writing a letter. The field for the reason passes on only Enter and Escape, so arrows and
    // digits stay its own.
    if (isForAnalysis) undoBehind(event)
    else if (!picking.press(event)) return
    event.preventDefault()
    // Keeps listeners further up from acting on the same key, so an Escape that closes the picker
    // does not leave something else too.
    event.stopPropagation()
  }
  // The id has to match the field's `aria-activedescendant`, by which a screen reader follows the
  // current row while the focus stays in the field.
  const rowAt = (row: number, isNew = false) => ({
    id: `${id}-${row}`,
    isCurrent: row === current,
    onReach: () => picking.setActive(row),
    // `isNew` tells the creating row from a ranked one, and `keepOpen` leaves the picker open for
    // another code.
    onChoose: (keepOpen: boolean) => picking.choose(row, { isNew, keepOpen }),
  })
  // An applied code says so before anything else. With something typed, only the current row shows
  // Enter; with nothing typed, the first nine rows show 1 to 9, and the tenth shows no sign.
  const signOf = (row: number, { code }: RankedCode) => {
    if (applied.has(code.id)) return 'Applied'
    if (query) return row === current && '↵'
    return row < 9 && row + 1
  }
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
        onChange={(event) => picking.type(event.currentTarget.value)}
        onKeyDown={pressKey}
      />
      <div id={id} role="listbox" aria-label="Codes" tabIndex={-1} className={styles.codes}>
        {ranked.map((rank, row) => (
          <PickerRow
            key={rank.code.id}
            {...rowAt(row)}
            title={rank.code.name}
            colour={colour(rank.code.id)}
            isApplied={applied.has(rank.code.id)}
            sign={signOf(row, rank)}
          >
            <Name {...rank} />
          </PickerRow>
        ))}
        {creates && (
          <PickerRow
            {...rowAt(ranked.length, true)}
            colour={newColour}
            sign={ranked.length > 0 ? '⌘↵' : '↵'}
          >
            Create “{name}”
          </PickerRow>
        )}
        {count === 0 && <p>Type to name a new code.</p>}
      </div>
      {count > 0 && (
        <p className={styles.preview}>
          {shown ? about(shown, exampleFor(shown.id)) : 'A new code, in the colour beside it.'}
        </p>
      )}
      <input
        aria-label="Why this code? Optional, saved as a memo on this passage"
        placeholder="because… (optional note kept with this passage)"
        className={styles.because}
        value={because}
        onChange={(event) => picking.explain(event.currentTarget.value)}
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

/** For a field that is there to be typed into. The letter that opened it stands before the caret. */
function useTypedInto() {
  const field = useRef<HTMLInputElement>(null)
  useEffect(() => {
    const { current: input } = field
    input?.focus({ preventScroll: true })
    // With “L” already in the field the caret is set to 1, so the next letter follows it and does
    // not replace it.
    input?.setSelectionRange(input.value.length, input.value.length)
  }, [])
  return field
}

/** With nothing typed, the key is meant for the analysis. */
function undoBehind({ key, code, metaKey, ctrlKey, shiftKey }: KeyboardEvent): void {
  // A new event is sent to the body, so its target is no text field and it bubbles to the
  // listeners of the page. Stopping the first event afterwards does not stop this one.
  const keys = { key, code, metaKey, ctrlKey, shiftKey, bubbles: true, cancelable: true }
  document.body.dispatchEvent(new globalThis.KeyboardEvent('keydown', keys))
}

/** The name, with what was typed in bold. */
const Name = ({ code: { name }, match }: RankedCode) =>
  match ? (
    <>
      {name.slice(0, match.start)}
      <b>{name.slice(match.start, match.end)}</b>
      {name.slice(match.end)}
    </>
  ) : (
    name
  )

/**
 * Empty parts drop out before joining, so a code without a definition shows its example alone, and
 * one with neither gets the sentence at the end.
 */
const about = ({ short_definition }: Code, example: string | undefined): string =>
  [short_definition.trim(), example].filter(Boolean).join(' ') ||
  'Not used on any other passage yet.'
