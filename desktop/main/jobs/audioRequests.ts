import { rmSync } from 'node:fs'
import type { audio } from '../../bridge/catalogue/audio'
import { type Handlers, OK } from '../app/handlers'
import { projectFile } from '../store/dataFolder'
import { assertProject } from '../store/projects'
import { deleteAudioFile, getAudioFile } from '../store/recordings'
import { AUDIO_EXTENSIONS, importRecording } from './importRecording'
import { waveformCachePath, waveformFor } from './waveform'

export const audioRequests: Handlers<typeof audio> = {
  async import({ desktop }, projectId) {
    assertProject(projectId)
    const picked = await desktop.chooseFile({
      title: 'Import interview audio',
      filters: [
        { name: 'Audio', extensions: AUDIO_EXTENSIONS },
        { name: 'All files', extensions: ['*'] },
      ],
    })
    return picked ? importRecording(projectId, picked) : null
  },
  remove(_request, recordingId) {
    removeRecording(recordingId)
    return OK
  },
  async waveform(_request, projectId, recordingId) {
    const recording = getAudioFile(recordingId)
    return recording?.project_id === projectId ? waveformFor(recording) : null
  },
}

/** In one go, so that no conversion can end between the files and the row. */
function removeRecording(recordingId: string): void {
  const recording = getAudioFile(recordingId)
  if (!recording) throw new Error('Audio file not found.')
  const { project_id, stored_path, processed_path } = recording
  for (const file of [stored_path, processed_path, waveformCachePath(recordingId)]) {
    const path = file && projectFile(project_id, file)
    if (path) rmSync(path, { force: true })
  }
  deleteAudioFile(recordingId)
}
