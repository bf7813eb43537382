import type { MediaResponse, MediaSource } from '../shell/DesktopShell'
import { getAudioFile, type RecordingCopy, recordingFile } from '../store/recordings'
import { audioFileResponse } from './audioFileResponse'

/** A recording plays from `kw-audio://<project>/<recording>`. */
export const AUDIO_SCHEME = 'kw-audio'

/**
 * The copy is chosen when a player loads the address and stays the same for all its ranges: a conversion
 * that ends meanwhile would give it the second half of another file.
 */
export const recordingMedia: MediaSource = {
  choose(address) {
    const { host, pathname } = new URL(address)
    const projectId = host.toLowerCase()
    const recordingId = pathname.slice(1)
    const copies: RecordingCopy[] = ['processed_path', 'stored_path']
    const copy = copies.find((each) => fileOf(projectId, recordingId, each))
    return copy ? [projectId, recordingId, copy].join('/') : null
  },

  async respond(source, range): Promise<MediaResponse> {
    try {
      const [projectId = '', recordingId = '', copy] = source.split('/')
      const file = fileOf(projectId, recordingId, copy as RecordingCopy)
      if (!file) return { status: 404, headers: {}, body: 'Not found' }
      return await audioFileResponse(file, range)
    } catch {
      return { status: 400, headers: {}, body: 'Bad request' }
    }
  },
}

function fileOf(projectId: string, recordingId: string, copy: RecordingCopy): string | undefined {
  const recording = getAudioFile(recordingId)
  return recording?.project_id === projectId ? recordingFile(recording, copy) : undefined
}
