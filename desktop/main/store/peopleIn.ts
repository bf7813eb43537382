import { sameName } from '../../shared/plain/sameName'
import { anonymiseText, type ListedName } from '../../shared/pseudonyms/pseudonymise'
import { isStandInName } from '../../shared/speakers/isStandInName'
import { participantSpeaker } from '../../shared/speakers/participantSpeaker'
import { type SpokenWords, spokenWords } from '../../shared/speakers/spokenWords'
import { voiceRoles } from '../../shared/speakers/voiceRoles'
import type { NamedInterview, ProjectMeta, TranscriptMeta } from '../../shared/study/projectRecords'
import { logFailure } from './logFailure'
import { listSpokenWords, replaceSpeakers } from './speakers'
import { loadTranscript, participantInFile } from './transcriptDocuments'

/**
 * Who answers in an interview, and who asks, given the names of whoever may have and the list of pseudonyms. The
 * participant is whom it names, or else the voice that can only be theirs; empty for nobody known.
 */
export function peopleIn(
  study: Pick<ProjectMeta, 'participant_pseudonym'>,
  { project_id, id }: TranscriptMeta,
  names: readonly string[],
  listed: readonly ListedName[],
): Pick<NamedInterview, 'participant' | 'speaksAs' | 'askers'> {
  const voices = voicesIn(project_id, id)
  const named = participantInFile(project_id, id).trim()
  // What a study calls every new participant tells nobody apart.
  const isGiven = !isStandInName(named) && !sameName(named, study.participant_pseudonym)
  const recognised = participantSpeaker(voices, names)
  const participant = isGiven ? named : recognised
  const labels = voices.map(({ speaker }) => speaker)
  const voice =
    labels.find((label) => sameName(label, participant)) ||
    labels.find((label) => sameName(anonymiseText(label, listed), participant)) ||
    recognised
  // However little they say, and even if they are called "Q", the participant doesn't ask.
  const roles = voiceRoles(
    voices.map((one) => (one.speaker === voice ? { ...one, speaker: 'Participant' } : one)),
    names,
  )
  const askers = [...roles.keys()].filter((label) => roles.get(label) === 'interviewer')
  return { participant, askers, ...(voice !== participant && { speaksAs: voice }) }
}

function voicesIn(projectId: string, transcriptId: string): SpokenWords[] {
  const listed = listSpokenWords(transcriptId)
  const counted = listed.flatMap(({ speaker, words }) => (words === null ? [] : { speaker, words }))
  if (counted.length === listed.length) return counted
  try {
    const voices = spokenWords(loadTranscript(projectId, transcriptId).segments)
    replaceSpeakers(transcriptId, voices)
    return voices
  } catch (error) {
    logFailure('Could not count who speaks in an interview', error)
    return []
  }
}
