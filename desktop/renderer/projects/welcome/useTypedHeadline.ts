import { useEffect, useState } from 'react'
import { prefersReducedMotion } from '../../frame/motion/prefersReducedMotion'
import { read, safeWrite } from '../../frame/pageStorage'

export const HEADLINE = 'A calmer workspace for qualitative analysis.'
const TYPED_KEY = 'kw-typed-intro'

/** A text, and the milliseconds that it stands. */
type Frame = [text: string, pause: number]

/** Typed by hand: one word goes wrong and is put right. */
function typing(): Frame[] {
  const keystroke = () => 34 + Math.random() * 48
  const letters = (from: number, to: number) =>
    Array.from(
      { length: to - from },
      (_, index): Frame => [HEADLINE.slice(0, from + index + 1), keystroke()],
    )
  const right = HEADLINE.slice(0, 27)
  return [
    ...letters(0, right.length),
    [`${right}a`, keystroke() + 24],
    [`${right}at`, keystroke() + 24],
    [`${right}at`, 430],
    [`${right}a`, 80],
    [right, 80],
    [right, 170],
    ...letters(right.length, HEADLINE.length),
    [HEADLINE, 900],
  ]
}

/** The headline as far as it has been typed. Typed to its end once, it stands there whole. */
export function useTypedHeadline(): { text: string; done: boolean } {
  const [done, setDone] = useState(() => read(TYPED_KEY) === '1' || prefersReducedMotion())
  const [text, setText] = useState('')

  useEffect(() => {
    if (done) return
    const frames = typing()
    const next = () => {
      const frame = frames.shift()
      if (frame) {
        setText(frame[0])
        timer = setTimeout(next, frame[1])
      } else {
        safeWrite(TYPED_KEY, '1')
        setDone(true)
      }
    }
    let timer = setTimeout(next, 400)
    return () => clearTimeout(timer)
  }, [done])

  return { text: done ? HEADLINE : text, done }
}
