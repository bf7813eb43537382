import type { TextChange } from '../../shared/coding/textChanges'
import { keepEqual } from '../../shared/plain/keepEqual'
import { sameEnds } from '../../shared/plain/sameEnds'
import type { HistoryListItem } from '../../shared/study/projectHistory'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import type { Turns } from './turnEdits'

export interface Step {
  before: Turns
  after: Turns
  /** What was typed, one after the other; none for what is clear from the turns. */
  changes?: readonly TextChange[]
  /** The word that it wrote, as long as that can go on. */
  word?: TypedWord
  /** For what the main process has changed: it is undone in the study's history. */
  stored?: StoredStep | undefined
  /** For what undo leaves as it is: why. */
  stays?: string
}

/** What the main process has changed. */
export interface StoredChange {
  /** What is told once it is undone, instead of its label. */
  undone?: string | undefined
  /** Does it once more, should the study's history have forgotten it. None for what a job has done. */
  repeat?: (() => Promise<unknown>) | undefined
}

export interface StoredStep extends StoredChange {
  /** The step in the study's history; none when nothing came of the change. */
  found: Promise<HistoryListItem | undefined>
}

interface TypedWord {
  segmentId: string
  /** Where it begins in the turn, and where its next letter would go. */
  start: number
  end: number
}

export type Direction = 'undo' | 'redo'

/** More than two hours of corrections. Each holds a list of all turns. */
const MOST_STEPS = 5000

/**
 * What was done to an interview, one after the other, to be taken back and done again. Typing is here too: the browser
 * would take it back out of its turn, and can't any more once a line was given another text.
 */
export class TurnSteps {
  private readonly steps: Record<Direction, Step[]> = { undo: [], redo: [] }

  add(step: Step): void {
    const { undo } = this.steps
    undo.push(step)
    if (undo.length > MOST_STEPS) undo.shift()
    this.steps.redo = []
  }

  /** Letters of the same word are one step, typed or deleted. */
  type(segmentId: string, { before, after, changes = [] }: Step): void {
    const [was, is] = [textOf(before, segmentId), textOf(after, segmentId)]
    const same = sameEnds(was, is)
    const [start, end] = [same.start, is.length - same.end]
    const last = this.steps.undo.at(-1)
    this.steps.redo = []
    if (last?.word?.segmentId === segmentId && textOf(last.after, segmentId) === was) {
      if (textOf(last.before, segmentId) === is) {
        this.steps.undo.pop()
        return
      }
      if (isWithin(last.word, was, start) || goesOn(textOf(last.before, segmentId), was, is)) {
        const all = withoutTakenBack(last.changes ?? [], changes)
        Object.assign(last, { after, changes: all, word: { ...last.word, end } })
        return
      }
    }
    this.add({ before, after, changes, word: { segmentId, start, end } })
  }

  next(direction: Direction): Step | undefined {
    return this.steps[direction].at(-1)
  }

  /** What can't be done any more doesn't stand in the way of what was done before. */
  drop(direction: Direction): void {
    this.steps[direction].pop()
  }

  /** To be told that the next step was taken, with the turns that came of it. */
  move(direction: Direction, turns: Turns): void {
    const step = this.steps[direction].pop()
    if (!step) return
    const { word: _, ...taken } = step
    if (direction === 'undo') this.steps.redo.push({ ...taken, before: turns })
    else this.steps.undo.push({ ...taken, after: turns })
  }
}

/** What is taken back at once by the changes after it is left out with that. */
function withoutTakenBack(changes: readonly TextChange[], next: readonly TextChange[]) {
  const [last, first] = [changes.at(-1), next[0]]
  const isTakenBack =
    last && first && last.at === first.at && last.was === first.is && last.is === first.was
  return isTakenBack ? [...changes.slice(0, -1), ...next.slice(1)] : [...changes, ...next]
}

const textOf = (turns: Turns, segmentId: string): string =>
  turns.find(({ id }) => id === segmentId)?.text ?? ''

/** Blanks belong to the word before them, or else to the one after. */
const isWithin = ({ start, end }: TypedWord, text: string, place: number): boolean =>
  place >= start && place <= end && /^\s*$|\S$/.test(text.slice(start, place))

/** Whether the same word was typed or deleted further, wherever it stands between the same letters. */
const goesOn = (text: string, was: string, is: string): boolean =>
  [
    [cutFrom(text, was), cutFrom(text, is)],
    [cutFrom(was, text), cutFrom(is, text)],
  ].some(([earlier, later]) => earlier && later && !/\S\s+\S/.test(later))

/** What was deleted from a text, if that is all that was done to it. */
function cutFrom(text: string, rest: string): string {
  const { start, end } = sameEnds(text, rest)
  return start + end === rest.length ? text.slice(start, text.length - end) : ''
}

export const isSame = (now: Turns, then: Turns): boolean =>
  now.length === then.length && now.every((turn, index) => isSameTurn(turn, then[index]))

/** What was typed and deleted again has only cost the turn its pseudonymised text. */
const isSameTurn = (now: TranscriptSegment, then: TranscriptSegment | undefined): boolean =>
  now === then ||
  (then !== undefined &&
    keepEqual(then, { ...now, anonymised_text: then.anonymised_text }) === then)
