/*
 * Brings the interview title stored in each extract up to date, by rewriting the whole list of
 * annotations.
 */
import type { Annotation } from '../../shared/annotations'
import { annotationsPath } from '../store/analysisFolder'
import { readJson, writeJson } from '../store/jsonFiles'

/** Extracts carry the title of their interview. */
export function renameTranscriptReferences(
  projectId: string,
  transcriptId: string,
  title: string,
): void {
  const path = annotationsPath(projectId)
  const annotations = readJson<Annotation[]>(path, [])
  const isOld = (annotation: Annotation) =>
    annotation.transcript_id === transcriptId && annotation.transcript_title !== title
  // Without an outdated title the file is not written at all, so repeating the same rename changes
  // nothing.
  if (!annotations.some(isOld)) return
  writeJson(
    path,
    annotations.map((annotation) =>
      isOld(annotation) ? { ...annotation, transcript_title: title } : annotation,
    ),
  )
}
