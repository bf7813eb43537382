/*
 * Shows progress three ways: as a sentence typed up to a matching length, as a line and as a
 * percentage. The typed length trails behind the real progress, while the line and the figure
 * follow it directly. Assistive technology gets the percentage and the words, not the half-typed
 * sentence.
 */
import { useEffect, useRef, useState } from 'react'
import { useReducedMotion } from '../frame/motion/useReducedMotion'
import { Track } from './Track'
import styles from './TypingProgressBar.module.css'
import { toFraction } from './toFraction'
import { typingPauses } from './typingPauses'

const SENTENCE = 'Every interview begins with a story. Making room for yours.'

interface TypingProgressBarProps {
  progress: number
  active: boolean
  words: string
}

/** Progress as a sentence that is being typed. */
export function TypingProgressBar({ progress, active, words }: TypingProgressBarProps) {
  const fraction = toFraction(progress)
  // The sentence has 59 characters, so a fraction of 0.5 gives 29 typed ones beside 50%. Rounding
  // down keeps the last character back until the fraction is 1.
  const typed = useTyped(Math.floor(fraction * SENTENCE.length), active)
  const percent = Math.round(fraction * 100)
  return (
    <div
      role="progressbar"
      aria-label={words || 'Transcription progress'}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={percent}
    >
      <p className={styles.sentence} aria-hidden="true">
        {SENTENCE.slice(0, typed)}
        {active && <span className={styles.caret} />}
        <span className={styles.rest}>{SENTENCE.slice(typed)}</span>
      </p>
      <Track progress={fraction} smooth />
      <p className={styles.words}>
        <span>{words}</span>
        <span>{percent}%</span>
      </p>
    </div>
  )
}

/** How many characters are shown on the way to the target: one after the other, and back at once. */
function useTyped(target: number, active: boolean): number {
  const [typed, setTyped] = useState(target)
  // Mirrors the state so that the effect can read the latest count without running again after
  // each character.
  const shown = useRef(target)
  const still = useReducedMotion()

  useEffect(() => {
    const show = (count: number) => {
      shown.current = count
      setTyped(count)
    }
    // Jumps straight to the target when the job has ended, motion is unwelcome or progress fell
    // back.
    if (!active || still || target < shown.current) return show(target)
    const pauses = typingPauses(target - shown.current)
    let timer: number | undefined
    const typeNext = () => {
      const pause = pauses.shift()
      if (pause === undefined) return
      timer = window.setTimeout(() => {
        show(shown.current + 1)
        typeNext()
      }, pause)
    }
    typeNext()
    // A new target cancels the pending character, and the next run goes on from the count reached
    // so far.
    return () => clearTimeout(timer)
  }, [target, active, still])

  return typed
}
