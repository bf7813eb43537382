import type { Annotation } from '../../../shared/coding/annotations'
import { listAnnotations, writeAnnotations } from './annotations'

/** Extracts carry the title of their interview. */
export function renameTranscriptReferences(
  projectId: string,
  transcriptId: string,
  title: string,
): void {
  const annotations = listAnnotations(projectId)
  const isOld = (annotation: Annotation) =>
    annotation.transcript_id === transcriptId && annotation.transcript_title !== title
  if (!annotations.some(isOld)) return
  writeAnnotations(
    projectId,
    annotations.map((annotation) =>
      isOld(annotation) ? { ...annotation, transcript_title: title } : annotation,
    ),
  )
}
