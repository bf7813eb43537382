import { type RefObject, useLayoutEffect } from 'react'
import { highlight } from './highlight'
import { useRecordingTime } from './useHeardTurn'
import { type SpokenWords, useSpokenWords } from './useSpokenWords'

interface SpokenInkProps extends SpokenWords {
  /** Holds the turn's text and nothing else. */
  words: RefObject<Element | null>
  src: string
}

/**
 * Brings words into ink as they are spoken, over a text that stays as it is drawn: it can be selected meanwhile.
 * Belongs to the part that draws the text, so that new pieces of it are inked as well.
 */
export function SpokenInk({ words, src, ...spoken }: SpokenInkProps) {
  const { isShown, spokenEnd } = useSpokenWords(spoken, useRecordingTime(src))
  useLayoutEffect(() => {
    if (!words.current || !isShown || spokenEnd === 0) return
    return highlight('spoken', words.current, { start: 0, end: spokenEnd })
  })
  return null
}
