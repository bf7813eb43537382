import type { Annotation } from '../../shared/coding/annotations'
import { isWholeTurnSpan, resolveStatementSpan } from '../../shared/coding/statementSpan'
import { byId } from '../../shared/plain/byId'
import { NEEDS_REVIEW } from '../../shared/speakers/readableSpeaker'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import { type ExtractsByTurn, type HeardTurn, type HeardTurns, placesIn } from './takeOverVoices'

/** The part of the time that one voice must have where several stay together. */
const CLEAR_SHARE = 2 / 3

/**
 * The voices of an interview without changes of voice amid the words of a quotation, which would lose some of them. What
 * is said about a turn as a whole keeps none together.
 */
export function keepQuotationsWhole(
  segments: readonly TranscriptSegment[],
  heard: HeardTurns,
  extracts: ExtractsByTurn,
  isQuoted: (extract: Annotation) => boolean,
): HeardTurns {
  const turns = byId(segments)
  return new Map(
    [...heard].map(([id, found]) => {
      const turn = turns.get(id)
      const own = turn && found.voices.length > 1 ? (extracts[id] ?? []) : []
      return [id, turn && own.length > 0 ? joinVoices(turn, found, own.filter(isQuoted)) : found]
    }),
  )
}

function joinVoices(
  turn: TranscriptSegment,
  found: HeardTurn,
  quotations: readonly Annotation[],
): HeardTurn {
  const placeOf = placesIn(turn, turn.text)
  const spans = quotations.flatMap((quotation) => {
    const span = resolveStatementSpan(quotation, turn.text)
    return span && !isWholeTurnSpan(span, turn.text) ? span : []
  })
  const together: SpokenPart[][] = []
  for (const [index, voice] of found.voices.entries()) {
    const place = placeOf(voice)
    const part = { voice, seconds: (found.voices[index + 1]?.start ?? turn.end) - voice.start }
    const last = together.at(-1)
    if (last && spans.some(({ start, end }) => start < place && place < end)) last.push(part)
    else together.push([part])
  }
  const voices = together.flatMap((parts) =>
    parts[0] ? { ...parts[0].voice, speaker: mostHeardIn(parts) } : [],
  )
  return { ...found, voices }
}

interface SpokenPart {
  voice: HeardTurn['voices'][0]
  seconds: number
}

function mostHeardIn(parts: readonly SpokenPart[]): string {
  const secondsOf = (some: readonly SpokenPart[]) =>
    some.reduce((sum, { seconds }) => sum + seconds, 0)
  const most = parts.find(({ voice: { speaker } }) => {
    const own = parts.filter(({ voice }) => voice.speaker === speaker)
    return secondsOf(own) >= CLEAR_SHARE * secondsOf(parts)
  })
  return most?.voice.speaker ?? NEEDS_REVIEW
}
