import { isAscii, transcode } from 'node:buffer'
import { readFileSync, type Stats, statSync } from 'node:fs'
import { assertNotTakenAway, mayBeMissing, rememberFound } from './missingFiles'
import { writeSafely } from './writeSafely'

/** What was read, or null when there is no such file. Any other failure is thrown. */
export function unlessMissing<Content>(read: () => Content): Content | null {
  try {
    return read()
  } catch (error) {
    return nullIfMissing(error)
  }
}

/** The same for a reading that is waited for: catches its failure. */
export function nullIfMissing(error: unknown): null {
  const { code } = error as NodeJS.ErrnoException
  if (code === 'ENOENT' || code === 'ENOTDIR') return null
  throw error
}

/** Tells whether a file is still the one that was read. */
export function versionOf(path: string): string | undefined {
  const stats = statSync(path, { throwIfNoEntry: false })
  return stats && versionFrom(stats)
}

export const versionFrom = ({ ino, size, mtimeMs }: Stats): string => `${ino} ${size} ${mtimeMs}`

/**
 * The long texts that were read or written last. Every change keeps its files for undo before it reads
 * them itself, and in a large study that alone would take as long as writing them. A workspace is
 * always read together with its extracts.
 */
const latest = new Map<string, { version: string | undefined; text: string }>()

function remember(path: string, version: string | undefined, text: string): void {
  latest.delete(path)
  if (text.length > 100_000) latest.set(path, { version, text })
  const [oldest = ''] = latest.keys()
  if (latest.size > 3) latest.delete(oldest)
}

export function readIfThere(path: string): string | null {
  const version = versionOf(path)
  const known = latest.get(path)
  if (version && known?.version === version) return known.text
  const bytes = unlessMissing(() => readFileSync(path))
  if (!bytes) {
    assertNotTakenAway(path)
    return null
  }
  rememberFound(path)
  const text = decode(bytes)
  remember(path, version, text)
  return text
}

/** UTF-8, several times faster than `toString`, which takes as long over an interview as parsing it. */
function decode(bytes: Buffer): string {
  if (isAscii(bytes)) return bytes.toString('latin1')
  try {
    return transcode(bytes, 'utf8', 'utf16le').toString('utf16le')
  } catch {
    // Damaged characters are no reason to refuse the rest.
    return bytes.toString('utf8')
  }
}

/** A missing file is empty; a damaged one stops whoever needs it, so that nobody writes over it. */
export function readJson<Value>(path: string, fallback: Value): Value {
  const text = readIfThere(path)
  if (text === null) return fallback
  try {
    return JSON.parse(text)
  } catch {
    mayBeMissing(path)
    throw new Error(
      `Could not read ${path}: the file exists but is not valid JSON. Fix or move it, then try again (Kelpwick will not overwrite it).`,
    )
  }
}

export function writeJson(path: string, value: unknown): void {
  const text = JSON.stringify(value, null, 2)
  writeSafely(path, text)
  remember(path, versionOf(path), text)
}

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
