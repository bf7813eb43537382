import type { transcript } from '../../bridge/catalogue/transcript'
import { assertAvatar } from '../../shared/avatars/avatarTokens'
import { type Handlers, OK } from '../requests/handlers'
import {
  setTranscriptApproved,
  setTranscriptAvatar,
  setTranscriptColor,
  setTranscriptDetails,
  setTranscriptDone,
} from '../store/interviews'
import { loadTranscript } from '../store/transcriptDocuments'
import { withIdentification } from './identificationWatch'
import { refuseWhileTranscribing } from './refuseWhileTranscribing'
import { accountsOf, assertSourceCanBeDeleted, removeInterview } from './removeInterview'
import { renameInterview } from './renameInterview'
import { renameSpeakers } from './renameSpeakers'
import { saveEditedTranscript } from './saveEditedTranscript'

export const transcriptRequests: Handlers<typeof transcript> = {
  load(_request, projectId, transcriptId) {
    refuseWhileTranscribing(projectId, transcriptId)
    return withIdentification(transcriptId, loadTranscript(projectId, transcriptId))
  },
  save(_request, ...args) {
    const { hasMovedExtracts, notes } = saveEditedTranscript(...args)
    return { ...OK, ...(hasMovedExtracts && { movedExtracts: true }), ...(notes && { notes }) }
  },
  renameSpeakers: (_request, projectId, transcriptId, mapping) =>
    withIdentification(transcriptId, renameSpeakers(projectId, transcriptId, mapping)),
  checkRemoval(_request, projectId, transcriptId) {
    assertSourceCanBeDeleted(projectId, transcriptId)
    const accounts = accountsOf(projectId, transcriptId)
    return { ...OK, ...(accounts.length > 0 && { accounts }) }
  },
  async remove(_request, projectId, transcriptId) {
    await removeInterview(projectId, transcriptId)
    return OK
  },
  rename(_request, transcriptId, title) {
    renameInterview(transcriptId, title)
    return OK
  },
  setColor(_request, transcriptId, color) {
    setTranscriptColor(transcriptId, color ?? null)
    return OK
  },
  setDetails(_request, transcriptId, details) {
    setTranscriptDetails(transcriptId, details ?? null)
    return OK
  },
  setAvatar(_request, transcriptId, avatarId) {
    assertAvatar(avatarId)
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
