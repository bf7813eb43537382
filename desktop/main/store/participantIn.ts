import { sameName } from '../../shared/plain/sameName'
import { isStandInName } from '../../shared/speakers/isStandInName'
import { participantSpeaker } from '../../shared/speakers/participantSpeaker'
import { type SpokenWords, spokenWords } from '../../shared/speakers/spokenWords'
import type { ProjectMeta, TranscriptMeta } from '../../shared/study/projectRecords'
import { logFailure } from './logFailure'
import { listSpokenWords, replaceSpeakers } from './speakers'
import { loadTranscript, participantInFile } from './transcriptDocuments'

/** Who answers in an interview: whom it names, or else the voice that can only be theirs; empty for nobody known. */
export function participantIn(
  study: Pick<ProjectMeta, 'participant_pseudonym'>,
  { project_id, id }: TranscriptMeta,
  askers: readonly string[],
): string {
  const named = participantInFile(project_id, id).trim()
  // What a study calls every new participant tells nobody apart.
  const isGiven = !isStandInName(named) && !sameName(named, study.participant_pseudonym)
  return isGiven ? named : participantSpeaker(voicesIn(project_id, id), askers)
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
