import { sameStart } from '../../shared/plain/sameStart'
import { MOST_STEPS, type Step } from './TurnSteps'
import type { Turns } from './turnEdits'

interface TypedWord extends Step {
  segmentId: string
  /** Where it begins in the turn, and where its next letter would go. */
  start: number
  end: number
}

/**
 * The words that were typed since turns were last split or merged. The browser can't take them back any more once
 * their line was given another text, as happens then.
 */
export class TypedWords {
  private words: TypedWord[] = []

  write(segmentId: string, { before, after }: Step): void {
    const [was, is] = [textOf(before, segmentId), textOf(after, segmentId)]
    const start = sameStart(was, is)
    const end = Math.max(start, start + is.length - was.length)
    const last = this.words.at(-1)
    const goesOn = last?.segmentId === segmentId && textOf(last.after, segmentId) === was
    if (goesOn && textOf(last.before, segmentId) === is) this.words.pop()
    else if (goesOn && isWithin(last, was, start)) Object.assign(last, { after, end })
    else this.words = [...this.words, { segmentId, before, after, start, end }].slice(-MOST_STEPS)
  }

  /** Hands them over, the oldest first. */
  take(): Step[] {
    const steps = this.words.map(({ before, after }) => ({ before, after }))
    this.words = []
    return steps
  }
}

const textOf = (turns: Turns, segmentId: string): string =>
  turns.find(({ id }) => id === segmentId)?.text ?? ''

/** Blanks belong to the word before them, or else to the one after. */
const isWithin = ({ start, end }: TypedWord, text: string, place: number): boolean =>
  place >= start && place <= end && /^\s*$|\S$/.test(text.slice(start, place))
