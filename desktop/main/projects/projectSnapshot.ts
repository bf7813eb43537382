import { constants, copyFileSync, mkdirSync, readdirSync, type Stats, statSync } from 'node:fs'
import { join } from 'node:path'
import { AUDIT_TRAIL_FILE } from '../../shared/study/analysisFileNames'
import { analysisFileNames } from '../store/analysisFiles'
import { projectDir } from '../store/dataFolder'
import { listTranscripts } from '../store/interviews'
import { unlessMissing } from '../store/jsonFiles'
import { linkFile } from '../store/linkFile'
import { assertNotTakenAway } from '../store/missingFiles'
import { heldInterviews } from '../store/projectDetail'
import { isUnfinished } from '../store/unfinishedFiles'

/** A project's folder as it is at one moment. */
export interface ProjectSnapshot {
  /** Names from the project folder, with "/", each after the folder that holds it. */
  folders: string[]
  files: SnapshotFile[]
}

export interface SnapshotFile {
  name: string
  /** Where the content can be read for as long as the snapshot's own folder is there. */
  path: string
  /** A recording may grow while it is copied: it is cut here. */
  size: number
  mtime: Date
}

/** What no list of the copy would ever show: interviews that are still being transcribed, and unfinished files. */
function isPassedOver(projectId: string): (file: string) => boolean {
  const held = new Set(heldInterviews(projectId).map(({ id }) => id))
  const documents = listTranscripts(projectId)
    .filter(({ id }) => held.has(id))
    .map(({ json_path }) => json_path)
  return (file) => documents.includes(file) || isUnfinished(file)
}

/**
 * Keeps the files under second names in a folder of the snapshot's own. Changed files are written anew and
 * renamed, so the kept ones stay as they are, and that takes a moment however large the project is.
 */
export function takeSnapshot(projectId: string, keepIn: string): ProjectSnapshot {
  mkdirSync(keepIn)
  const root = projectDir(projectId)
  const snapshot: ProjectSnapshot = { folders: [], files: [] }
  const isLeftOut = isPassedOver(projectId)
  for (const [name, stats] of entriesOf(root)) {
    if (stats.isDirectory()) snapshot.folders.push(name)
    if (!stats.isFile() || isLeftOut(name)) continue
    const kept = join(keepIn, String(snapshot.files.length))
    const { size, mtime } = stats
    snapshot.files.push({ name, path: keep(join(root, name), kept, name), size, mtime })
  }
  const names = new Set(snapshot.files.map(({ name }) => name))
  for (const file of analysisFileNames) if (!names.has(file)) assertNotTakenAway(join(root, file))
  return snapshot
}

function* entriesOf(root: string, folder = ''): Generator<[name: string, stats: Stats]> {
  for (const entry of unlessMissing(() => readdirSync(join(root, folder))) ?? []) {
    const name = folder + entry
    const stats = statSync(join(root, name), { throwIfNoEntry: false })
    if (!stats) continue
    yield [name, stats]
    if (stats.isDirectory()) yield* entriesOf(root, `${name}/`)
  }
}

/** On a disk that knows no second names, the texts are copied, and what is large is read where it lies. */
function keep(path: string, kept: string, name: string): string {
  // Lines are added to the audit trail where it lies: a second name would show them too.
  if (name !== AUDIT_TRAIL_FILE && linkFile(path, kept)) return kept
  if (!/^(analysis|transcripts)\//.test(name)) return path
  copyFileSync(path, kept, constants.COPYFILE_FICLONE)
  return kept
}
