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
      return [id, turn && own.length > 0 ? joinVoices(turn, found, own, isQuoted) : found]
    }),
  )
}

function joinVoices(
  turn: TranscriptSegment,
  found: HeardTurn,
  extracts: readonly Annotation[],
  isQuoted: (extract: Annotation) => boolean,
): HeardTurn {
  const placeOf = placesIn(turn, turn.text)
  const placed = extracts.flatMap((extract) => {
    const span = resolveStatementSpan(extract, turn.text)
    return span && !isWholeTurnSpan(span, turn.text) ? { extract, ...span } : []
  })
  // Whether an extract is quoted takes a while to find out: the whole analysis is read for it.
  const isAmidQuotation = (place: number) =>
    placed.some(({ extract, start, end }) => start < place && place < end && isQuoted(extract))
  const together: SpokenPart[][] = []
  for (const [index, voice] of found.voices.entries()) {
    const part = { voice, seconds: (found.voices[index + 1]?.start ?? turn.end) - voice.start }
    const last = together.at(-1)
    if (last && isAmidQuotation(placeOf(voice))) last.push(part)
    else together.push([part])
  }
  const isWhole = together.length === 1
  const voices = together.flatMap((parts) =>
    parts[0] ? { ...parts[0].voice, speaker: isWhole ? found.speaker : mostHeardIn(parts) } : [],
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
