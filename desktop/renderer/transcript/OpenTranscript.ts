import { type SaveStep, TYPING_STEP } from '../../shared/notes/noteChanges'
import { readableSpeaker } from '../../shared/speakers/readableSpeaker'
import { renumberLines } from '../../shared/transcript/groupIntoTurns'
import type {
  TranscriptDocument,
  TranscriptSegment,
} from '../../shared/transcript/transcriptDocument'
import { api } from '../frame/api'
import { groupLines, type LineGroup } from './lineGroups'
import { type Direction, isSame, type Step, type StoredStep, TurnSteps } from './TurnSteps'
import {
  loadLatestTranscript,
  queueNotes,
  queueWords,
  transcriptKey,
  transcriptSaves,
} from './transcriptSaves'
import { patchTurn, type Turns } from './turnEdits'

/**
 * The interview in the editor. Whatever changes its turns goes through here, and from here to the one queue of
 * saves. Each line follows its own turn, so that a keystroke draws one line and not two thousand.
 */
export class OpenTranscript {
  private turns: ReadonlyMap<string, TranscriptSegment> = new Map()
  private groups: readonly LineGroup[] = []
  private readonly listeners = new Set<() => void>()
  /** The changes of the stored interview that the main process was asked for, one after the other. */
  private stored: Promise<unknown> = Promise.resolve()
  private storedChanges = 0
  private readonly steps = new TurnSteps()
  /** While it isn't known yet what the last stored step is called. */
  private labelled: Promise<void> | undefined
  /** What is shown is older than what is stored, and must not be saved over that. */
  isBehind = false

  constructor(
    readonly projectId: string,
    readonly transcriptId: string,
    private document: TranscriptDocument,
  ) {
    this.show(document)
  }

  get saveKey(): string {
    return transcriptKey(this.projectId, this.transcriptId)
  }

