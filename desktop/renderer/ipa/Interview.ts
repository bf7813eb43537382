import type { SegmentField } from '../../shared/coding/noteKinds'
import { appendNoteLine } from '../../shared/notes/appendNoteLine'
import type {
  TranscriptDocument,
  TranscriptSegment,
} from '../../shared/transcript/transcriptDocument'
import { sameTiming } from '../audio/sameTiming'
import { recordIn } from '../study/recordIn'
import { stored } from '../study/stored'
import { queueNotes, transcriptKey, transcriptSaves } from '../transcript/transcriptSaves'
import { patchTurn } from '../transcript/turnEdits'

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

  write(turnId: string, field: SegmentField, text: string): void {
    const doc = this.getDocument()
    if (!doc || recordIn(doc.segments, turnId)?.[field] === text) return
    const segments = [...patchTurn(doc.segments, turnId, { [field]: text })]
    queueNotes(this.projectId, this.id, { ...doc, segments })
  }

  /** Adds a note below those that a field holds. */
  append(turnId: string, field: SegmentField, text: string): void {
    const turn = this.getTurn(turnId)
    if (turn) this.write(turnId, field, appendNoteLine(turn[field], text))
  }
}
