import { readFileSync } from 'node:fs'
import { writeSafely } from './writeSafely'

/** What was read, or null when there is no such file. Any other failure is thrown. */
export function unlessMissing<Content>(read: () => Content): Content | null {
  try {
    return read()
  } catch (error) {
    const { code } = error as NodeJS.ErrnoException
    if (code === 'ENOENT' || code === 'ENOTDIR') return null
    throw error
  }
}

export const readIfThere = (path: string): string | null =>
  unlessMissing(() => readFileSync(path, 'utf8'))

/** A missing file is empty; a damaged one stops whoever needs it, so that nobody writes over it. */
export function readJson<Value>(path: string, fallback: Value): Value {
  try {
    const text = readIfThere(path)
    return text === null ? fallback : JSON.parse(text)
  } catch {
    throw new Error(
      `Could not read ${path}: the file exists but is not valid JSON. Fix or move it, then try again (Kelpwick will not overwrite it).`,
    )
  }
}

export const writeJson = (path: string, value: unknown): void =>
  writeSafely(path, JSON.stringify(value, null, 2))

/** For files whose damage is no reason to stop; they read as empty. */
export function parseOrNull(text: string | null): unknown {
  try {
    return JSON.parse(text ?? 'null')
  } catch {
    return null
  }
}

export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)
