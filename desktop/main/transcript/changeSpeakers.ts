import { ANNOTATIONS_FILE } from '../../shared/study/analysisFileNames'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { writeAnnotations } from '../analysis/coding/annotations'
import { change } from '../store/change'
import type { StepOptions } from '../store/recordStep'
import { saveTranscript, syncTranscriptMirrors } from '../store/transcriptDocuments'
import { type ChangingStudy, writeRecords } from '../store/writeRecords'
import { extractsAfter } from './extractsAfter'
import { journalAfter } from './journalAfter'
import { ownInterview } from './ownInterview'
import { wayFromStored } from './wayFromStored'

/** Stores an interview with other speakers under a step of this label; its extracts follow. */
export function changeSpeakers(
  projectId: string,
  transcriptId: string,
  label: string,
  document: TranscriptDocument,
  options?: StepOptions,
): void {
  const { json_path } = ownInterview(projectId, transcriptId)
  const readWay = wayFromStored(projectId, transcriptId, document)
  const extracts = extractsAfter(projectId, transcriptId, readWay)
  const journal = journalAfter(projectId, transcriptId, readWay)
  const files = [
    json_path,
    ...(extracts ? [ANNOTATIONS_FILE] : []),
    ...(journal ? [journal.file] : []),
  ]
  const save = (study: ChangingStudy) => {
    saveTranscript(projectId, transcriptId, document)
    if (extracts) writeAnnotations(study, extracts)
    if (journal) writeRecords(study, journal.file, journal.workspace)
  }
  change(projectId, label, files, save, options)
  syncTranscriptMirrors(transcriptId, document)
}
