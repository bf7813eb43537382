import { setImmediate } from 'node:timers/promises'
import type { TranscriptMeta } from '../../shared/study/projectRecords'
import { AUDIT_TRAIL_FILE } from './analysisFolder'
import { readEntry, readIndex, readSummary, writeEntry } from './historySteps'
import { getTranscriptMeta, listTranscripts } from './interviews'
import { parseOrNull } from './jsonFiles'
import { readProjectFile, writeProjectFile } from './projectFiles'
import { FILES_WITH_TITLES, type TitledRecord } from './refreshTitles'

/**
 * An interview's first title is often a real name, so the audit trail and the undo steps get the new one too.
 * Others are answered between two steps.
 */
export async function replaceEarlierTitle(
  { id, project_id, title }: TranscriptMeta,
  earlier: string,
): Promise<void> {
  replaceInTrail(project_id, earlier, title ?? '')
  const { live, undone } = readIndex(project_id)
  for (const stepId of [...live, ...undone].reverse()) {
    // Renamed again or deleted meanwhile: the rest is left to that.
    if (getTranscriptMeta(id)?.title !== title) return
    if (replaceInStep(project_id, stepId, id, title ?? '')) await setImmediate()
  }
}

/** Answers whether the step had to be read. */
function replaceInStep(projectId: string, stepId: string, id: string, title: string): boolean {
  const isTitled = (file: string) => FILES_WITH_TITLES.some((titled) => titled === file)
  if (!readSummary(projectId, stepId)?.files.some(isTitled)) return false
  const entry = readEntry(projectId, stepId)
  if (!entry) return true
  const retitled = (text: string | null) => withTitle(text, id, title)
  const files = entry.files.map((file) =>
    isTitled(file.rel)
      ? {
          ...file,
          before: retitled(file.before),
          ...(file.after !== undefined && { after: retitled(file.after) }),
        }
      : file,
  )
  const isChanged = files.some(
    ({ before, after }, index) =>
      before !== entry.files[index]?.before || after !== entry.files[index]?.after,
  )
  if (isChanged) writeEntry(projectId, { ...entry, files })
  return true
}

/** The text itself where nothing changes, or where it can't be read. */
function withTitle(text: string | null, id: string, title: string): string | null {
  const records = text?.includes(id) ? parseOrNull(text) : null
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
