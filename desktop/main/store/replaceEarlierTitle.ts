import type { TranscriptMeta } from '../../shared/study/projectRecords'
import { AUDIT_TRAIL_FILE } from './analysisFolder'
import { getTranscriptMeta, listTranscripts } from './interviews'
import { parseOrNull } from './jsonFiles'
import { readProjectFile, writeProjectFile } from './projectFiles'
import { FILES_WITH_TITLES, type TitledRecord } from './refreshTitles'
import { rewriteSteps } from './rewriteSteps'

/** An interview's first title is often a real name, so the audit trail and the undo steps get the new one too. */
export async function replaceEarlierTitle(
  { id, project_id, title }: TranscriptMeta,
  earlier: string,
): Promise<void> {
  replaceInTrail(project_id, earlier, title ?? '')
  await rewriteSteps(project_id, {
    concerns: (file) => FILES_WITH_TITLES.some((titled) => titled === file),
    rewrite: (text) => withTitle(text, id, title ?? ''),
    // Renamed again or deleted meanwhile: the rest is left to that.
    goesOn: () => getTranscriptMeta(id)?.title === title,
  })
}

/** The text itself where nothing changes, or where it can't be read. */
function withTitle(text: string, id: string, title: string): string {
  const records = text.includes(id) ? parseOrNull(text) : null
  if (!Array.isArray(records)) return text
  const isOld = (record: Partial<TitledRecord> | null) =>
    record?.transcript_id === id && record.transcript_title !== title
  if (!records.some(isOld)) return text
  const changed = records.map((record) =>
    isOld(record) ? { ...record, transcript_title: title } : record,
  )
  return JSON.stringify(changed, null, 2)
}

/** Only where a line names an interview: elsewhere the same words may mean something else. */
function replaceInTrail(projectId: string, earlier: string, title: string): void {
  const isShared = listTranscripts(projectId).some((other) => other.title === earlier)
  const trail = isShared ? null : readProjectFile(projectId, AUDIT_TRAIL_FILE)
  const left = trail?.replace(/(?<=^- \S+: extract added \(L\d+, ).+(?=\)$)/gm, (named) =>
    named === earlier ? title : named,
  )
  if (left && left !== trail) writeProjectFile(projectId, AUDIT_TRAIL_FILE, left)
}
