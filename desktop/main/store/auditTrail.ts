import { appendFileSync, existsSync } from 'node:fs'
import { join } from 'node:path'
import { analysisDir, ensureAnalysis } from './analysisFolder'
import { writeSafely } from './writeSafely'

const HEADING = '# Audit trail\n\nKey analysis actions, most recent last.\n\n'

/** Adds one line to the researcher's record of key analysis actions. */
export function auditLog(projectId: string, entry: string): void {
  ensureAnalysis(projectId)
  const path = join(analysisDir(projectId), 'audit-trail.md')
  const line = `- ${new Date().toISOString()}: ${entry}\n`
  if (existsSync(path)) appendFileSync(path, line)
  else writeSafely(path, HEADING + line)
}
