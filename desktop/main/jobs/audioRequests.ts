import { existsSync } from 'node:fs'
import { rm } from 'node:fs/promises'
import type { audio } from '../../bridge/catalogue/audio'
import { type Handlers, OK } from '../requests/handlers'
import { projectFile } from '../store/dataFolder'
import { forgetRecordingName } from '../store/jobs'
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
  async remove(_request, recordingId) {
    await removeRecording(recordingId)
    return OK
  },
  async waveform(_request, projectId, recordingId) {
    const recording = getAudioFile(recordingId)
    return recording?.project_id === projectId ? waveformFor(recording) : null
  },
}

/** A conversion may end while a video of some gigabytes is being deleted, so the row goes once nothing is left. */
async function removeRecording(recordingId: string): Promise<void> {
  for (;;) {
    const recording = getAudioFile(recordingId)
    if (!recording) throw new Error('Audio file not found.')
    const { project_id, stored_path, processed_path } = recording
    const files = [stored_path, processed_path, waveformCachePath(recordingId)]
      .map((file) => projectFile(project_id, file ?? ''))
      .filter((path) => path && existsSync(path)) as string[]
    if (files.length === 0) {
      forgetRecordingName(recordingId)
      return deleteAudioFile(recordingId)
    }
    for (const path of files) await rm(path, { force: true })
  }
}
