import { type ReactNode, useDeferredValue } from 'react'
import { clamp } from '../../shared/plain/clamp'
import styles from './LiveText.module.css'
import type { Playhead } from './useSpokenEnd'
import { type SpokenWords, useSpokenWords } from './useSpokenWords'

/** Inks a slice of the turn's text; the offset says where in the text the slice starts. */
type Decorate = (slice: string, offset: number) => ReactNode

interface LiveTextProps extends Playhead, SpokenWords {
  text: string
  /** The screen's own drawing of the text. Without one, the ink lies over a text field. */
  render?: (decorate: Decorate) => ReactNode
}

/** A turn whose words come into ink as they are spoken. */
export function LiveText(props: LiveTextProps) {
  const { text, playing, render } = props
  const { isShown, lead, spokenEnd } = useSpokenWords(props, props)
  // Most of a long turn is still to be spoken: a keystroke needn't wait until that is laid out once more.
  const later = useDeferredValue(text)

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
