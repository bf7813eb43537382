import { changesBetween } from '../../shared/coding/changesBetween'
import { rowsOf } from '../../shared/coding/spokenText'
import { type TextChange, takeBack } from '../../shared/coding/textChanges'
import { REPEATS_EXTRACTS, type SaveStep } from '../../shared/notes/noteChanges'
import { renumberLines } from '../../shared/transcript/groupIntoTurns'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { api } from '../frame/api'
import { ShownInterview } from './ShownInterview'
import { findStepSince, stepsBackOver } from './storedSteps'
import {
  type Direction,
  isSame,
  type Step,
  type StoredChange,
  type StoredStep,
  TurnSteps,
} from './TurnSteps'
import { loadLatestTranscript } from './transcriptSaves'
import { patchTurn, type Turns } from './turnEdits'

/** Of a note, a code or a quotation that the study's history doesn't reach any more. */
const TOO_OLD = 'This was saved too long ago to be undone here: it stays.'

/** What became of an undo or redo: no step when there was none, and one that isn't done when something else has changed since. */
export interface Taken {
  step?: Step
  isDone: boolean
}

/**
 * The interview in the editor. Whatever changes its turns goes through here, as a step that can be taken back, and from
 * here to the one queue of saves.
 */
export class OpenTranscript extends ShownInterview {
  /** In milliseconds. */
  readonly openedAt = Date.now()
  private readonly steps = new TurnSteps()
  /** The turns without what was last repeated in them. */
  private beforeRepeated: Turns | undefined
  /** What is shown is older than what is stored, and must not be saved over that. */
  isBehind = false

  /** Changes the turns, or does so as soon as the interview isn't held any more. */
  mutateSegments(transform: (turns: Turns) => Turns, step?: SaveStep): void {
    void this.inTurn(() => {
      this.setTurns(numbered(transform(this.getDocument().segments)), step)
    })
  }

  /** Gives a turn the text that was typed in its field, given what exactly, and whether it goes on with the last. */
  write(segmentId: string, text: string, typed?: TextChange, goesOn = false): void {
    void this.inTurn(() => {
      const before = this.getDocument().segments
      const after = numbered(patchTurn(before, segmentId, { text }))
      const change = typed && inInterview(before, segmentId, typed)
      const changes = change ? this.typeTurns(after, change, goesOn) : changesBetween(before, after)
      this.steps.type(segmentId, { before, after, changes })
      if (!change) this.setTurns(after, undefined, changes)
    })
  }

  /** Changes turns as a step that can be taken back, unless nothing comes of it. */
  changeTurns(transform: (turns: Turns) => Turns): void {
    this.mutateSegments((before) => {
      const after = renumberLines(transform(before))
      const isChanged =
        after.length !== before.length || after.some((turn, index) => turn !== before[index])
      if (isChanged) this.steps.add({ before, after })
      return after
    })
  }

  /** Repeats in the turns what was just stored elsewhere: the step that is kept next takes both back. */
  repeatInTurns(transform: (turns: Turns) => Turns): void {
    this.mutateSegments((before) => {
      this.beforeRepeated ??= before
      return transform(before)
    }, REPEATS_EXTRACTS)
  }

  /** Makes a step of what the main process has just changed. */
  async keepStoredStep(change: StoredChange): Promise<Step> {
    const found = this.findStored(change)
    return this.inTurn(() => {
      const before = this.beforeRepeated ?? this.getDocument().segments
      this.beforeRepeated = undefined
      return this.addStep(before, { stored: { ...change, found } })
    })
  }

  /** Makes a step of what can't be taken back, so that undo says why before it goes on to what was done earlier. */
  keepFinalStep(why: string): void {
    void this.inTurn(() => this.addStep(this.getDocument().segments, { stays: why }))
  }

  private addStep(before: Turns, what: Pick<Step, 'stored' | 'stays'>): Step {
    const step = { before, after: this.getDocument().segments, ...what }
    this.steps.add(step)
    this.tell()
    return step
  }

  /** What undo or redo would do now. */
  nextStep(direction: Direction): Step | undefined {
    return this.steps.next(direction)
  }

  /** Takes the last step back, or does it again, after all that was asked for before. */
  step(direction: Direction): Taken | Promise<Taken> {
    const take = () => this.take(direction)
    return this.nextStep(direction)?.stored ? this.whileHeld(take) : this.inTurn(take)
  }

