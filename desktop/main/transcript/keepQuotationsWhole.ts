import type { Annotation } from '../../shared/coding/annotations'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { type ExtractsByTurn, type HeardTurns, takeOverVoices } from './takeOverVoices'

/**
 * The voices of an interview without those that would cut a quotation: with its turn divided, only a part of its words
 * would stay with it, which may be the question.
 */
export function keepQuotationsWhole(
  document: TranscriptDocument,
  heard: HeardTurns,
  extracts: ExtractsByTurn,
  isQuoted: (extract: Annotation) => boolean,
): HeardTurns {
  const whole = document.segments.flatMap((turn) => {
    const found = heard.get(turn.id)
    const own = (extracts[turn.id] ?? []).filter(({ quote }) => turn.text.includes(quote))
    if (!found || found.voices.length < 2 || own.length === 0) return []
    const { segments } = takeOverVoices({ ...document, segments: [turn] }, heard)
    const isCut = ({ quote }: Annotation) =>
      !segments.some(({ text }) => text.includes(quote.trim()))
    return own.some((extract) => isCut(extract) && isQuoted(extract))
      ? { ...found, id: turn.id }
      : []
  })
  if (whole.length === 0) return heard
  return new Map([
    ...heard,
    ...whole.map(({ id, speaker }) => [id, { speaker, voices: [] }] as const),
  ])
}
