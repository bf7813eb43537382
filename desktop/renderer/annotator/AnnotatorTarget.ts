import type { ExploratoryNoteKind } from '../../shared/coding/annotations'
import type { MarkId } from '../../shared/coding/passageMarks'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'

/** Actions that ask for something first, each in its panel. */
export type PanelAction = 'ipa_note' | 'code' | 'note' | 'theme' | 'pet' | 'reflexive' | 'memo'

/** Actions that save at once. */
export type AtOnceAction = 'quote_bank' | MarkId

export type AnnotatorAction = PanelAction | 'statement' | AtOnceAction

/** An action that the host asks for itself, so that there is nothing to choose first. */
type AnnotatorPreset =
  PanelAction | 'statement' | 'quote_bank' | `ipa_note:${ExploratoryNoteKind}` | `mark:${MarkId}`

/** Words that something is to be done with. Every new object opens the annotator anew. */
export interface AnnotatorTarget {
  segment: Pick<
    TranscriptSegment,
    'id' | 'line_number' | 'start' | 'speaker' | 'text' | 'experiential_statement'
  >
  /** The chosen words, trimmed; those of the whole turn when all of it was chosen. */
  quote: string
  /** What was chosen in the turn's text, blanks around the words included; end exclusive. */
  quoteStart: number
  quoteEnd: number
  /** Statements are for the whole turn, whatever words were chosen. */
  wholeTurn?: boolean
  /** Where to open, in window pixels. */
  x: number
  y: number
  action?: AnnotatorPreset
}

/** The interview that the words are from. */
export interface PassageSource {
  projectId: string
  transcriptId: string
  transcriptTitle: string
  /** The participant's pseudonym. */
  participant: string
  /** The path recorded with every extract: of the interview's document, else of its recording. */
  source: string
}
