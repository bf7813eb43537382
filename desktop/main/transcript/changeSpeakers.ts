import { ANNOTATIONS_FILE } from '../../shared/study/analysisFileNames'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { writeAnnotations } from '../analysis/coding/annotations'
import { change } from '../store/change'
import type { StepOptions } from '../store/recordStep'
import { saveTranscript, syncTranscriptMirrors } from '../store/transcriptDocuments'
import type { ChangingStudy } from '../store/writeRecords'
import { extractsAfter } from './extractsAfter'
import { ownInterview } from './ownInterview'

/** Stores an interview with other speakers under a step of this label; its extracts follow. */
export function changeSpeakers(
  projectId: string,
  transcriptId: string,
  label: string,
  document: TranscriptDocument,
  options?: StepOptions,
): void {
  const { json_path } = ownInterview(projectId, transcriptId)
  const extracts = extractsAfter(projectId, transcriptId, document)
  const files = extracts ? [json_path, ANNOTATIONS_FILE] : [json_path]
  const save = (study: ChangingStudy) => {
    saveTranscript(projectId, transcriptId, document)
    if (extracts) writeAnnotations(study, extracts)
  }
  change(projectId, label, files, save, options)
  syncTranscriptMirrors(transcriptId, document)
}
