import { appendFileSync } from 'node:fs'
import { auditTrailPath, ensureAnalysis } from './analysisFolder'
import { readIfThere, versionOf } from './jsonFiles'
import { logFailure } from './logFailure'
import { openChange } from './openChange'
import { writeSafely } from './writeSafely'

const HEADING = '# Audit trail\n\nKey analysis actions, most recent last.\n\n'

/** Adds one line to the researcher's record of key analysis actions, once the action is stored. */
export function auditLog(projectId: string, entry: string): void {
  const line = `- ${new Date().toISOString()}: ${entry}\n`
  const change = openChange()
  if (change) change.auditLines.push(line)
  else addToTrail(projectId, [line])
}

/**
 * A line that can't be added is no reason to report an action as failed: it would be done twice. It is
 * one only when the trail is put back with everything else.
 */
export function addToTrail(projectId: string, lines: readonly string[], isNeeded = false): void {
  try {
    if (lines.length > 0) append(projectId, lines.join(''), isNeeded)
  } catch (error) {
    if (isNeeded) throw error
    logFailure('Could not add to the audit trail', error)
  }
}

function append(projectId: string, lines: string, isNeeded: boolean): void {
  ensureAnalysis(projectId)
  const path = auditTrailPath(projectId)
  // Written where it lies, a trail that is put back would keep the line.
  if (versionOf(path) && !isNeeded) appendFileSync(path, lines)
  else writeSafely(path, (readIfThere(path) ?? HEADING) + lines)
}
