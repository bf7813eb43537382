import type { TranscriptDocument } from '../transcript/transcriptDocument'
import { type NamedPerson, namedPeople } from './namedPeople'
import { anonymiseText, type ListedName, unmatchedEntries } from './pseudonymise'

/** What applying the list of names would change in one interview. */
export interface PseudonymPreview {
  transcript_id: string
  /** Who speaks, and the interview's participant: their names stand beside all that was said. */
  people: NamedPerson[]
  /** Only the turns whose text would change. */
  segments: {
    segment_id: string
    line_number: number
    speaker: string
    original: string
    anonymised: string
  }[]
  /** Names of the list that occur nowhere in the interview. */
  unmatched_entries: string[]
  total_segments: number
}

/** `askers` are the names of whoever may have asked the questions. */
export function buildPreview(
  transcriptId: string,
  document: TranscriptDocument,
  entries: readonly ListedName[],
  askers: readonly string[],
): PseudonymPreview {
  const segments = document.segments.map(({ id, line_number, speaker, text }) => ({
    segment_id: id,
    line_number,
    speaker,
    original: text,
    anonymised: anonymiseText(text, entries),
  }))
  return {
    transcript_id: transcriptId,
    people: namedPeople(document, entries, askers),
    segments: segments.filter(({ original, anonymised }) => original !== anonymised),
    unmatched_entries: unmatchedEntries(document, entries),
    total_segments: segments.length,
  }
}
