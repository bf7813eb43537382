import { patchSegment } from '../../shared/transcript/patchSegment'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { isRecord } from '../store/jsonFiles'
import { loadTranscript } from '../store/transcriptDocuments'
import { changeSpeakers } from './changeSpeakers'
import { refuseWhileTranscribing } from './refuseWhileTranscribing'

/** Renames labels throughout an interview, all at once: two speakers can change places. */
export function renameSpeakers(
  projectId: string,
  transcriptId: string,
  mapping: unknown,
): TranscriptDocument {
  refuseWhileTranscribing(projectId, transcriptId)
  const names = new Map(Object.entries(isRecord(mapping) ? mapping : {}))
  const stored = loadTranscript(projectId, transcriptId)
  const segments = stored.segments.map((segment) => {
    const speaker = names.get(segment.speaker)
    const isNew = typeof speaker === 'string' && speaker !== segment.speaker
    return isNew ? patchSegment(segment, { speaker }) : segment
  })
  if (segments.every((segment, index) => segment === stored.segments[index])) return stored
  const document = { ...stored, segments }
  changeSpeakers(projectId, transcriptId, 'Rename speakers', document)
  return document
}
