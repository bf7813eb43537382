import { randomUUID } from 'node:crypto'
import { basename } from 'node:path'
import type { ExportHistoryRow } from '../../shared/export/exportStyle'
import { getDb } from './database'
import { logFailure } from './logFailure'

interface FinishedExport {
  /** None for a document of the whole study. */
  transcriptId?: string | null
  /** What the history tells it by. */
  format: string
  /** Of a file or folder that stands in the study's folder of exports. */
  path: string
  anonymised: boolean
}

/** The file is there: when its line can't be added, the export hasn't failed, and needn't be done twice. */
export function recordExport(projectId: string, finished: FinishedExport): void {
  try {
    insertExport(projectId, finished)
  } catch (error) {
    logFailure('Could not add to the history of exports', error)
  }
}

function insertExport(
  projectId: string,
  { transcriptId, format, path, anonymised }: FinishedExport,
): void {
  // The interview may have been deleted while its file was being written.
  getDb()
    .prepare(
      `INSERT INTO exports (id, project_id, transcript_id, format, output_path, anonymised)
       VALUES (?, ?, (SELECT id FROM transcripts WHERE id = ?), ?, ?, ?)`,
    )
    .run(
      ...[randomUUID(), projectId, transcriptId ?? null, format],
      ...[`exports/${basename(path)}`, Number(anonymised)],
    )
}

/** Files are called after their interview, and the researcher may have deleted them to be rid of its title. */
export function forgetExportNames(transcriptId: string): void {
  getDb()
    .prepare(`UPDATE exports SET output_path = 'exports' WHERE transcript_id = ?`)
    .run(transcriptId)
}

export const exportHistory = (projectId: string): ExportHistoryRow[] =>
  getDb()
    .prepare(
      `SELECT format, MAX(created_at) AS last_at, COUNT(*) AS count
       FROM exports WHERE project_id = ? GROUP BY format`,
    )
    .all(projectId) as ExportHistoryRow[]
