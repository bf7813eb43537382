import { isRecord, parseOrNull } from '../store/jsonFiles'
import { type ProjectRows, readProjectRows } from './projectRows'

/** Stands beside the project's own files in the top folder of a backup. */
export const BACKUP_MANIFEST_NAME = 'kelpwick-backup.json'

const FORMAT = 'kelpwick-backup'

export const NOT_A_BACKUP = 'This zip does not look like a Kelpwick project backup.'
export const DAMAGED_BACKUP =
  'This backup is damaged or incomplete, so it can’t be read. Nothing was restored.'

interface BackupManifest extends ProjectRows {
  /** Names from the project folder, so that a missing one is noticed. Earlier versions didn't list them. */
  files: string[]
}

/** Everything the database knows about the project but its list of names. */
export function buildBackupManifest(projectId: string, files: string[]): BackupManifest {
  const { pseudonym_map, ...rows } = readProjectRows(projectId)
  const about = { format: FORMAT, version: 1, created_at: new Date().toISOString() }
  return { ...about, ...rows, files }
}

/** What no row can do without. */
const NEEDED = {
  audio_files: ['id', 'original_filename', 'stored_path'],
  transcripts: ['id', 'json_path'],
  speakers: ['transcript_id', 'label'],
}

/** Checks the whole manifest, so that a damaged one stops a restore before it begins. */
export function parseManifest(text: string): BackupManifest {
  const manifest = parseOrNull(text)
  if (!isRecord(manifest)) throw new Error(DAMAGED_BACKUP)
  if (manifest.format !== FORMAT) throw new Error(NOT_A_BACKUP)
  const { project, audio_files, transcripts, speakers, files = [] } = manifest
  const lists = Object.entries(NEEDED).every(([table, columns]) => {
    const rows = manifest[table]
    return Array.isArray(rows) && rows.every((row) => hasTexts(row, columns))
  })
  const isListed = Array.isArray(files) && files.every((name) => typeof name === 'string')
  if (!isRecord(project) || !lists || !isListed) throw new Error(DAMAGED_BACKUP)
  return { project, audio_files, transcripts, speakers, files } as BackupManifest
}

/** These say that a disk is full, fails or lets nobody in. Nobody should throw a good backup away for that. */
const OF_THE_DISK = [
  ...['ENOSPC', 'EDQUOT', 'EFBIG', 'SQLITE_FULL'],
  ...['EACCES', 'EPERM', 'EROFS', 'EIO', 'EBUSY'],
]

/** What the disk refuses has words of its own; anything else is the backup's fault. */
export const reading = <Result>(work: Promise<Result>): Promise<Result> =>
  work.catch((error) => {
    throw OF_THE_DISK.includes(error.code) ? error : new Error(DAMAGED_BACKUP, { cause: error })
  })

const hasTexts = (row: unknown, columns: readonly string[]): boolean =>
  isRecord(row) && columns.every((column) => typeof row[column] === 'string')
