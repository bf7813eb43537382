import { randomUUID } from 'node:crypto'
import type { HistoryMeta } from '../../shared/study/projectHistory'
import { readKey, same } from './historyKeys'
import {
  dropEntry,
  type HistoryIndex,
  type HistoryKeySnapshot,
  INDEX_FILE,
  indexText,
  type NewEntry,
  readEntry,
  readHeading,
  readIndex,
  readSummary,
  writeEntry,
  writeNewEntry,
} from './historySteps'
import { readProjectFile, writeProjectFile } from './projectFiles'

const MAX_ENTRIES = 80

export interface StepOptions {
  /**
   * For typing and the like: milliseconds in which more of the same, also by its `meta`, joins the step, counted from
   * its first change. With 0, it does so only once there are too many steps.
   */
  joinsWithin?: number
  /** Joins the newest step, whatever that is called, when it has just changed this file. */
  follows?: { file: string; within: number } | undefined
  /** Single members of JSON object files. */
  keys?: Pick<HistoryKeySnapshot, 'rel' | 'key' | 'merge'>[]
  /** For the step's owner to read back. */
  meta?: HistoryMeta
}

/**
 * Keeps the files as they stand, for `change` to write. Answers whether that took a step of its own: what joins the
 * newest one keeps several files only until `finishStep`, in a step that is in no list.
 */
export function recordStep(
  projectId: string,
  label: string,
  files: readonly string[],
  { joinsWithin, follows, keys = [], meta }: StepOptions,
): boolean {
  const distinct = [...new Set(files)]
  const newest = recentStep(projectId, joinsWithin ?? 0)?.summary
  const isMore = newest?.label === label && same(newest.files, distinct) && same(newest.meta, meta)
  const joins = (follows && joinCause(projectId, distinct, follows)) || isMore
  const touched = new Set([...distinct, ...keys.map(({ rel }) => rel)])
  if (joins && touched.size < 2) return false
  const entry: NewEntry = {
    id: randomUUID(),
    at: new Date().toISOString(),
    label,
    ...(joinsWithin !== undefined && distinct.length === 1 && { typing: true }),
    files: distinct.map((rel) => ({ rel })),
    ...(keys.length > 0 && {
      keys: keys.map((key) => ({
        ...key,
        before: readKey(readProjectFile(projectId, key.rel), key.key),
      })),
    }),
    ...(meta && { meta }),
  }
  const unfinished = touched.size > 1 ? entry.id : undefined
  if (joins) writeStep(projectId, entry, { ...readIndex(projectId), unfinished })
  else addStep(projectId, entry, unfinished)
  return !joins
}

function addStep(projectId: string, entry: NewEntry, unfinished: string | undefined): void {
  const index = readIndex(projectId)
  const live = [...index.live, entry.id]
  const dropped = live.length > MAX_ENTRIES ? oneTooMany(projectId, live) : []
  const kept = live.filter((stepId) => !dropped.includes(stepId))
  writeStep(projectId, entry, { live: kept, undone: [], unfinished })
  for (const stepId of [...dropped, ...index.undone]) dropEntry(projectId, stepId)
}

/** The step with its files as they stand, then the list. On a full disk, neither. */
function writeStep(projectId: string, entry: NewEntry, index: HistoryIndex): void {
  writeNewEntry(projectId, entry)
  try {
    writeProjectFile(projectId, INDEX_FILE, indexText(index))
  } catch (error) {
    dropEntry(projectId, entry.id)
    throw error
  }
}

/**
 * Of two neighbouring steps of typing in the older half, the later one, as the earlier holds what was there before
 * both. Only where there are none does undo reach back less far. In the newer half, undo would take back far more
 * than what was written last.
 */
function oneTooMany(projectId: string, stepIds: readonly string[]): string[] {
  const metaOf = (stepId?: string) => readSummary(projectId, stepId)?.meta
  const older = stepIds.slice(0, MAX_ENTRIES / 2)
  let earlier: string | undefined
  for (const [place, stepId] of older.entries()) {
    const step = readHeading(projectId, stepId)
    const typed = step?.typedIn && `${step.label} ${step.typedIn}`
    const isMore = typed && typed === earlier && same(metaOf(older[place - 1]), metaOf(stepId))
    if (isMore) return [stepId]
    earlier = typed
  }
  return stepIds.slice(0, 1)
}

/** For `change`, when all its files are written, or as they were. */
export function finishStep(projectId: string): void {
  const { unfinished, live, undone } = readIndex(projectId)
  if (!unfinished) return
  writeProjectFile(projectId, INDEX_FILE, indexText({ live, undone }))
  if (![...live, ...undone].includes(unfinished)) dropEntry(projectId, unfinished)
}

/** The newest step, while nothing is undone and it is younger than the window. */
function recentStep(projectId: string, windowMs: number) {
  if (windowMs === 0) return null
  const { live, undone, unfinished } = readIndex(projectId)
  // What joined a step that the next start takes back would go with it.
  const stepId = undone.length > 0 || unfinished ? undefined : live.at(-1)
  const summary = readSummary(projectId, stepId)
  if (!stepId || !summary) return null
  const age = Date.now() - Date.parse(summary.at)
  // Below 0 once a clock was set back: then everything would join one step until it has caught up.
  return age >= 0 && age < windowMs ? { stepId, summary } : null
}

/** Lets one undo take back a change together with the one that caused it. */
function joinCause(
  projectId: string,
  files: readonly string[],
  { file, within }: NonNullable<StepOptions['follows']>,
): boolean {
  const newest = recentStep(projectId, within)
  if (!newest?.summary.files.includes(file)) return false
  const added = files.filter((rel) => !newest.summary.files.includes(rel))
  if (added.length === 0) return true
  const entry = readEntry(projectId, newest.stepId)
  if (!entry) return false
  const { typing: _, ...step } = entry
  const snapshots = added.map((rel) => ({ rel, before: readProjectFile(projectId, rel) }))
  writeEntry(projectId, { ...step, files: [...entry.files, ...snapshots] })
  return true
}
