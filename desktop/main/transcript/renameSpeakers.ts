import { patchSegment } from '../../shared/transcript/patchSegment'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { writeAnnotations } from '../analysis/coding/annotations'
import { ANNOTATIONS_FILE } from '../store/analysisFolder'
import { change } from '../store/change'
import { isRecord } from '../store/jsonFiles'
import { loadTranscript, saveTranscript, syncTranscriptMirrors } from '../store/transcriptDocuments'
import { extractsAfter } from './extractsAfter'
import { ownInterview } from './ownInterview'
import { refuseWhileTranscribing } from './refuseWhileTranscribing'

/** Renames labels throughout an interview, all at once: two speakers can change places. */
export function renameSpeakers(
  projectId: string,
  transcriptId: string,
  mapping: unknown,
): TranscriptDocument {
  refuseWhileTranscribing(projectId, transcriptId)
  const { json_path } = ownInterview(projectId, transcriptId)
  const names = new Map(Object.entries(isRecord(mapping) ? mapping : {}))
  const stored = loadTranscript(projectId, transcriptId)
  const segments = stored.segments.map((segment) => {
    const speaker = names.get(segment.speaker)
    const isNew = typeof speaker === 'string' && speaker !== segment.speaker
    return isNew ? patchSegment(segment, { speaker }) : segment
  })
  if (segments.every((segment, index) => segment === stored.segments[index])) return stored
  const document = { ...stored, segments }
  const extracts = extractsAfter(projectId, transcriptId, document)
  const files = extracts ? [json_path, ANNOTATIONS_FILE] : [json_path]
  change(projectId, 'Rename speakers', files, (study) => {
    saveTranscript(projectId, transcriptId, document)
    if (extracts) writeAnnotations(study, extracts)
  })
  syncTranscriptMirrors(transcriptId, document)
  return document
}
