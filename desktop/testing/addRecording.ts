import { insertAudioFile } from '../main/store/recordings'

/** Stores that there is a recording, without its file. */
export const addRecording = (projectId: string, id: string) =>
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
  })
