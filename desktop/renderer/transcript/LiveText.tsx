import { type ReactNode, useDeferredValue, useEffect, useEffectEvent } from 'react'
import { clamp } from '../../shared/plain/clamp'
import type { AlignedWord } from '../../shared/transcript/alignSegment'
import styles from './LiveText.module.css'
import { type LiveSpan, leadOf, liveSpanAt, liveSpansAt } from './liveSpans'
import { type Playhead, useSpokenEnd } from './useSpokenEnd'

/** Inks a slice of the turn's text; the offset says where in the text the slice starts. */
export type Decorate = (slice: string, offset: number) => ReactNode

interface LiveTextProps extends Playhead {
  text: string
  /** From `alignSegment`. */
  aligned: readonly AlignedWord[]
  hidden?: boolean
  spans?: readonly LiveSpan[]
  /** Told the narrowest span that is being spoken, and nothing when there is none. */
  onLive?: (id: string | undefined) => void
  noteSpans?: readonly LiveSpan[]
  /** Told every note span that is being spoken. */
  onLiveNotes?: (ids: string[]) => void
  /** The screen's own drawing of the text. Without one, the ink lies over a text field. */
  render?: (decorate: Decorate) => ReactNode
}

/** A turn whose words come into ink as they are spoken. */
export function LiveText(props: LiveTextProps) {
  const { text, aligned, playing, hidden = false, spans, noteSpans, render } = props
  const spokenEnd = useSpokenEnd(aligned, props, hidden)
  const lead = leadOf(aligned, spokenEnd)
  const isShown = !hidden && aligned.length > 0
  const spoken = isShown && spokenEnd > 0 ? lead : -1
  useReport(liveSpanAt(spans ?? [], spoken), props.onLive)
  // Most of a long turn is still to be spoken: a keystroke needn't wait until that is laid out once more.
  const later = useDeferredValue(text)
  const notes = liveSpansAt(noteSpans ?? [], spoken).map(({ id }) => id)
  useReport(JSON.stringify(notes), (ids = '[]') => props.onLiveNotes?.(JSON.parse(ids)))

  const decorate: Decorate = (slice, offset) => {
    const inSlice = (place: number) => clamp(place - offset, 0, slice.length)
    const [from, to] = [inSlice(lead), inSlice(spokenEnd)]
    return (
      <>
        {from > 0 && <span className={styles.spoken}>{slice.slice(0, from)}</span>}
        {to > from && (
          // Another word is another element, and arrives anew.
          <span key={spokenEnd} className={playing ? styles.arriving : styles.spoken}>
            {slice.slice(from, to)}
          </span>
        )}
        {slice.slice(to)}
      </>
    )
  }
  const marks = isShown && { 'data-live-text': '', 'data-spoken-end': spokenEnd }
  if (render) {
    return (
      <span {...marks} className={styles.inline}>
        {render(isShown ? decorate : (slice) => slice)}
      </span>
    )
  }
  if (!isShown) return null
  return (
    <div {...marks} aria-hidden="true" className={styles.overlay}>
      {decorate(text.slice(0, spokenEnd), 0)}
      {later.slice(spokenEnd)}
    </div>
  )
}

/** Tells a screen what it is now, each time that changes, and that it is nothing when the text goes. */
function useReport(value: string | undefined, report?: (value?: string) => void): void {
  const tell = useEffectEvent((now?: string) => {
    report?.(now)
  })
  useEffect(() => tell(value), [value])
  useEffect(() => () => tell(undefined), [])
}
