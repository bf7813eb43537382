import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { succeeds } from '../store/logFailure'
import { getProjectMeta } from '../store/projects'
import { loadTranscript, saveTranscript } from '../store/transcriptDocuments'

/**
 * Adds to a fresh interview what its worker wasn't told: everybody on the computer can read a worker's arguments, and
 * both may hold a name. Fails for what is no interview; one that can't be written stays as it is.
 */
export function nameStudyIn(projectId: string, transcriptId: string): TranscriptDocument {
  const document = loadTranscript(projectId, transcriptId)
  const { title, participant_pseudonym } = getProjectMeta(projectId)
  const named = {
    ...document,
    project_title: title,
    participant_pseudonym: document.participant_pseudonym || participant_pseudonym || 'Participant',
  }
  succeeds('A new interview lacks the title of its study', () =>
    saveTranscript(projectId, transcriptId, named),
  )
  return named
}
