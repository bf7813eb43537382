import { isStandInName } from '../../shared/speakers/isStandInName'
import type { TextFilter } from '../analysis/coding/exportAnnotations'
import { listPseudonyms } from '../store/pseudonyms'
import { loadTranscript, participantInFile } from '../store/transcriptDocuments'
import { interviewLabel } from './interviewLabel'

/**
 * For participants that themes and maps name, before the filter. The study can know them from the title of their
 * interview alone, whose names are on no list: with pseudonyms, one that the interview itself doesn't use gives way
 * to its number.
 */
export function participantToShow(
  projectId: string,
  filter: TextFilter,
): (name: string, transcriptId: string) => string {
  if (!filter.pseudonymises) return (name) => name
  const pseudonyms = new Set(listPseudonyms(projectId).map(({ pseudonym }) => pseudonym))
  const spoken = new Map<string, ReadonlySet<string>>()
  const speakersIn = (transcriptId: string) => {
    const speakers = spoken.get(transcriptId) ?? readSpeakers(projectId, transcriptId)
    spoken.set(transcriptId, speakers)
    return speakers
  }
  return (name, transcriptId) => {
    if (isStandInName(name) || pseudonyms.has(filter(name).trim())) return name
    if (!transcriptId) return 'Participant'
    const isUsed =
      participantInFile(projectId, transcriptId).trim() === name.trim() ||
      speakersIn(transcriptId).has(name.trim())
    return isUsed ? name : interviewLabel(projectId, transcriptId, true)
  }
}

function readSpeakers(projectId: string, transcriptId: string): ReadonlySet<string> {
  try {
    const { segments } = loadTranscript(projectId, transcriptId)
    return new Set(segments.map(({ speaker }) => speaker.trim()))
  } catch {
    return new Set()
  }
}
