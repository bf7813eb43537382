import type { Annotation } from '../coding/annotations'
import { SEGMENT_FIELD, type SegmentField, type WrittenKind } from '../coding/noteKinds'
import type { TranscriptSegment } from '../transcript/transcriptDocument'
import { claimBlocks, type NoteBlock, removeNoteBlock } from './noteField'
import { noteSpan } from './pageNotes'

type Written = Pick<TranscriptSegment, SegmentField>

const KINDS = Object.entries(SEGMENT_FIELD) as [WrittenKind, SegmentField][]

/**
 * What stands written on the two halves of a turn that is split at a letter. The records of notes and statements go
 * with the words that they are about: their lines follow, or they would be written on one half and told of the other.
 */
export function partNotes(
  turn: Written & Pick<TranscriptSegment, 'text'>,
  place: number,
  extracts: readonly Annotation[],
): [first: Partial<Written>, second: Partial<Written>] {
  const going = extracts.filter((extract) => {
    const span = noteSpan(extract, turn.text)
    return span && span.start >= place
  })
  return partLines(turn, going)
}

/** What stands written on a turn without the lines of some records, and those. */
export function partLines(
  turn: Written,
  going: readonly Annotation[],
): [first: Partial<Written>, second: Partial<Written>] {
  const [first, second]: [Partial<Written>, Partial<Written>] = [{}, {}]
  for (const [kind, field] of KINDS) {
    const texts = going.flatMap(({ note_kind, note_text }) =>
      note_kind === kind ? note_text.trim() : [],
    )
    const blocks = blocksOf(turn[field], texts)
    if (blocks.length === 0) continue
    first[field] = blocks.reduceRight(removeNoteBlock, turn[field])
    second[field] = blocks.map(({ start, end }) => turn[field].slice(start, end)).join('\n')
  }
  return [first, second]
}

/** The lines of each text, in the order in which they stand. */
const blocksOf = (field: string, texts: readonly string[]): NoteBlock[] =>
  claimBlocks(field, texts)
    .filter((block) => block !== undefined)
    .sort((a, b) => a.start - b.start)
