/*
 * Makes the marked passages of an interview. makeExtracts picks turns spread over the whole
 * conversation, and makeExtract gives each a quote with either codes or a note, depending on its
 * kind. mirrorNotes takes the finished extracts and writes their notes into the segments of the
 * same turns, so it has to run after them.
 */
import {
  type Annotation,
  type AnnotationKind,
  EMPTY_FLAGS,
} from '../../desktop/shared/coding/annotations'
import type { Code } from '../../desktop/shared/coding/codes'
import { SEGMENT_FIELD } from '../../desktop/shared/coding/noteKinds'
import { STATEMENT_COLORS } from '../../desktop/shared/coding/statementColors'
import { formatTimestamp } from '../../desktop/shared/plain/formatTimestamp'
import { isStandInName } from '../../desktop/shared/speakers/isStandInName'
import { joinNotes } from '../../desktop/shared/transcript/joinNotes'
import type { Chance } from './chance'
import { INTERVIEWER, type Turn } from './interview'
import type { Topic } from './topics'

/** What every extract of one interview says about where it comes from. */
export type Source = Pick<
  Annotation,
  'project_id' | 'transcript_id' | 'transcript_title' | 'participant_pseudonym' | 'source'
>

/** What the extracts of a study are, in turn. */
export const IPA_KINDS: readonly AnnotationKind[] = [
  'experiential',
  'exploratory',
  'none',
  'experiential',
  'linguistic',
  'none',
  'experiential',
  'conceptual',
]
/**
 * Kinds are taken in turn, so repeats set the mix: four extracts in five carry codes, and the
 * fifth a note on the voice.
 */
export const CODING_KINDS: readonly AnnotationKind[] = ['none', 'none', 'none', 'none', 'voice']

/**
 * replace swaps only the first {code} for the code's name, so a sentence can hold it once.
 */
const NOTES: Record<Exclude<AnnotationKind, 'none'>, readonly string[]> = {
  experiential: [
    'Knows the change first through something small: {code}.',
    'Finds words for a loss by way of {code}.',
    'Holds on to {code}, and is surprised to be glad of it.',
  ],
  exploratory: ['Describes {code}, and comes back to it twice.', 'First mention of {code}.'],
  linguistic: ['Short sentences here, then a laugh.', 'Says “you” where “I” is meant.'],
  conceptual: ['Is this about work at all, or about {code}?', 'What would be left without {code}?'],
  voice: ['Quieter than before.', 'Quick, as if rehearsed.', 'Smiling, by the sound of it.'],
}

const lowerFirst = (text: string) => text.charAt(0).toLowerCase() + text.slice(1)

/** Names are unique, and "Participant" isn't. */
export const personalThemeName = (
  {
    participant_pseudonym,
    transcript_title,
  }: Pick<Source, 'participant_pseudonym' | 'transcript_title'>,
  topic: Topic,
): string => {
  const who = isStandInName(participant_pseudonym) ? transcript_title : participant_pseudonym
  // makeIpaThemes builds this name again for each topic and compares it to find the topic of a
  // statement, so both must go through this function.
  return `${who}: ${lowerFirst(topic.theme)}`
}

/** Passages worth keeping from one interview, in the order in which they were said. */
export function makeExtracts(
  chance: Chance,
  turns: readonly Turn[],
  source: Source,
  codes: ReadonlyMap<Topic, readonly Code[]>,
  kinds: readonly AnnotationKind[],
  count: number,
): Annotation[] {
  // Speakers are compared with INTERVIEWER, so the turns must still carry that label here. Short
  // answers of up to 40 characters are left out.
  const telling = turns.filter(
    ({ segment }) => segment.speaker !== INTERVIEWER && segment.text.length > 40,
  )
  // Spreads the choice evenly: 30 turns and a count of 4 give a step of 7.5, and so turns 0, 7, 15
  // and 22.
  const step = telling.length / count
  const chosen = Array.from({ length: count }, (_, index) => telling[Math.floor(index * step)])
  // With fewer turns than count, the same turn is chosen repeatedly; the Set keeps it once, so
  // fewer extracts come back. Without any turn to choose from, the result is empty.
  return [...new Set(chosen)].flatMap((turn, index) =>
    turn ? [makeExtract(chance, turn, source, codes, kinds[index % kinds.length] ?? 'none')] : [],
  )
}

function makeExtract(
  chance: Chance,
  { segment, topic }: Turn,
  source: Source,
  codes: ReadonlyMap<Topic, readonly Code[]>,
  kind: AnnotationKind,
): Annotation {
  // Both draws take from the pack of one topic, so its codes are used about equally often. Each
  // topic needs at least one code: draw gives undefined for an empty list, and reading its name
  // below would throw.
  const [code, second] = [chance.draw(codes.get(topic) ?? []), chance.draw(codes.get(topic) ?? [])]
  const quote = chance.oneIn(3) ? segment.text : longestClause(segment.text)
  const quote_start = segment.text.indexOf(quote)
  const note = kind === 'none' ? '' : chance.pick(NOTES[kind])
  // Decides three fields together: a place in the quote bank, the strong_quote flag and a
  // strength, where 3.2 is rounded up to 4.
  const saved = chance.oneIn(6)
  const now = new Date().toISOString()
  return {
    ...source,
    id: chance.uuid(),
    segment_id: segment.id,
    line_number: segment.line_number,
    timestamp: formatTimestamp(segment.start),
    speaker: segment.speaker,
    quote,
    quote_start,
    quote_end: quote_start + quote.length,
    code_ids: kind === 'none' ? [code.id, ...(chance.oneIn(3) ? [second.id] : [])] : [],
    pet: kind === 'experiential' ? personalThemeName(source, topic) : '',
    get: '',
    theme: kind === 'none' ? topic.theme : '',
    memo: chance.oneIn(8) ? `Compare with what is said about ${lowerFirst(second.name)}.` : '',
    note_kind: kind,
    note_text: note.replace('{code}', `“${lowerFirst(code.name)}”`),
    ...(kind === 'experiential' && { color: chance.draw(STATEMENT_COLORS).bg }),
    in_quote_bank: saved,
    strength: saved ? Math.ceil(chance.between(0, 5)) : null,
    flags: { ...EMPTY_FLAGS, strong_quote: saved, needs_checking: chance.oneIn(15) },
    created_at: now,
    updated_at: now,
  }
}

/**
 * Splits only where a space follows the mark, so the last clause keeps its full stop. Of two
 * equally long clauses, the first wins.
 */
const longestClause = (text: string): string =>
  text
    .split(/[,.] /)
    .reduce((longest, clause) => (clause.length > longest.length ? clause : longest))

/** Notes and statements stand a second time in their turns, as the application writes them. */
export function mirrorNotes(turns: readonly Turn[], extracts: readonly Annotation[]): void {
  // The map holds the segments themselves, so the turns passed in are changed.
  const segments = new Map(turns.map(({ segment }) => [segment.id, segment]))
  for (const { segment_id = '', note_kind, note_text } of extracts) {
    const segment = segments.get(segment_id)
    // Coded passages have no note to copy, and notes on the voice stay in the extract alone.
    if (!segment || note_kind === 'none' || note_kind === 'voice') continue
    const field = SEGMENT_FIELD[note_kind]
    segment[field] = joinNotes(segment[field], note_text)
  }
}
