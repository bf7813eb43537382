import { isHeld } from '../store/projectDetail'

export function refuseWhileTranscribing(projectId: string, transcriptId: string): void {
  if (isHeld(projectId, transcriptId)) {
    throw new Error('This interview is still being transcribed.')
  }
}
