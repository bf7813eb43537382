import { insertAudioFile } from '../main/store/recordings'
import type { AudioFileRow } from '../shared/study/projectRecords'

/** Stores that there is a recording, without its file. */
export const addRecording = (
  projectId: string,
  id: string,
  fields: Partial<AudioFileRow> = {},
): AudioFileRow =>
  insertAudioFile({
    id,
    project_id: projectId,
    original_filename: `${id}.wav`,
    stored_path: `audio/${id}.wav`,
    size_bytes: 1,
    duration_seconds: null,
    format: 'wav',
    sample_rate: null,
    processed_path: null,
    ...fields,
  })