  /** Calls the listener after every change; the answer ends that. */
  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener)
    return () => this.listeners.delete(listener)
  }

  readonly getDocument = (): TranscriptDocument => this.document

  /** The ids of the turns: the same list until one comes or goes. */
  readonly getGroups = (): readonly LineGroup[] => this.groups

  readonly getTurn = (segmentId: string): TranscriptSegment | undefined => this.turns.get(segmentId)

  readonly getTurnAfter = (segmentId: string): TranscriptSegment | undefined => {
    const { segments } = this.document
    const index = segments.findIndex(({ id }) => id === segmentId)
    return index === -1 ? undefined : segments[index + 1]
  }

  /** Nothing can be written while the stored interview is being changed: what comes of that takes its place. */
  readonly isHeld = (): boolean => this.storedChanges > 0

  /** Changes the turns, or does so as soon as the interview isn't held any more. */
  mutateSegments(transform: (turns: Turns) => Turns, step?: SaveStep): void {
    if (this.isHeld()) {
      void this.stored.then(() => this.mutateSegments(transform, step))
      return
    }
    const segments = renumberLines(transform(this.document.segments))
    this.change({ ...this.document, segments }, step)
  }

  /** Gives a turn the text that was typed in its field. */
  write(segmentId: string, text: string): void {
    this.mutateSegments((before) => {
      const after = patchTurn(before, segmentId, { text })
      this.steps.type(segmentId, { before, after })
      return after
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

  /** Makes a step of what the main process has just changed, with what repeats it in the turns. */
  async keepStoredStep(undone?: string): Promise<Step> {
    const { segments } = this.document
    const stored: StoredStep = { label: '', undone, isNewest: false }
    const step = { before: segments, after: segments, stored }
    this.steps.add(step)
    this.tell()
    this.labelled = this.labelStep(stored)
    await this.labelled
    return step
  }

  private async labelStep(step: StoredStep): Promise<void> {
    try {
      const { undo } = await api.history.next(this.projectId)
      step.label = undo ?? ''
      const isStored = await transcriptSaves.flush(this.saveKey)
      step.isNewest = isStored && (await api.history.next(this.projectId)).undo === undo
    } catch {
      // A step whose label isn't known is passed over when its turn comes.
    }
    this.labelled = undefined
  }

  /** Makes a step of what can't be taken back, so that undo says why before it goes on to what was done earlier. */
  keepFinalStep(why: string): void {
    const { segments } = this.document
    this.steps.add({ before: segments, after: segments, stays: why })
    this.tell()
  }

  passOver(direction: Direction): void {
    this.steps.drop(direction)
    this.tell()
  }

  /** What undo or redo would do now. */
  nextStep(direction: Direction): Step | undefined {
    return this.steps.next(direction)
  }

  /** Takes the last step back, or does it again. Answers whether it could: not once something else has changed since. */
  step(direction: Direction): boolean | Promise<boolean> {
    const busy = this.isHeld() ? this.stored : this.labelled
    if (busy) return busy.then(() => this.step(direction))
    const step = this.steps.next(direction)
    const [from, to] =
      direction === 'undo' ? (['after', 'before'] as const) : (['before', 'after'] as const)
    if (!step || !isSame(this.document.segments, step[from])) return false
    if (step.stored) return this.stepStored(direction, step.stored)
    this.steps.move(direction, step[to])
    this.mutateSegments(() => step[to])
    return true
  }

  private async stepStored(
    direction: Direction,
    { label, isNewest }: StoredStep,
  ): Promise<boolean> {
    const { projectId, transcriptId } = this
    let isDone = false
    await this.changeStored(async () => {
      let next = await api.history.next(projectId)
      // What was typed since has been taken back, and that was stored too.
      while (direction === 'undo' && isNewest && next.undo === TYPING_STEP) {
        await api.history.undo(projectId)
        next = await api.history.next(projectId)
      }
      if (next[direction] === label) {
        this.isBehind = true
        await api.history[direction](projectId)
        isDone = true
      }
      const document = await api.transcript.load(projectId, transcriptId)
      this.isBehind = false
      return document
    })
    if (isDone) this.steps.move(direction, this.document.segments)
    else this.steps.drop(direction)
    this.tell()
    return isDone
  }

  /**
   * Has the main process change the stored interview, with every correction in it, and shows what it answers.
   * Fails before anything is changed when the corrections can't be saved.
   */
  async changeStored(change: () => Promise<TranscriptDocument>): Promise<void> {
    this.holdFor(1)
    const changing = this.stored.then(async () => {
      if (!(await transcriptSaves.flush(this.saveKey))) throw transcriptSaves.getError(this.saveKey)
      this.showStored(await change())
    })
    this.stored = changing.catch(() => undefined).then(() => this.holdFor(-1))
    await changing
    await this.stored
  }

  /** Shows an interview as it was loaded, with labels that people can read. */
  showStored(document: TranscriptDocument): void {
    const segments = document.segments.map(withReadableSpeaker)
    const isReadable = segments.every((turn, index) => turn === document.segments[index])
    if (isReadable) this.show(document)
    else this.change({ ...document, segments })
  }

  private holdFor(changes: 1 | -1): void {
    this.storedChanges += changes
    this.tell()
  }

  private change(document: TranscriptDocument, step?: SaveStep): void {
    if (step) queueNotes(this.projectId, this.transcriptId, document, {}, step)
    else queueWords(this.projectId, this.transcriptId, document)
    this.show(document)
  }

  private show(document: TranscriptDocument): void {
    const { segments } = document
    this.document = document
    this.turns = new Map(segments.map((turn) => [turn.id, turn]))
    this.groups = groupLines([...this.turns.keys()], this.groups)
    this.tell()
  }

  private tell(): void {
    for (const listener of this.listeners) listener()
  }
}

/** The pseudonymised label follows, or it would no longer be that of this speaker. */
function withReadableSpeaker(turn: TranscriptSegment): TranscriptSegment {
  const speaker = readableSpeaker(turn.speaker)
  if (speaker === turn.speaker) return turn
  const pseudonym = turn.anonymised_speaker
  return {
    ...turn,
    speaker,
    ...(pseudonym && { anonymised_speaker: readableSpeaker(pseudonym) }),
  }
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
