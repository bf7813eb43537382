/*
 * Puts an interview straight into the stores for a test, first its record and then, if there is a
 * document, the words and the speakers drawn from them.
 */
import { insertTranscript } from '../main/store/interviews'
import { replaceSpeakers } from '../main/store/speakers'
import { saveTranscript } from '../main/store/transcriptDocuments'
import { spokenWords } from '../shared/speakers/spokenWords'
import type { TranscriptMeta } from '../shared/study/projectRecords'
import type { TranscriptDocument } from '../shared/transcript/transcriptDocument'

/** Stores an interview, with its words when they are given. */
export function addInterview(
  projectId: string,
  id: string,
  document?: TranscriptDocument,
  fields: Partial<Pick<TranscriptMeta, 'audio_file_id' | 'json_path' | 'title'>> = {},
): void {
  // The given fields come last and so replace these defaults.
  insertTranscript({
    id,
    project_id: projectId,
    audio_file_id: null,
    json_path: `transcripts/${id}.json`,
    title: id,
    language: null,
    model_size: null,
    ...fields,
  })
  // Without a document only the record exists: nothing is saved for its path here.
  if (!document) return
  saveTranscript(projectId, id, document)
  replaceSpeakers(id, spokenWords(document.segments))
}
