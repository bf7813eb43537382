/*
 * Fills the large study with 400 notes and a long audit trail, then times an edit followed by
 * indexing, and the longest hold while the vault is exported. The notes and the trail are written
 * before any clock starts, and the export works on what the earlier steps left.
 */
import { appendFileSync, mkdtempSync } from 'node:fs'
import { join } from 'node:path'
import { exportVault } from '../../desktop/main/analysis/notes/exportVault'
import { createNote, writeNote } from '../../desktop/main/analysis/notes/notes'
import { notesIndex } from '../../desktop/main/analysis/notes/notesIndex'
import { auditTrailPath } from '../../desktop/main/store/analysisFolder'
import { userDataDir } from '../../desktop/main/store/dataFolder'
import { largeStudy } from './largeStudy'
import { longestHold, medianDuration, milliseconds, report } from './report'

const NOTE = '# Tide\n\nWaiting is #care, as in [[Grief]].\n'.repeat(40)
const AUDIT_LINE = '- 2026-10-04T09:26:00.000Z: Added code "Waiting" to Interview 12\n'

export default async function measureNotes(): Promise<void> {
  const { projectId } = largeStudy()
  const notes = Array.from({ length: 400 }, () => createNote(projectId, 'memos', 'Tide'))
  for (const path of notes) writeNote(projectId, path, NOTE)
  // The count is a fraction, which repeat cuts down to a whole number, so just under 6 MB is
  // added.
  appendFileSync(auditTrailPath(projectId), AUDIT_LINE.repeat(6e6 / AUDIT_LINE.length))
  // Indexing once beforehand keeps the first pass over all the notes out of the median.
  notesIndex(projectId)
  const index = await medianDuration((run) => {
    writeNote(projectId, notes[run] ?? '', `${NOTE}More.`)
    notesIndex(projectId)
  })
  report('Writing one of 400 notes, and their index after it', milliseconds(index), 'under 20 ms')

  const folder = mkdtempSync(join(userDataDir(), 'vault-'))
  const hold = await longestHold(() => exportVault(projectId, folder))
  report('Longest hold while a vault is written', milliseconds(hold), 'under 100 ms')
}
