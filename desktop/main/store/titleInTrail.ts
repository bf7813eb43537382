import { AUDIT_TRAIL_FILE } from '../../shared/study/analysisFileNames'
import { earlierTitles } from './earlierTitles'
import { logFailure } from './logFailure'
import { readProjectFile, writeProjectFile } from './projectFiles'
import { newTitles } from './refreshTitles'

/** An interview's first title is often a real name, so the audit trail gets the new one too. */
export function refreshTrail(projectId: string): void {
  try {
    // Asked after each undo, and the trail of a long study is large.
    if (earlierTitles(projectId).length === 0) return
    const trail = readProjectFile(projectId, AUDIT_TRAIL_FILE)
    const left = trail && trailAsNow(projectId, trail)
    if (left !== trail) writeProjectFile(projectId, AUDIT_TRAIL_FILE, left)
  } catch (error) {
    logFailure('An earlier title still stands in the audit trail', error)
  }
}

/** Only where a line names an interview: elsewhere the same words may mean something else. */
export function trailAsNow(projectId: string, trail: string): string {
  const titles = newTitles(projectId).filter(({ isShared }) => !isShared)
  const now = new Map(titles.map(({ earlier, title }) => [earlier, title]))
  return trail.replace(
    /(?<=^- \S+: extract added \(L\d+, ).+(?=\)$)/gm,
    (named) => now.get(named) ?? named,
  )
}
