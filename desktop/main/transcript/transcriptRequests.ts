import type { transcript } from '../../bridge/catalogue/transcript'
import { isAvatarToken } from '../../shared/avatarTokens'
import { type Handlers, OK } from '../app/handlers'
import { notBuilt } from '../app/notBuilt'
import {
  setTranscriptApproved,
  setTranscriptAvatar,
  setTranscriptColor,
  setTranscriptDetails,
  setTranscriptDone,
} from '../store/interviews'

export const transcriptRequests: Handlers<typeof transcript> = {
  load: notBuilt,
  save: notBuilt,
  renameSpeakers: notBuilt,
  remove: notBuilt,
  rename: notBuilt,
  setColor(_request, transcriptId, color) {
    setTranscriptColor(transcriptId, color ?? null)
    return OK
  },
  setDetails(_request, transcriptId, details) {
    setTranscriptDetails(transcriptId, details ?? null)
    return OK
  },
  setAvatar(_request, transcriptId, avatarId) {
    if (avatarId !== null && !isAvatarToken(avatarId)) throw new Error('Unknown avatar.')
    setTranscriptAvatar(transcriptId, avatarId)
    return OK
  },
  setApproved(_request, transcriptId, approved) {
    setTranscriptApproved(transcriptId, approved === true)
    return OK
  },
  setDone(_request, transcriptId, done) {
    setTranscriptDone(transcriptId, done === true)
    return OK
  },
}
