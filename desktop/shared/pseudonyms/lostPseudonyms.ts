import type { TranscriptDocument, TranscriptSegment } from '../transcript/transcriptDocument'
import { type ListedName, namesIn, spelledLike, WORD } from './pseudonymise'

/**
 * What was pseudonymised before and isn't any more: the words of a text that the list leaves as they were spoken,
 * though its stored pseudonymised form lacks them. Backups never hold the list, and an entry can be removed.
 */
export function returningWords(
  text: string,
  pseudonymised: string | undefined,
  entries: readonly ListedName[],
): string[] {
  if (!pseudonymised || pseudonymised === text) return []
  const hidden: string[] = pseudonymised.match(WORD) ?? []
  return (unlistedPart(text, entries).match(WORD) ?? []).filter((word) => {
    const place = hidden.indexOf(word)
    if (place >= 0) hidden.splice(place, 1)
    return place < 0
  })
}

/** Of "Ana Petrov", with only "Ana" on the list, the rest. */
export function unlistedPart(text: string, entries: readonly ListedName[]): string {
  const places = namesIn(text, entries)
  const ends = [0, ...places.map(({ end }) => end)]
  return ends.map((end, index) => text.slice(end, places[index]?.start)).join(' ')
}

export const speakerReturns = (turn: TranscriptSegment, entries: readonly ListedName[]): boolean =>
  returningWords(turn.speaker, turn.anonymised_speaker, entries).length > 0

const returningIn = (turn: TranscriptSegment, entries: readonly ListedName[]): string[] => [
  ...returningWords(turn.text, turn.anonymised_text, entries),
  ...returningWords(turn.speaker, turn.anonymised_speaker, entries),
]

/** Whether applying the list would bring back a name that the interview had a pseudonym for. */
export const losesPseudonyms = (
  { segments }: Pick<TranscriptDocument, 'segments'>,
  entries: readonly ListedName[],
): boolean => segments.some((turn) => returningIn(turn, entries).length > 0)

/** Whether one of these names isn't on the list any more. Others are, and stay, as in "frau klein". */
export const lacksNames = (
  { segments }: TranscriptDocument,
  entries: readonly ListedName[],
): boolean =>
  segments.some((turn) =>
    returningIn(turn, entries).some((word) => spelledLike(word, entries).length === 0),
  )
