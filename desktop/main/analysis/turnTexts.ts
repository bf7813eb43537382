import type { TranscriptSegment } from '../../shared/transcriptDocument'
import { versionOf } from '../store/jsonFiles'
import { loadTranscript, transcriptAbsolutePath } from '../store/transcriptDocuments'

/** Of one study, by interview: a save compares them all, and reading them again would take seconds. */
const kept = new Map<string, { version: string | undefined; text: string }>()
let keptFor = ''

/**
 * These fields of every turn, as the compact JSON text that goes into the fingerprint of a review.
 * An interview that can't be read counts as null.
 */
export function turnTexts(
  projectId: string,
  transcriptId: string,
  fields: readonly (keyof TranscriptSegment)[],
): string {
  if (keptFor !== projectId) kept.clear()
  keptFor = projectId
  try {
    const version = versionOf(transcriptAbsolutePath(projectId, transcriptId))
    const known = kept.get(transcriptId)
    if (version && known?.version === version) return known.text
    const { segments } = loadTranscript(projectId, transcriptId)
    const text = JSON.stringify(segments.map((turn) => fields.map((field) => turn[field])))
    kept.set(transcriptId, { version, text })
    return text
  } catch {
    return 'null'
  }
}
