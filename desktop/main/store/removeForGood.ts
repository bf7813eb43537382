import { rmSync } from 'node:fs'
import { dirname, parse } from 'node:path'
import {
  ANALYTIC_FILE,
  ANNOTATIONS_FILE,
  AUDIT_TRAIL_FILE,
  DIARY_FILE,
  IPA_FILE,
} from '../../shared/study/analysisFileNames'
import { analysisFileNames } from './analysisFiles'
import { projectFile } from './dataFolder'
import { earlierTitles } from './earlierTitles'
import { forgetExportNames } from './exports'
import { DELETED_FILE } from './historySteps'
import { namesOnlyIn } from './interviewNames'
import { deleteTranscript, getTranscriptMeta } from './interviews'
import { forgetInterview } from './jobs'
import { parseOrNull } from './jsonFiles'
import { replaceProjectFiles } from './keptFiles'
import { logFailure } from './logFailure'
import { readProjectFile, writeProjectFile } from './projectFiles'
import { removeFromHistory, withEarlierRecords } from './removeFromHistory'
import { unfinishedFiles } from './unfinishedFiles'
import {
  type DeletedInterview,
  doomed,
  withAccounts,
  withEntries,
  withExtracts,
  withNewRevision,
  withoutInterview,
  withThemes,
} from './withoutInterview'

const inProgress = new Set<{ projectId: string; ended: Promise<void> }>()

/**
 * Deletes an interview with every copy of its words. It is gone at once; to go through the undo steps can take
 * seconds, in which others are answered. Should the application end meanwhile, the next start goes on.
 */
export async function removeForGood(projectId: string, interview: DeletedInterview): Promise<void> {
  const earlier = earlierTitles(projectId).filter(({ id }) => id === interview.id)
  const names = namesOnlyIn(projectId, interview.id)
  const titles = [...interview.titles, ...earlier.map(({ title }) => title), ...names]
  const annotations = readProjectFile(projectId, ANNOTATIONS_FILE)
  const analytic = readProjectFile(projectId, ANALYTIC_FILE)
  const whole = withAccounts(withExtracts({ ...interview, titles }, annotations), analytic)
  setDeleted(projectId, interview.id, whole)
  try {
    removeRecords(projectId, whole)
  } catch (error) {
    // While the researcher still has it, the next start must not go on with this.
    if (getTranscriptMeta(interview.id)) setDeleted(projectId, interview.id, null)
    throw error
  }
  removeDocument(projectId, interview)
  const removal = { projectId, ended: cleanHistory(projectId, whole) }
  inProgress.add(removal)
  try {
    await removal.ended
  } finally {
    inProgress.delete(removal)
  }
  setDeleted(projectId, interview.id, null)
}

/** Takes the interview out of the analysis and the database, or out of neither. */
function removeRecords(projectId: string, interview: DeletedInterview): void {
  const changed = analysisFileNames.flatMap((file): [file: string, text: string | null][] => {
    const found = readProjectFile(projectId, file)
    const left = found && withoutInterview(file, found, interview)
    return left === found ? [] : [[file, left && withNewRevision(left)]]
  })
  replaceProjectFiles(projectId, changed, () => {
    forgetInterview(interview.id)
    forgetExportNames(interview.id)
    deleteTranscript(interview.id)
  })
}

async function cleanHistory(projectId: string, interview: DeletedInterview): Promise<void> {
  const known = withEntries(interview, readProjectFile(projectId, DIARY_FILE))
  const themes = readProjectFile(projectId, IPA_FILE)
  const whole = await withEarlierRecords(projectId, withThemes(known, themes))
  // Steps that are clean no longer tell which extracts and themes there were.
  setDeleted(projectId, interview.id, whole)
  const trail = readProjectFile(projectId, AUDIT_TRAIL_FILE)
  if (trail) {
    const left = withoutInterview(AUDIT_TRAIL_FILE, trail, whole)
    writeProjectFile(projectId, AUDIT_TRAIL_FILE, left)
  }
  await removeFromHistory(projectId, whole)
}

/**
 * Uses or copies whole undo steps, once none holds the words of a deleted interview. That is at once as a
 * rule, so that requests keep their order.
 */
export function withHistory<Result>(
  projectId: string | undefined,
  use: () => Result,
): Result | Promise<Awaited<Result>> {
  const removal = [...inProgress].find((one) => one.projectId === projectId)
  if (!removal) return use()
  const again = () => withHistory(projectId, use)
  return removal.ended.then(again, again) as Promise<Awaited<Result>>
}

/** Once, at start-up: deletions that the end of the last session cut short. */
export function finishDeletions(projectId: string): void {
  for (const interview of readDeleted(projectId)) {
    removeForGood(projectId, interview).catch((error) =>
      logFailure('A deleted interview still stands in undo steps', error),
    )
  }
}

/** An earlier version noted less of each. */
function readDeleted(projectId: string): DeletedInterview[] {
  const stored = parseOrNull(readProjectFile(projectId, DELETED_FILE)) ?? []
  return (stored as Partial<DeletedInterview>[]).map((noted) => ({
    ...doomed('', ''),
    ...noted,
  }))
}

/** Notes how far the deletion of an interview is; null when it has ended. */
function setDeleted(projectId: string, id: string, interview: DeletedInterview | null): void {
  const others = readDeleted(projectId).filter((other) => other.id !== id)
  const deleted = interview ? [...others, interview] : others
  writeProjectFile(projectId, DELETED_FILE, deleted.length > 0 ? JSON.stringify(deleted) : null)
}

function removeDocument(projectId: string, { json_path }: DeletedInterview): void {
  const path = projectFile(projectId, json_path)
  if (!path) return
  // Workers shorten a long name for what they have not finished.
  const beginning = [...parse(path).name].slice(0, 60).join('')
  const besides = unfinishedFiles(dirname(path), `${beginning}.`)
  for (const file of [`${path}.tmp`, `${path}.diarised.json`, ...besides, path]) {
    rmSync(file, { force: true })
  }
}
