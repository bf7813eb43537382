import { appendFileSync, existsSync } from 'node:fs'
import { auditTrailPath, ensureAnalysis } from './analysisFolder'
import { writeSafely } from './writeSafely'

const HEADING = '# Audit trail\n\nKey analysis actions, most recent last.\n\n'

let strict = false

/**
 * Adds one line to the researcher's record of key analysis actions, once the action is stored.
 * A line that can't be added is no reason to report the action as failed: it would be done twice.
 */
export function auditLog(projectId: string, entry: string): void {
  try {
    addLine(projectId, `- ${new Date().toISOString()}: ${entry}\n`)
  } catch (error) {
    if (strict) throw error
    console.error('[kelpwick] Could not add to the audit trail:', error)
  }
}

function addLine(projectId: string, line: string): void {
  ensureAnalysis(projectId)
  const path = auditTrailPath(projectId)
  if (existsSync(path)) appendFileSync(path, line)
  else writeSafely(path, HEADING + line)
}

/** For changes that are put back as a whole: there a missing line counts as a failure. */
export function auditStrictly<Result>(change: () => Result): Result {
  const before = strict
  strict = true
  try {
    return change()
  } finally {
    strict = before
  }
}
