import { isDeepStrictEqual } from 'node:util'
import type { HistoryKeySnapshot } from './historySteps'
import { isRecord, parseOrNull } from './jsonFiles'

const readObject = (text: string | null): Record<string, unknown> => {
  const value = parseOrNull(text)
  return isRecord(value) ? value : {}
}

/** A member of the object that a file's text holds; null when there is none. */
export function readKey(text: string | null, key: string): unknown {
  const object = readObject(text)
  return Object.hasOwn(object, key) ? (object[key] ?? null) : null
}

/** The file's text with the member set, or removed for null. */
export function withKey(text: string | null, key: string, value: unknown): string {
  const members = new Map(Object.entries(readObject(text)))
  if (value === null || value === undefined) members.delete(key)
  else members.set(key, value)
  return JSON.stringify(Object.fromEntries(members), null, 2)
}

/** An absent value counts as null. */
export const same = (first: unknown, second: unknown): boolean =>
  isDeepStrictEqual(first ?? null, second ?? null)

/** What undo puts back: the kept value and, for a draft, what was typed since. */
export function restoredValue({ merge, before, after }: HistoryKeySnapshot): unknown {
  return merge === 'text' ? mergeText(before, after) : before
}

function mergeText(kept: unknown, later: unknown): unknown {
  const [keptText, laterText] = [textOf(kept), textOf(later)]
  if (!laterText.trim() || laterText === keptText) return kept
  if (!isRecord(kept) || !keptText.trim()) return later
  const text = `${keptText.trimEnd()}\n\n${laterText}`
  return { ...kept, text, updated_at: new Date().toISOString() }
}

const textOf = (value: unknown): string =>
  isRecord(value) && typeof value.text === 'string' ? value.text : ''
