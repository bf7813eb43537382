import { join, resolve, sep } from 'node:path'
import { NO_PROJECT } from '../../shared/study/projectRecords'

let dataFolder: string | undefined

/** Called once at start-up, before anything is read or written. */
export function setDataFolder(path: string): void {
  dataFolder = path
}

export function userDataDir(): string {
  if (!dataFolder) throw new Error('Data folder not chosen: call setDataFolder() first')
  return dataFolder
}

export const databasePath = (): string => join(userDataDir(), 'kelpwick.db')
export const projectsRoot = (): string => join(userDataDir(), 'projects')

/** Bytes, on every system that people work on. */
const LONGEST_NAME = 255

/** Whether a value can stand for one file or folder and never for a path. */
export const isPlainName = (value: unknown): value is string =>
  typeof value === 'string' &&
  !['', '.', '..'].includes(value) &&
  !/[/\\\0]/.test(value) &&
  Buffer.byteLength(value) <= LONGEST_NAME

const UUID = /^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/i

/** Whether a value has the form of the ids that projects and everything in them are given. */
export const isUuid = (value: unknown): value is string =>
  typeof value === 'string' && UUID.test(value)

export function projectDir(projectId: string): string {
  if (!isPlainName(projectId)) throw new Error(NO_PROJECT)
  return join(projectsRoot(), projectId)
}

/** A file named from the project folder; none when the name leads out of it. */
export function projectFile(projectId: string, relativePath: string): string | undefined {
  const folder = resolve(projectDir(projectId))
  const path = resolve(folder, relativePath)
  return path.startsWith(folder + sep) ? path : undefined
}

/** A relative path as rows keep it: a study must open on every system. */
export const storedPath = (relativePath: string): string => relativePath.split(sep).join('/')
