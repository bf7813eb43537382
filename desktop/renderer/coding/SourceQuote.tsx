import { type FocusEvent, type PointerEvent, useEffect, useId, useRef, useState } from 'react'
import { lift, lower } from '../frame/dialogs/topLayer'
import styles from './SourceQuote.module.css'

interface SourceQuoteProps {
  quote: string
  /** In which it was said. */
  lang: string | undefined
  /** Where it comes from, told on the button. */
  detail: string
  className?: string
  onClick: () => void
}

/** A quotation that leads to its source. */
export function SourceQuote({ quote, lang, detail, className = '', onClick }: SourceQuoteProps) {
  const [place, setPlace] = useState<{ left: number; top: number }>()
  const isShown = place !== undefined
  const hide = () => setPlace(undefined)
  const show = ({ currentTarget }: FocusEvent | PointerEvent) =>
    setPlace(placeBelow(currentTarget.getBoundingClientRect()))
  const tooltip = useRef<HTMLSpanElement>(null)
  const id = useId()

  useEffect(() => {
    const { current: shown } = tooltip
    if (!isShown || !shown) return
    lift(shown)
    const hideNow = () => setPlace(undefined)
    addEventListener('scroll', hideNow, true)
    addEventListener('resize', hideNow)
    return () => {
      removeEventListener('scroll', hideNow, true)
      removeEventListener('resize', hideNow)
      lower(shown)
    }
  }, [isShown])

  return (
    <>
      <button
        type="button"
        data-source-quote=""
        lang={quote ? lang : undefined}
        aria-label={quote && `“${quote}”: view source`}
        aria-describedby={id}
        className={`${styles.quote} ${className}`}
        onClick={() => {
          hide()
          onClick()
        }}
        onPointerEnter={show}
        onPointerLeave={hide}
        onFocus={show}
        onBlur={hide}
        onKeyDown={(event) => {
          if (event.key !== 'Escape' || !isShown) return
          event.stopPropagation()
          hide()
        }}
      >
        {quote ? `“${previewOf(quote)}”` : 'View source'}
      </button>
      <span
        ref={tooltip}
        id={id}
        role="tooltip"
        hidden={!isShown}
        style={place}
        className={styles.tooltip}
      >
        {detail}
      </span>
    </>
  )
}

const LONGEST = 150

/** A long quotation up to its last whole word, with "…" for the rest. Japanese may go on for long without a blank. */
function previewOf(quote: string): string {
  if (quote.length <= LONGEST) return quote
  return `${quote.slice(0, LONGEST - 3).replace(/\s+\S{0,30}$/, '')}…`
}

/** Pixels that stay free at the window's edges: its foot and its right are kept for the tooltip. */
const placeBelow = ({ left, bottom }: DOMRect) => ({
  left: Math.max(12, Math.min(left, innerWidth - 332)),
  top: Math.max(12, Math.min(bottom + 6, innerHeight - 80)),
})
