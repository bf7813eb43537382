import type { TranscriptMeta } from '../../shared/study/projectRecords'
import { AUDIT_TRAIL_FILE } from './analysisFolder'
import { listTranscripts } from './interviews'
import { logFailure } from './logFailure'
import { readProjectFile, writeProjectFile } from './projectFiles'

/**
 * An interview's first title is often a real name, so the audit trail gets the new one too. Only where a line names an
 * interview: elsewhere the same words may mean something else.
 */
export function replaceInTrail(interview: TranscriptMeta, earlier: string): void {
  try {
    replace(interview, earlier)
  } catch (error) {
    logFailure('An earlier title still stands in the audit trail', error)
  }
}

function replace({ project_id, title }: TranscriptMeta, earlier: string): void {
  const isShared = listTranscripts(project_id).some((other) => other.title === earlier)
  const trail = isShared ? null : readProjectFile(project_id, AUDIT_TRAIL_FILE)
  const left = trail?.replace(/(?<=^- \S+: extract added \(L\d+, ).+(?=\)$)/gm, (named) =>
    named === earlier ? (title ?? '') : named,
  )
  if (left && left !== trail) writeProjectFile(project_id, AUDIT_TRAIL_FILE, left)
}
