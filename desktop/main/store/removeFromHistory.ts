import { readdirSync, rmSync } from 'node:fs'
import { join } from 'node:path'
import { setImmediate } from 'node:timers/promises'
import { ANNOTATIONS_FILE, DIARY_FILE, IPA_FILE } from '../../shared/study/analysisFileNames'
import { stepCleaner } from './cleanStep'
import { projectDir } from './dataFolder'
import {
  DELETED_FILE,
  HISTORY_FOLDER,
  INDEX_FILE,
  indexText,
  readEntry,
  readIndex,
  readSummary,
  stepFile,
} from './historySteps'
import { unlessMissing } from './jsonFiles'
import { writeProjectFile } from './projectFiles'
import { type DeletedInterview, withEntries, withExtracts, withThemes } from './withoutInterview'

/** The interview with the extracts, themes and diary entries that only undo steps still have. Others are answered between two steps. */
export async function withEarlierRecords(
  projectId: string,
  interview: DeletedInterview,
): Promise<DeletedInterview> {
  const { live, undone } = readIndex(projectId)
  let whole = interview
  for (const stepId of [...live, ...undone]) {
    const { files = [] } = readSummary(projectId, stepId) ?? {}
    if ([ANNOTATIONS_FILE, DIARY_FILE, IPA_FILE].some((file) => files.includes(file))) {
      for (const { rel, before, after } of readEntry(projectId, stepId)?.files ?? []) {
        if (rel === ANNOTATIONS_FILE) whole = withExtracts(withExtracts(whole, before), after)
        if (rel === DIARY_FILE) whole = withEntries(withEntries(whole, before), after)
        if (rel === IPA_FILE) whole = withThemes(withThemes(whole, before), after)
      }
    }
    await setImmediate()
  }
  return whole
}

/** Takes all that was the interview's out of every step. Others are answered between two steps. */
export async function removeFromHistory(
  projectId: string,
  interview: DeletedInterview,
): Promise<void> {
  const { live, undone } = readIndex(projectId)
  removeStrays(projectId, [...live, ...undone])
  const clean = stepCleaner(projectId, interview)
  for (const stepIds of [live.toReversed(), undone]) {
    for (const [index, stepId] of stepIds.entries()) {
      const left = clean(stepId, stepIds === undone)
      if (left === 'nothing') dropSteps(projectId, [stepId])
      if (left === 'damaged') {
        // Each step holds whole files: across a gap, a single undo would take back weeks.
        dropSteps(projectId, stepIds.slice(index))
        break
      }
      await setImmediate()
    }
  }
}

/** Files that a killed process left behind, which no step will ever remove. */
function removeStrays(projectId: string, stepIds: readonly string[]): void {
  const known = new Set([INDEX_FILE, DELETED_FILE, ...stepIds.map(stepFile)])
  const folder = join(projectDir(projectId), HISTORY_FOLDER)
  for (const name of unlessMissing(() => readdirSync(folder)) ?? []) {
    if (!known.has(`${HISTORY_FOLDER}/${name}`)) rmSync(join(folder, name), { force: true })
  }
}

/** The index first: an undo passes over a step that is missing, and would go on across the gap. */
function dropSteps(projectId: string, stepIds: readonly string[]): void {
  // Others may have added steps meanwhile.
  const { live, undone } = readIndex(projectId)
  const left = (ids: string[]) => ids.filter((id) => !stepIds.includes(id))
  const text = indexText({ live: left(live), undone: left(undone) })
  writeProjectFile(projectId, INDEX_FILE, text)
  for (const stepId of stepIds) writeProjectFile(projectId, stepFile(stepId), null)
}
