import { statSync } from 'node:fs'
import type { DesktopShell } from '../shell/DesktopShell'
import { databasePath, userDataDir } from '../store/dataFolder'

/** Left in the data folder for the next start: everything in it is to be deleted. */
export const RESET_MARKER = '.kw-reset-pending'
/** Left in the data folder for the next start: the cache folders are to be deleted. */
export const CACHE_CLEAR_MARKER = '.kw-clear-caches-pending'

/** Folders of the data folder in which the browser keeps what it can make again. */
export const CACHE_DIRS = [
  'Cache',
  'Code Cache',
  'GPUCache',
  'DawnGraphiteCache',
  'DawnWebGPUCache',
  'Shared Dictionary',
  'blob_storage',
] as const

/** The database with its two companions, whether or not they exist. */
export const databaseFiles = (): string[] =>
  ['', '-wal', '-shm'].map((ending) => databasePath() + ending)

/** Bytes; 0 when the file cannot be examined. */
export function fileSize(path: string): number {
  try {
    return statSync(path).size
  } catch {
    return 0
  }
}

export const revealDataFolder = (desktop: DesktopShell): void => desktop.revealPath(userDataDir())
