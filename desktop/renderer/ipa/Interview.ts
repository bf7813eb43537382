import type { Annotation } from '../../shared/coding/annotations'
import type { SegmentField } from '../../shared/coding/noteKinds'
import { appendNoteLine } from '../../shared/notes/appendNoteLine'
import {
  layNotes,
  type NoteChanges,
  REPEATS_EXTRACTS,
  type SaveStep,
} from '../../shared/notes/noteChanges'
import type {
  TranscriptDocument,
  TranscriptSegment,
} from '../../shared/transcript/transcriptDocument'
import { sameTiming } from '../audio/sameTiming'
import { recordIn } from '../study/recordIn'
import { stored } from '../study/stored'
import {
  loadLatestTranscript,
  queueNotes,
  transcriptKey,
  transcriptSaves,
} from '../transcript/transcriptSaves'
import { patchTurn } from '../transcript/turnEdits'

/** Fields of a turn that notes and statements stand in, with their new texts. */
export type TurnNotes = Partial<Record<SegmentField, string>>

/** What becomes of a turn's fields, and of the notes in them that have a record. */
export interface TurnChange {
  fields: TurnNotes
  notes?: NoteChanges | undefined
  step?: SaveStep | undefined
}

/**
 * An interview under analysis. Its words are those that are stored; the notes on its turns are written here, and show
 * before they are. Each row follows its own turn, so that a keystroke draws one row and not two thousand.
 */
export class Interview {
  /** Of its saves. */
  readonly key: string
  private words: TranscriptDocument | undefined

  constructor(
    readonly projectId: string,
    readonly id: string,
  ) {
    this.key = transcriptKey(projectId, id)
  }

  readonly subscribe = (listener: () => void): (() => void) => {
    const stops = [
      transcriptSaves.subscribe(listener),
      stored.transcripts.subscribe([this.projectId, this.id], listener),
    ]
    return () => {
      for (const stop of stops) stop()
    }
  }

  /** None until it has been read. */
  readonly getDocument = (): TranscriptDocument | undefined =>
    transcriptSaves.peek(this.key)?.doc ?? stored.transcripts.get([this.projectId, this.id]).value

  readonly getTurn = (turnId: string): TranscriptSegment | undefined =>
    recordIn(this.getDocument()?.segments, turnId)

  /** The same document until its words change, its speakers or its times: whatever notes are in it may be old. */
  readonly getWords = (): TranscriptDocument | undefined => {
    const latest = this.getDocument()
    if (!sameTiming(this.words, latest)) this.words = latest
    return this.words
  }

  /** The extracts on a turn, with notes as they are written now. */
  readonly withNotes = (extracts: readonly Annotation[]): readonly Annotation[] =>
    layNotes(extracts, transcriptSaves.peek(this.key)?.notes ?? {})

  /** Shows at once, and is stored after a pause: notes that have a record in the same step as their lines. */
  write(turnId: string, fields: TurnNotes, notes?: NoteChanges): void {
    this.writeIn(this.getDocument(), turnId, { fields, notes })
  }

  /**
   * Stores a change of notes, or else takes it back and fails. It is a step of its own when nothing waits: `storeTyped`
   * goes before, as more can be typed meanwhile.
   */
  async store(turnId: string, next: (turn: TranscriptSegment) => TurnChange): Promise<void> {
    const waited = transcriptSaves.peek(this.key)
    await this.changeTurn(turnId, next)
    const written = transcriptSaves.peek(this.key)
    try {
      await this.storeTyped()
    } catch (failure) {
      // Whatever was typed before or since is in the same copy, and is still to be stored.
      if (!waited && transcriptSaves.peek(this.key) === written) transcriptSaves.drop(this.key)
      throw failure
    }
  }

  /** What waits becomes a step of its own: else it would be undone with the next change, or half of that with it. */
  async storeTyped(): Promise<void> {
    if (!(await transcriptSaves.flush(this.key))) throw transcriptSaves.getError(this.key)
  }

  /** Lets notes go whose lines are deleted already: in one step with those, while they still wait. */
  async forgetNotes(ids: readonly string[]): Promise<void> {
    const changes = Object.fromEntries(ids.map((id) => [id, null]))
    await this.changeLatest((doc) => queueNotes(this.projectId, this.id, doc, changes))
    await this.storeTyped()
  }

  /** Changes a field from what stands in it by now. */
  change(
    turnId: string,
    field: SegmentField,
    next: (text: string) => string,
    step?: SaveStep,
  ): Promise<void> {
    return this.changeTurn(turnId, (turn) => ({
      fields: { [field]: next(turn[field] ?? '') },
      step,
    }))
  }

  /** Adds a note that was just saved with its words below those that a field holds. */
  append(turnId: string, field: SegmentField, text: string): Promise<void> {
    return this.change(turnId, field, (before) => appendNoteLine(before, text), REPEATS_EXTRACTS)
  }

  /** Whoever asks for it may have opened another interview meanwhile: then this one is read once more. */
  async latest(): Promise<TranscriptDocument> {
    return this.getDocument() ?? loadLatestTranscript(this.projectId, this.id)
  }

  /** Others who waited for the interview too may have changed it just before. */
  private async changeLatest(change: (doc: TranscriptDocument) => void): Promise<void> {
    const read = await this.latest()
    change(this.getDocument() ?? read)
  }

  private changeTurn(turnId: string, next: (turn: TranscriptSegment) => TurnChange): Promise<void> {
    return this.changeLatest((doc) => {
      const turn = recordIn(doc.segments, turnId)
      if (turn) this.writeIn(doc, turnId, next(turn))
    })
  }

  private writeIn(
    doc: TranscriptDocument | undefined,
    turnId: string,
    { fields, notes, step }: TurnChange,
  ): void {
    const turn = recordIn(doc?.segments, turnId)
    const names = Object.keys(fields) as SegmentField[]
    if (!doc || !turn || names.every((name) => turn[name] === fields[name])) return
    const segments = [...patchTurn(doc.segments, turnId, fields)]
    queueNotes(this.projectId, this.id, { ...doc, segments }, notes, step)
  }
}
