import { randomUUID } from 'node:crypto'
import { closeSync, openSync, readSync } from 'node:fs'
import { join } from 'node:path'
import type { HistoryMeta } from '../../shared/study/projectHistory'
import { isUuid, projectDir, projectFile } from './dataFolder'
import { isRecord, parseOrNull, unlessMissing, versionOf } from './jsonFiles'
import { assertNotTakenAway } from './missingFiles'
import { readProjectFile, writeProjectFile } from './projectFiles'
import { quoteFile } from './quoteFile'

export const HISTORY_FOLDER = 'analysis/.history'
export const INDEX_FILE = `${HISTORY_FOLDER}/index.json`
/** Names the interviews that were deleted while steps still hold their words. */
export const DELETED_FILE = `${HISTORY_FOLDER}/deleted.json`
export const stepFile = (stepId: string): string => `${HISTORY_FOLDER}/${stepId}.json`

/** Ids of steps, the oldest first: those that can be undone, then those that can be done again. */
export interface HistoryIndex {
  live: string[]
  undone: string[]
  /** The step of which several files are being written. Found at the start, it was cut in two. */
  unfinished?: string | undefined
}

/** The list as it is read. */
interface StoredIndex extends HistoryIndex {
  /** Milliseconds since 1970, when the unfinished step was noted. An earlier version didn't say. */
  notedAt?: number | undefined
}

export interface HistoryEntry {
  id: string
  at: string
  label: string
  /** One of many small steps in one file, which are joined when there are too many. */
  typing?: true
  files: HistoryFileSnapshot[]
  keys?: HistoryKeySnapshot[]
  meta?: HistoryMeta
}

/** A step that is about to take its files as they stand. */
export type NewEntry = Omit<HistoryEntry, 'files'> & { files: Pick<HistoryFileSnapshot, 'rel'>[] }

/** A file's whole text before the change and, once undone, before the undo. Null stands for no file. */
export interface HistoryFileSnapshot {
  rel: string
  before: string | null
  after?: string | null
}

/** One member of a JSON object file, so that undoing the change leaves the others alone. */
export interface HistoryKeySnapshot {
  rel: string
  key: string
  merge?: 'text'
  before: unknown
  after?: unknown
  /** What undo put back. */
  restored?: unknown
}

/** A step's id becomes a file's name, and the index may come from somebody else's backup. */
const stepIds = (ids: unknown[]): string[] => ids.filter(isUuid)

export function readIndex(projectId: string): StoredIndex {
  const stored = parseOrNull(readProjectFile(projectId, INDEX_FILE))
  const { order, undone, unfinished, noted_at } = isRecord(stored) ? stored : {}
  const ids = Array.isArray(order) ? order : []
  const live = Math.max(0, ids.length - (Number.isInteger(undone) ? Number(undone) : 0))
  return {
    live: stepIds(ids.slice(0, live)),
    undone: stepIds(ids.slice(live)),
    unfinished: stepIds([unfinished])[0],
    notedAt: typeof noted_at === 'string' ? Date.parse(noted_at) : undefined,
  }
}

export function indexText({ live, undone, unfinished }: HistoryIndex): string {
  const note = unfinished && { unfinished, noted_at: new Date().toISOString() }
  return JSON.stringify({ order: [...live, ...undone], undone: undone.length, ...note }, null, 2)
}

export function readEntry(projectId: string, stepId: string): HistoryEntry | null {
  const stored = parseOrNull(readProjectFile(projectId, stepFile(stepId)))
  if (!isRecord(stored) || !Array.isArray(stored.files)) return null
  return { ...(stored as unknown as HistoryEntry), id: stepId }
}

export function writeEntry(projectId: string, entry: HistoryEntry): void {
  writeProjectFile(projectId, stepFile(entry.id), JSON.stringify(entry))
  rememberEntry(projectId, entry)
}

/** Writes a new step with its files as they stand. */
export function writeNewEntry(projectId: string, entry: NewEntry): void {
  writeProjectFile(projectId, stepFile(entry.id), newStep(projectId, entry))
  rememberEntry(projectId, entry)
}

/** The files themselves are never turned into text: whoever codes a passage waits for this. */
function* newStep(projectId: string, entry: NewEntry): Generator<Uint8Array> {
  const place = randomUUID()
  const files = entry.files.map(({ rel }) => ({ rel, before: place }))
  const [start = '', ...rest] = JSON.stringify({ ...entry, files }).split(`"${place}"`)
  yield Buffer.from(start)
  for (const [index, text] of rest.entries()) {
    const path = projectFile(projectId, files[index]?.rel ?? '')
    if (path && versionOf(path)) yield* quoteFile(path)
    else {
      if (path) assertNotTakenAway(path)
      yield Buffer.from('null')
    }
    yield Buffer.from(text)
  }
}

export function dropEntry(projectId: string, stepId: string): void {
  summaries.delete(entryPath(projectId, stepId))
  try {
    writeProjectFile(projectId, stepFile(stepId), null)
  } catch {
    // Nothing names it any more.
  }
}

/** What menus ask for after every change. The steps themselves hold whole interviews. */
interface StepSummary extends Pick<HistoryEntry, 'at' | 'label' | 'meta'> {
  files: string[]
}

const summaries = new Map<string, StepSummary & { version: string | undefined }>()

export const entryPath = (projectId: string, stepId: string) =>
  join(projectDir(projectId), stepFile(stepId))

export function rememberEntry(projectId: string, entry: NewEntry): StepSummary {
  const path = entryPath(projectId, entry.id)
  const { at, label, meta, files } = entry
  const summary = { at, label, meta, files: files.map(({ rel }) => rel), version: versionOf(path) }
  summaries.set(path, summary)
  return summary
}

export function readSummary(projectId: string, stepId: string | undefined): StepSummary | null {
  if (stepId === undefined) return null
  const path = entryPath(projectId, stepId)
  const known = summaries.get(path)
  if (known?.version && known.version === versionOf(path)) return known
  const entry = readEntry(projectId, stepId)
  return entry && rememberEntry(projectId, entry)
}

/** What stands first in a step's file, so that a list need not read whole interviews. */
const HEADING =
  /^{"id":"[^"]*","at":"([^"]*)","label":("(?:[^"\\]|\\.)*"),(?:"typing":true,"files":\[{"rel":("(?:[^"\\]|\\.)*"))?/

interface StepHeading extends Pick<HistoryEntry, 'at' | 'label'> {
  /** For a step of typing, its file. */
  typedIn?: string | undefined
}

export function readHeading(projectId: string, stepId: string): StepHeading | null {
  const start = unlessMissing(() => readStart(entryPath(projectId, stepId)))
  const [, at, label, typedIn] = HEADING.exec(start ?? '') ?? []
  return at && label ? { at, label: JSON.parse(label), typedIn } : readSummary(projectId, stepId)
}

function readStart(path: string): string {
  const file = openSync(path, 'r')
  try {
    const bytes = Buffer.alloc(2000)
    return bytes.toString('utf8', 0, readSync(file, bytes))
  } finally {
    closeSync(file)
  }
}