  private take(direction: Direction): Taken | Promise<Taken> {
    const step = this.nextStep(direction)
    if (!step) return { isDone: false }
    const [from, to] =
      direction === 'undo' ? (['after', 'before'] as const) : (['before', 'after'] as const)
    if (!isSame(this.getDocument().segments, step[from])) return { step, isDone: false }
    if (step.stored) return this.takeStored(direction, step, step.stored)
    if (step.stays) this.steps.drop(direction)
    else this.steps.move(direction, step[to])
    const { changes } = step
    const typed = direction === 'undo' ? changes?.toReversed().map(takeBack) : changes
    this.setTurns(step[to], undefined, typed)
    return { step, isDone: true }
  }

  private async takeStored(direction: Direction, step: Step, stored: StoredStep): Promise<Taken> {
    await this.saveAll()
    const found = await stored.found
    if (!found) {
      // Nothing came of it.
      this.steps.drop(direction)
      return this.take(direction)
    }
    const taken = await (direction === 'undo'
      ? this.undoStored(step, stored, found.id)
      : this.redoStored(step, stored, found.id))
    if (taken.isDone) this.steps.move(direction, this.getDocument().segments)
    else this.steps.drop(direction)
    this.tell()
    return taken
  }

  private async undoStored(step: Step, stored: StoredStep, id: string): Promise<Taken> {
    const steps = await stepsBackOver(this.projectId, id)
    if (steps?.length === 0) return { step, isDone: false }
    if (steps && !(await this.undoAll(steps))) return { step, isDone: false }
    // How the turns were before a job has changed them, only the study's history knows.
    if (stored.repeat) this.keepTo(step.before)
    if (steps) return { step, isDone: true }
    // What was saved beside the turns stays, and redo doesn't save it again.
    step.stored = undefined
    return { step: { ...step, stays: (stored.repeat && stored.undone) ?? TOO_OLD }, isDone: true }
  }

  /** Answers false when something else has been stored since, which isn't undone in their place. */
  private async undoAll(steps: readonly string[]): Promise<boolean> {
    const turns = this.getDocument().segments
    let undone = 0
    await this.showChanged(async () => {
      while (undone < steps.length && (await api.history.undo(this.projectId, steps[undone])))
        undone++
    })
    if (undone === steps.length) return true
    // What was typed and taken back since had come again by half.
    if (undone > 0) this.keepTo(turns)
    return false
  }

  /** What was typed and taken back since is stored too, and may have cost the study's history the step. */
  private async redoStored(step: Step, stored: StoredStep, id: string): Promise<Taken> {
    if (!(await this.showChanged(() => api.history.redo(this.projectId, id)))) {
      await stored.repeat?.()
      stored.found = this.findStored(stored)
      await this.showChanged()
    }
    this.keepTo(step.after, REPEATS_EXTRACTS)
    return { step, isDone: true }
  }

  private async showChanged<Answer>(change?: () => Promise<Answer>): Promise<Answer | undefined> {
    this.isBehind = true
    const answer = await change?.()
    this.showStored(await api.transcript.load(this.projectId, this.transcriptId))
    this.isBehind = false
    return answer
  }

  private keepTo(turns: Turns, step?: SaveStep): void {
    if (!isSame(this.getDocument().segments, turns)) this.setTurns(turns, step)
  }

  /** A job was done before the interview was opened with what came of it. */
  private findStored({ repeat }: StoredChange): StoredStep['found'] {
    return findStepSince(this.projectId, repeat ? this.openedAt : 0).catch(() => undefined)
  }

  /**
   * Has the main process change the stored interview, with every correction in it, and shows what it answers. With what
   * to say once it is undone, it becomes a step, unless nothing comes of it.
   * Fails before anything is changed when the corrections can't be saved.
   */
  changeStored(
    change: () => Promise<TranscriptDocument>,
    undone?: string,
  ): Promise<Step | undefined> {
    return this.whileHeld(async () => {
      await this.saveAll()
      const before = this.getDocument().segments
      this.showStored(await change())
      if (!undone || isSame(this.getDocument().segments, before)) return undefined
      const stored = { undone, repeat: change }
      return this.addStep(before, { stored: { ...stored, found: this.findStored(stored) } })
    })
  }
}

const numbered = (turns: Turns): Turns =>
  turns.every(({ line_number }, index) => line_number === index + 1) ? turns : renumberLines(turns)

/** Where something was changed in all that is said, given where in its turn. */
function inInterview(turns: Turns, segmentId: string, change: TextChange): TextChange {
  const row = rowsOf(turns).find(({ turn }) => turn.id === segmentId)
  return { ...change, at: change.at + (row?.start ?? 0) }
}

/** The latest copy of an interview, ready to be corrected. */
export async function openTranscript(
  projectId: string,
  transcriptId: string,
): Promise<OpenTranscript> {
  const document = await loadLatestTranscript(projectId, transcriptId)
  const transcript = new OpenTranscript(projectId, transcriptId, document)
  transcript.showStored(document)
  return transcript
}
