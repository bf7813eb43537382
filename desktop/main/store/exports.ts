import { randomUUID } from 'node:crypto'
import { basename } from 'node:path'
import type { ExportHistoryRow } from '../../shared/export/exportStyle'
import { getDb } from './database'

interface FinishedExport {
  /** None for a document of the whole study. */
  transcriptId?: string | null
  /** What the history tells it by. */
  format: string
  /** Of a file or folder that stands in the study's folder of exports. */
  path: string
  anonymised: boolean
}

export function recordExport(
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
