import type { ExploratoryNoteKind, NewAnnotation } from '../../../shared/coding/annotations'
import type { StatementSpan } from '../../../shared/coding/statementSpan'
import { onOneLine } from '../../../shared/plain/onOneLine'
import type { NewDiaryEntry } from '../../../shared/records/diary'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import { extractOf } from '../../annotator/passage'
import { passageOf } from '../passageOf'
import type { OpenInterview } from '../useInterview'

// What the page stores when something is written on words of a turn, or on all of it.

/** A note on a whole turn has no place of its own in it. */
export function noteRecord(
  open: Pick<OpenInterview, 'source'>,
  turn: TranscriptSegment,
  words: StatementSpan | undefined,
  note_kind: ExploratoryNoteKind,
  note_text: string,
): NewAnnotation {
  const { quote_start, quote_end, ...extract } = extractOf({
    ...passageOf(open, turn, words),
    extracts: [],
  })
  return { ...extract, ...(words && { quote_start, quote_end }), note_kind, note_text }
}

/** For the reflexive diary, with the words that it is about under it. */
export const reflectionEntry = (
  { meta: { id, participant } }: Pick<OpenInterview, 'meta'>,
  { line_number }: Pick<TranscriptSegment, 'line_number'>,
  quote: string,
  text: string,
): NewDiaryEntry => ({
  title: `Reflection: turn ${line_number}${participant && ` · ${participant}`}`,
  text: `${text}\n\n> Turn ${line_number} · “${onOneLine(quote)}”`,
  tags: [],
  transcript_id: id,
  links: [],
})

/** What a note of each kind asks. */
export const notePrompt = (kind: ExploratoryNoteKind, participant: string): string =>
  ({
    exploratory: participant ? `What is ${participant} describing?` : 'What is being described?',
    linguistic: 'How is it said? Words, images, repetition, pauses, laughter.',
    conceptual: `What might this mean for ${participant || 'them'}? Stay close to the words.`,
  })[kind]
