import { randomUUID } from 'node:crypto'
import type {
  HistoryList,
  HistoryListItem,
  HistoryMeta,
  HistoryNextLabels,
  HistoryStep,
} from '../../shared/study/projectHistory'
import { readKey, restoredValue, same, withKey } from './historyKeys'
import {
  dropEntry,
  type HistoryEntry,
  type HistoryKeySnapshot,
  INDEX_FILE,
  indexText,
  readEntry,
  readHeading,
  readIndex,
  readSummary,
  rememberEntry,
  stepFile,
  writeEntry,
} from './historySteps'
import {
  type ProjectTexts,
  readProjectFile,
  replaceProjectFiles,
  writeProjectFile,
} from './projectFiles'

const MAX_ENTRIES = 80

export interface RecordedExtras {
  /** Single members of JSON object files. */
  keys?: Pick<HistoryKeySnapshot, 'rel' | 'key' | 'merge'>[]
  meta?: HistoryMeta
}

/** To be called before the files are written: keeps them as they stand, as one step to undo. */
export function recordChange(
  projectId: string,
  label: string,
  files: readonly string[],
  { keys = [], meta }: RecordedExtras = {},
): void {
  const index = readIndex(projectId)
  const entry: HistoryEntry = {
    id: randomUUID(),
    at: new Date().toISOString(),
    label,
    files: snapshots(projectId, files),
    ...(keys.length > 0 && {
      keys: keys.map((key) => ({
        ...key,
        before: readKey(readProjectFile(projectId, key.rel), key.key),
      })),
    }),
    ...(meta && { meta }),
  }
  writeEntry(projectId, entry)
  const live = [...index.live, entry.id]
  const tooOld = live.splice(0, live.length - MAX_ENTRIES)
  writeProjectFile(projectId, INDEX_FILE, indexText({ live, undone: [] }))
  for (const stepId of [...tooOld, ...index.undone]) dropEntry(projectId, stepId)
}

const snapshots = (projectId: string, files: readonly string[]) =>
  [...new Set(files)].map((rel) => ({ rel, before: readProjectFile(projectId, rel) }))

/** The newest step, while nothing is undone and it is younger than the window. */
function recentStep(projectId: string, windowMs: number) {
  const { live, undone } = readIndex(projectId)
  const stepId = undone.length > 0 ? undefined : live.at(-1)
  const summary = readSummary(projectId, stepId)
  if (!stepId || !summary) return null
  const age = Date.now() - Date.parse(summary.at)
  // Below 0 once a clock was set back: then everything would join one step until it has caught up.
  return age >= 0 && age < windowMs ? { stepId, summary } : null
}

/** Joins changes made in one go: the window counts from the first of them. */
export function recordChangeCoalesced(
  projectId: string,
  label: string,
  files: readonly string[],
  windowMs: number,
): void {
  const newest = recentStep(projectId, windowMs)?.summary
  if (newest?.label === label && same(newest.files, [...new Set(files)])) return
  recordChange(projectId, label, files)
}

/** Whether a change to the file was recorded just now, so that others can still join its step. */
export const hasJustChanged = (projectId: string, file: string, windowMs: number): boolean =>
  recentStep(projectId, windowMs)?.summary.files.includes(file) ?? false

/** Lets one undo take back a change together with the one that caused it. */
export function attachToLastChange(
  projectId: string,
  files: readonly string[],
  cause: string,
  windowMs: number,
): boolean {
  const newest = recentStep(projectId, windowMs)
  if (!newest?.summary.files.includes(cause)) return false
  const added = files.filter((rel) => !newest.summary.files.includes(rel))
  if (added.length === 0) return true
  const entry = readEntry(projectId, newest.stepId)
  if (!entry) return false
  writeEntry(projectId, { ...entry, files: [...entry.files, ...snapshots(projectId, added)] })
  return true
}

export function nextChanges(projectId: string): HistoryNextLabels {
  const { live, undone } = readIndex(projectId)
  const undo = readSummary(projectId, live.at(-1))
  const redo = readSummary(projectId, undone[0])
  return {
    undo: undo?.label ?? null,
    redo: redo?.label ?? null,
    ...(undo?.meta && { undoMeta: undo.meta }),
  }
}

export function listHistory(projectId: string): HistoryList {
  const index = readIndex(projectId)
  const items = (stepIds: string[], undone: boolean): HistoryListItem[] =>
    stepIds.flatMap((id) => {
      const step = readHeading(projectId, id)
      return step ? [{ id, at: step.at, label: step.label, undone }] : []
    })
  return { entries: [...items(index.live, false), ...items(index.undone, true)].reverse() }
}

export function undo(projectId: string): HistoryStep | null {
  const { live, undone } = readIndex(projectId)
  const entry = takeReadable(projectId, () => live.pop())
  if (!entry) return null
  for (const file of entry.files) file.after = readProjectFile(projectId, file.rel)
  for (const key of entry.keys ?? []) {
    key.after = readKey(readProjectFile(projectId, key.rel), key.key)
    key.restored = restoredValue(key)
  }
  // The newest text is safe in the step before anything is written over it.
  replaceProjectFiles(projectId, [
    [stepFile(entry.id), JSON.stringify(entry)],
    [INDEX_FILE, indexText({ live, undone: [entry.id, ...undone] })],
    ...changedTexts(
      projectId,
      entry.files.map(({ rel, before }) => [rel, before]),
      entry.keys?.map(({ restored, ...key }) => ({ ...key, value: restored })),
    ),
  ])
  rememberEntry(projectId, entry)
  return historyStep(entry)
}

export function redo(projectId: string): HistoryStep | null {
  const { live, undone } = readIndex(projectId)
  const entry = takeReadable(projectId, () => undone.shift())
  if (!entry) return null
  // A member that was changed since the undo is left alone.
  const unchanged = entry.keys?.filter(({ rel, key, restored }) =>
    same(readKey(readProjectFile(projectId, rel), key), restored),
  )
  // The index comes last: an undo would take what stands in the files for the newest text.
  replaceProjectFiles(projectId, [
    ...changedTexts(
      projectId,
      entry.files.map(({ rel, after }) => [rel, after ?? null]),
      unchanged?.map(({ after, ...key }) => ({ ...key, value: after })),
    ),
    [INDEX_FILE, indexText({ live: [...live, entry.id], undone })],
  ])
  return historyStep(entry)
}

/** Steps that can't be read any more leave the history on the way. */
function takeReadable(projectId: string, take: () => string | undefined): HistoryEntry | null {
  for (let stepId = take(); stepId !== undefined; stepId = take()) {
    const entry = readEntry(projectId, stepId)
    if (entry) return entry
  }
  return null
}

/** The files' new texts: whole ones, then those in which only some members change. */
function changedTexts(
  projectId: string,
  files: ProjectTexts,
  keys: { rel: string; key: string; value: unknown }[] = [],
): ProjectTexts {
  const texts = new Map(files)
  for (const { rel, key, value } of keys) {
    const text = texts.get(rel) ?? readProjectFile(projectId, rel)
    texts.set(rel, withKey(text, key, value))
  }
  return texts
}

function historyStep({ label, files, keys = [], meta }: HistoryEntry): HistoryStep {
  const touched = new Set([...files, ...keys].map(({ rel }) => rel))
  return { label, files: [...touched], ...(meta && { meta }) }
}
