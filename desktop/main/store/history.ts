import { statSync } from 'node:fs'
import type {
  HistoryList,
  HistoryListItem,
  HistoryNextLabels,
  HistoryStep,
} from '../../shared/study/projectHistory'
import { projectFile } from './dataFolder'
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
} from './historySteps'
import { replaceProjectFiles } from './keptFiles'
import { type ProjectTexts, readProjectFile } from './projectFiles'
import { finishStep } from './recordStep'

export function nextChanges(projectId: string): HistoryNextLabels {
  const { live, undone } = readIndex(projectId)
  const undo = readSummary(projectId, live.at(-1))
  const redo = readSummary(projectId, undone[0])
  return {
    undo: undo?.label ?? null,
    ...(undo && { undoId: live.at(-1) }),
    redo: redo?.label ?? null,
    ...(redo && { redoId: undone[0] }),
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

/** Takes back the newest step; with an id, only while that is the one. */
export function undo(projectId: string, stepId?: string): HistoryStep | null {
  // Half of a change that could not be put back would otherwise be kept, to be done again.
  const half = finishChange(projectId)
  if (half) return half
  const { live, undone } = readIndex(projectId)
  if (stepId && stepId !== live.at(-1)) return null
  const entry = takeReadable(projectId, () => live.pop())
  if (!entry) return null
  const index = { live, undone: [entry.id, ...undone] }
  for (const file of entry.files) file.after = readProjectFile(projectId, file.rel)
  for (const key of entry.keys ?? []) {
    key.after = readKey(readProjectFile(projectId, key.rel), key.key)
    key.restored = restoredValue(key)
  }
  // The newest text is safe in the step before anything is written over it.
  replaceProjectFiles(projectId, [
    [stepFile(entry.id), JSON.stringify(entry)],
    [INDEX_FILE, indexText({ ...index, unfinished: entry.id })],
    ...textsBefore(projectId, entry),
    [INDEX_FILE, indexText(index)],
  ])
  rememberEntry(projectId, entry)
  return historyStep(entry)
}

/** Does again what was undone last; with an id, only while that is the one. */
export function redo(projectId: string, stepId?: string): HistoryStep | null {
  finishChange(projectId)
  const { live, undone } = readIndex(projectId)
  if (stepId && stepId !== undone[0]) return null
  const entry = takeReadable(projectId, () => undone.shift())
  if (!entry) return null
  // A member that was changed since the undo is left alone.
  const unchanged = entry.keys?.filter(({ rel, key, restored }) =>
    same(readKey(readProjectFile(projectId, rel), key), restored),
  )
  // The step moves last: an undo would take what stands in the files for the newest text.
  replaceProjectFiles(projectId, [
    [INDEX_FILE, indexText({ live, undone: [entry.id, ...undone], unfinished: entry.id })],
    ...changedTexts(
      projectId,
      entry.files.map(({ rel, after }) => [rel, after ?? null]),
      unchanged?.map(({ after, ...key }) => ({ ...key, value: after })),
    ),
    [INDEX_FILE, indexText({ live: [...live, entry.id], undone })],
  ])
  return historyStep(entry)
}

/**
 * For what was cut in two, by the end of the last session or a full disk: a change is taken back, and so is what was
 * being done again, while an undo goes through. Answers the step whose files were written.
 */
export function finishChange(projectId: string): HistoryStep | null {
  const { live, undone, unfinished, notedAt } = readIndex(projectId)
  const entry = unfinished ? readEntry(projectId, unfinished) : null
  if (!entry) return null
  if (notedAt && hasLaterWork(projectId, entry, notedAt)) {
    finishStep(projectId)
    return null
  }
  const others = live.filter((stepId) => stepId !== entry.id)
  replaceProjectFiles(projectId, [
    // Noted anew: should this be cut in two as well, its own files are no later work.
    [INDEX_FILE, indexText({ live, undone, unfinished })],
    ...textsBefore(projectId, entry),
    [INDEX_FILE, indexText({ live: others, undone })],
  ])
  if (!undone.includes(entry.id)) dropEntry(projectId, entry.id)
  return historyStep(entry)
}

/**
 * Whether a file of the step was written long after that was noted. Then the list of steps is an old one, which a
 * folder that is synchronised has brought back, and to believe it would cost all that was done since. Those with single
 * members don't tell: drafts are typed at any time, and win anyway.
 */
const hasLaterWork = (projectId: string, { files }: HistoryEntry, notedAt: number): boolean =>
  files.some(({ rel }) => {
    const path = projectFile(projectId, rel)
    const stats = path && statSync(path, { throwIfNoEntry: false })
    return stats && stats.mtimeMs > notedAt + 60_000
  })

/** Steps that can't be read any more leave the history on the way. */
function takeReadable(projectId: string, take: () => string | undefined): HistoryEntry | null {
  for (let stepId = take(); stepId !== undefined; stepId = take()) {
    const entry = readEntry(projectId, stepId)
    if (entry) return entry
  }
  return null
}

/**
 * The files as they were before the step, but for members that were changed since it was undone. Where it never was, a
 * draft that is there now was typed later than the one the step holds.
 */
function textsBefore(projectId: string, { files, keys }: HistoryEntry): ProjectTexts {
  const isChanged = ({ rel, key, after = null }: HistoryKeySnapshot) =>
    !same(readKey(readProjectFile(projectId, rel), key), after)
  return changedTexts(
    projectId,
    files.map(({ rel, before }) => [rel, before]),
    keys
      ?.filter((key) => !isChanged(key))
      .map(({ before, restored = before, ...key }) => ({ ...key, value: restored })),
  )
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
