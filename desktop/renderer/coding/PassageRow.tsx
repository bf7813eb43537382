/*
 * Draws one passage as a button that selects it, with tools beneath while it is selected and a
 * floating card that repeats the passage. usePassageLift tells when the card is there, fed by
 * handlers on the row and on the button. Once React has put the card into the page, a layout
 * effect lifts and places it, and lowers it again when it goes. While the card is there, keys
 * pressed on the button can scroll it.
 */
import { type KeyboardEvent, type ReactNode, useLayoutEffect, useRef } from 'react'
import type { Annotation } from '../../shared/coding/annotations'
import { lift, lower } from '../frame/dialogs/topLayer'
import { firstClick } from '../frame/firstClick'
import { languageOf } from '../study/languageOf'
import { readingStyle } from '../transcript/readingTypography'
import styles from './PassageRow.module.css'
import { placeWholePassage } from './placeWholePassage'
import { usePassageLift } from './usePassageLift'

interface PassageRowProps {
  annotation: Pick<Annotation, 'id' | 'quote' | 'project_id' | 'transcript_id'>
  /** Where the passage comes from. */
  source: string
  /** Why it is listed. */
  reason?: ReactNode
  /**
   * Each mark is also its own React key, so one row must not get the same mark twice.
   */
  marks?: readonly string[]
  selected: boolean
  onSelect: () => void
  /** What can be done with it, shown while it is selected. */
  children?: ReactNode
}

/** One of many passages, in two lines. Resting on it shows all that was said where these aren't enough. */
export function PassageRow(props: PassageRowProps) {
  const { annotation, source, reason, marks = [], selected, onSelect, children } = props
  const { id, quote } = annotation
  const row = useRef<HTMLDivElement>(null)
  const card = useRef<HTMLDivElement>(null)
  const words = useRef<HTMLSpanElement>(null)
  const { isLifted, hover, focus } = usePassageLift(card, words, selected)

  // A layout effect runs before the browser paints, so the card is not first seen where it doesn't
  // belong.
  useLayoutEffect(() => {
    // Held in constants, so that the clean-up lowers the very element that was lifted, even if the
    // ref has let go of it by then.
    const [shown, beside] = [card.current, row.current]
    if (!isLifted || !shown || !beside) return
    lift(shown)
    const { width, height } = shown.getBoundingClientRect()
    const window = { width: innerWidth, height: innerHeight }
    const place = placeWholePassage(beside.getBoundingClientRect(), { width, height }, window)
    shown.style.left = `${place.left}px`
    shown.style.top = `${place.top}px`
    return () => lower(shown)
  }, [isLifted])

  return (
    <div
      ref={row}
      data-passage-row={id}
      data-selected={selected || undefined}
      className={styles.row}
      {...hover}
    >
      <button
        type="button"
        aria-pressed={selected}
        className={styles.passage}
        onClick={firstClick(onSelect)}
        onKeyDown={(event) => isLifted && readOn(event, card.current)}
        {...focus}
      >
        <span className={styles.source}>
          {source}
          {marks.map((mark) => (
            <span key={mark} className={styles.mark}>
              {mark}
            </span>
          ))}
        </span>
        <span ref={words} lang={languageOf(annotation)} className={styles.quote}>
          “{quote}”
        </span>
        {reason && <span className={styles.reason}>{reason}</span>}
      </button>
      {selected && children && <div className={styles.tools}>{children}</div>}
      {isLifted && (
        <div ref={card} role="tooltip" className={styles.card} style={readingStyle()}>
          <p className={styles.source}>{source}</p>
          <blockquote lang={languageOf(annotation)}>“{quote}”</blockquote>
          {reason && <p className={styles.reason}>{reason}</p>}
        </div>
      )}
    </div>
  )
}

const LINE = 40

/** The focus stays on the row: its keys scroll a card that is too long to be seen whole. */
function readOn(event: KeyboardEvent, card: HTMLElement | null): void {
  if (!card || card.scrollHeight <= card.clientHeight) return
  // A page keeps 40 pixels of the one before in view: a card that shows 300 pixels moves by 260.
  const page = card.clientHeight - LINE
  const step = { ArrowDown: LINE, ArrowUp: -LINE, PageDown: page, PageUp: -page }[event.key]
  // Any other key finds no step and keeps its usual effect, such as Enter pressing the button.
  if (!step) return
  event.preventDefault()
  card.scrollBy({ top: step })
}
