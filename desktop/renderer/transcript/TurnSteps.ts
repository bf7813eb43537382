import { keepEqual } from '../../shared/plain/keepEqual'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import type { Turns } from './turnEdits'

export interface Step {
  before: Turns
  after: Turns
}

/** As many as the browser keeps of typing: each holds a list of all turns. */
export const MOST_STEPS = 1000

/** Splits, merges and groupings, to be taken back and done again, and what was typed before them. */
export class TurnSteps {
  private readonly done: Step[] = []
  private undone: Step[] = []

  add(step: Step): void {
    this.done.push(step)
    if (this.done.length > MOST_STEPS) this.done.shift()
    this.forgetUndone()
  }

  /** Something new was written: what was taken back before it isn't done again. */
  forgetUndone(): void {
    this.undone = []
  }

  /** The turns to go back to, while they are as the last step left them. */
  undo(now: Turns): Turns | undefined {
    const step = this.done.at(-1)
    if (!step || !isSame(now, step.after)) return undefined
    this.done.pop()
    this.undone.push(step)
    return step.before
  }

  /** The same the other way round. */
  redo(now: Turns): Turns | undefined {
    const step = this.undone.at(-1)
    if (!step || !isSame(now, step.before)) return undefined
    this.undone.pop()
    this.done.push(step)
    return step.after
  }
}

const isSame = (now: Turns, then: Turns): boolean =>
  now.length === then.length && now.every((turn, index) => isSameTurn(turn, then[index]))

/** What was typed and taken back again has only cost the turn its pseudonymised text. */
const isSameTurn = (now: TranscriptSegment, then: TranscriptSegment | undefined): boolean =>
  now === then ||
  (then !== undefined &&
    keepEqual(then, { ...now, anonymised_text: then.anonymised_text }) === then)
