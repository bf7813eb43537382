import type { Annotation } from '../../shared/coding/annotations'
import { isWholeTurnSpan, resolveStatementSpan } from '../../shared/coding/statementSpan'
import { byId } from '../../shared/plain/byId'
import { NEEDS_REVIEW } from '../../shared/speakers/readableSpeaker'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import { type ExtractsByTurn, type HeardTurn, type HeardTurns, placesIn } from './takeOverVoices'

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
  const voices = [...found.voices.slice(0, 1)]
  for (const voice of found.voices.slice(1)) {
    const place = placeOf(voice)
    const last = voices.at(-1)
    if (last && spans.some(({ start, end }) => start < place && place < end)) {
      const isClear = [last.speaker, voice.speaker].includes(found.speaker)
      voices[voices.length - 1] = { ...last, speaker: isClear ? found.speaker : NEEDS_REVIEW }
    } else voices.push(voice)
  }
  return { ...found, voices }
}
