/*
 * Reads, adds, patches, removes and counts the extracts of a project, which lie together in one
 * JSON file. Reads go through a cache of the last list read or written, and a write stores the
 * whole list and refreshes that cache. The cached list is handed out as it is, so each change
 * builds a new array from it instead of altering it.
 */
import {
  type Annotation,
  type AnnotationPatch,
  EMPTY_ANNOTATIONS,
  EMPTY_FLAGS,
  type NewAnnotation,
} from '../../../shared/coding/annotations'
import { isOffered } from '../../../shared/coding/isAnalysed'
import { ANNOTATIONS_FILE } from '../../../shared/study/analysisFileNames'
import { annotationsPath } from '../../store/analysisFolder'
import { auditLog } from '../../store/auditTrail'
import { completeRecords } from '../../store/completeRecords'
import { readJson, versionOf } from '../../store/jsonFiles'
import { layOver, newRecord, patchRecord } from '../../store/storedRecords'
import { type ChangingStudy, writeRecords } from '../../store/writeRecords'

type Annotations = readonly Readonly<Annotation>[]

/**
 * Holds one project at a time; reading another replaces it.
 */
let latest: { path: string; version: string | undefined; annotations: Annotations } | undefined

/** Parsed once for as long as their file stays the same, and shared, so that nobody may change them. */
export function listAnnotations(projectId: string): Annotations {
  const path = annotationsPath(projectId)
  const version = versionOf(path)
  // The path tells projects apart, and the version tells whether the file has changed since it was
  // parsed.
  if (latest?.path === path && latest.version === version) return latest.annotations
  const annotations = completeRecords(readJson<Annotation[]>(path, []), EMPTY_ANNOTATIONS)
  latest = { path, version, annotations }
  return annotations
}

export function writeAnnotations(projectId: ChangingStudy, annotations: Annotations): void {
  const path = annotationsPath(projectId)
  writeRecords(projectId, ANNOTATIONS_FILE, annotations)
  // The version is taken after the write, so that the next read finds a match. If writing throws,
  // the cache keeps the old list with its old version.
  latest = { path, version: versionOf(path), annotations }
}

export const findAnnotation = (projectId: string, annotationId: string): Annotation | undefined =>
  listAnnotations(projectId).find(({ id }) => id === annotationId)

/** The record of a new extract, to be added to the others. */
export function newAnnotation(input: NewAnnotation): Annotation {
  const quote = input.quote?.trim()
  if (!quote) throw new Error('The extract text is empty.')
  // The defaults follow the spread so that they win over missing fields, and the given flags are
  // laid over a full set so that no mark is absent.
  return newRecord({
    ...input,
    quote,
    code_ids: input.code_ids ?? [],
    flags: { ...EMPTY_FLAGS, ...input.flags },
  })
}

export function addAnnotation(projectId: ChangingStudy, input: NewAnnotation): Annotation {
  const annotation = newAnnotation(input)
  // Written before the audit line, so a failed write isn't logged as an added extract.
  writeAnnotations(projectId, [...listAnnotations(projectId), annotation])
  auditAdded(projectId, annotation)
  return annotation
}

export const auditAdded = (projectId: string, annotation: Annotation): void => {
  const { line_number, transcript_title, transcript_id } = annotation
  auditLog(projectId, `extract added (L${line_number}, ${transcript_title || transcript_id})`)
}

/** Marks that the patch leaves out stay as they are. Its other fields are the caller's to check. */
export function updateAnnotation(
  projectId: ChangingStudy,
  annotationId: string,
  patch: AnnotationPatch,
): Annotation {
  const annotations = listAnnotations(projectId)
  const index = annotations.findIndex(({ id }) => id === annotationId)
  const stored = annotations[index]
  // For an unknown id the index is -1 and nothing is found. Stopping here matters, since with(-1,
  // …) would replace the last record.
  if (!stored) throw new Error('Annotation not found.')
  // Merged on their own first, so a patch that sets needs_checking leaves a stored strong_quote as
  // it was.
  const flags = layOver(stored.flags, patch.flags ?? {})
  const changed = patchRecord(stored, { ...patch, flags })
  writeAnnotations(projectId, annotations.with(index, changed))
  return changed
}

/**
 * An unknown id raises no error: the same records are written again.
 */
export const removeAnnotation = (projectId: ChangingStudy, annotationId: string): void =>
  writeAnnotations(
    projectId,
    listAnnotations(projectId).filter(({ id }) => id !== annotationId),
  )

/** How many records each interview has, by its id, without passages whose last code was taken off. */
export function annotationCountsByTranscript(projectId: string): Record<string, number> {
  const counts: Record<string, number> = {}
  for (const extract of listAnnotations(projectId)) {
    const { transcript_id, quote } = extract
    // Applies only to records with a quote; one without is counted whatever isOffered would say.
    if (quote && !isOffered(extract)) continue
    counts[transcript_id] = (counts[transcript_id] ?? 0) + 1
  }
  return counts
}
