import { byText } from '../../shared/plain/byText'
import { isOfDeletedProject } from './deletedProjects'

/** The text under a page storage key; empty when it is missing or storage cannot be read. */
export function read(key: string): string {
  try {
    return localStorage.getItem(key) ?? ''
  } catch {
    return ''
  }
}

export type StoredRecord = Record<string, unknown>

export const isRecord = (value: unknown): value is StoredRecord =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** The record under a page storage key; empty when there is none, or something else. */
export const readRecord = (key: string): StoredRecord => parseRecord(read(key))

/** The record that a text holds, of what was kept or dragged; empty when it holds none. */
export function parseRecord(text: string): StoredRecord {
  try {
    const value: unknown = JSON.parse(text)
    return isRecord(value) ? value : {}
  } catch {
    return {}
  }
}

/** The texts in the list under a page storage key; none when there is no list. */
export function readStrings(key: string): string[] {
  try {
    const value: unknown = JSON.parse(read(key))
    return Array.isArray(value) ? value.filter((one) => typeof one === 'string') : []
  } catch {
    return []
  }
}

/** Every key of the page's storage. */
export function keys(): string[] {
  try {
    return Object.keys(localStorage)
  } catch {
    return []
  }
}

export function safeRemove(key: string): void {
  try {
    localStorage.removeItem(key)
  } catch {}
}

/** For a study or an interview that was deleted, by its id: what is kept for one can hold names. */
export function forgetKeysOf(id: string): void {
  for (const key of keys()) if (key.startsWith('kw-') && key.includes(id)) safeRemove(key)
}

/** Pictures of arranged maps, for printing: they are taken anew, so they give way to everything else. */
const SPARE = 'kw-map-paper:'

/** Keeps a text for the next time, when storage lets it. */
export function safeWrite(key: string, text: string): void {
  if (isOfDeletedProject(key)) return
  try {
    localStorage.setItem(key, text)
  } catch {
    const spare = keys().filter((kept) => kept.startsWith(SPARE) && kept !== key)
    const [oldest] = spare.sort(byText(takenAt))
    if (!oldest) return
    safeRemove(oldest)
    safeWrite(key, text)
  }
}

const takenAt = (key: string): string => /"taken":"([^"]*)"/.exec(read(key))?.[1] ?? ''
