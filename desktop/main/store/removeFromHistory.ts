import { readdirSync, readFileSync, rmSync } from 'node:fs'
import { join } from 'node:path'
import { setImmediate } from 'node:timers/promises'
import type { TranscriptMeta } from '../../shared/study/projectRecords'
import { ANNOTATIONS_FILE } from './analysisFolder'
import { projectDir } from './dataFolder'
import {
  DELETED_FILE,
  entryPath,
  HISTORY_FOLDER,
  type HistoryFileSnapshot,
  INDEX_FILE,
  indexText,
  readEntry,
  readIndex,
  stepFile,
  writeEntry,
} from './historySteps'
import { isRecord, parseOrNull, unlessMissing } from './jsonFiles'
import { writeProjectFile } from './projectFiles'

export type DeletedInterview = Pick<TranscriptMeta, 'id' | 'json_path'>

/** Takes a deleted interview's words out of every step. Others are answered between two steps. */
export async function removeFromHistory(
  projectId: string,
  interview: DeletedInterview,
): Promise<void> {
  const { live, undone } = readIndex(projectId)
  removeStrays(projectId, [...live, ...undone])
  const emptied = new Set<string>()
  for (const stepId of [...live, ...undone]) {
    if (!strip(projectId, stepId, interview)) emptied.add(stepId)
    await setImmediate()
  }
  if (emptied.size === 0) return
  // Others may have added steps meanwhile.
  const index = readIndex(projectId)
  const left = (stepIds: string[]) => stepIds.filter((stepId) => !emptied.has(stepId))
  const text = indexText({ live: left(index.live), undone: left(index.undone) })
  writeProjectFile(projectId, INDEX_FILE, text)
}

/** Files that a killed process left behind, which no step will ever remove. */
function removeStrays(projectId: string, stepIds: readonly string[]): void {
  const known = new Set([INDEX_FILE, DELETED_FILE, ...stepIds.map(stepFile)])
  const folder = join(projectDir(projectId), HISTORY_FOLDER)
  for (const name of unlessMissing(() => readdirSync(folder)) ?? []) {
    if (!known.has(`${HISTORY_FOLDER}/${name}`)) rmSync(join(folder, name), { force: true })
  }
}

/** Whether anything is left in the step. */
function strip(projectId: string, stepId: string, interview: DeletedInterview): boolean {
  if (!mentions(projectId, stepId, interview)) return true
  const entry = readEntry(projectId, stepId)
  const files = (entry?.files ?? []).flatMap((file) => withoutInterview(file, interview))
  if (!entry || files.length + (entry.keys?.length ?? 0) === 0) {
    writeProjectFile(projectId, stepFile(stepId), null)
    return false
  }
  writeEntry(projectId, { ...entry, files })
  return true
}

/** Looks before anything is parsed: most steps are about other interviews. */
function mentions(projectId: string, stepId: string, { id, json_path }: DeletedInterview): boolean {
  const bytes = unlessMissing(() => readFileSync(entryPath(projectId, stepId)))
  return bytes !== null && (bytes.includes(json_path) || bytes.includes(id))
}

function withoutInterview(
  file: HistoryFileSnapshot,
  { id, json_path }: DeletedInterview,
): HistoryFileSnapshot[] {
  if (file.rel === json_path) return []
  if (file.rel !== ANNOTATIONS_FILE) return [file]
  const texts = [file.before, file.after ?? null].map((text) => text && withoutRecords(text, id))
  // A damaged text can't be searched, so it goes.
  if (texts.includes(undefined)) return []
  const [before = null, after = null] = texts
  return [{ ...file, before, ...(file.after !== undefined && { after }) }]
}

function withoutRecords(annotations: string, transcriptId: string): string | undefined {
  const records = parseOrNull(annotations)
  if (!Array.isArray(records)) return undefined
  const others = records.filter(
    (record) => !isRecord(record) || record.transcript_id !== transcriptId,
  )
  return JSON.stringify(others, null, 2)
}
