import { useRef, useState } from 'react'
import { read, safeWrite } from '../../frame/pageStorage'

export const crossCaseKey = (projectId: string, name: string): string =>
  `kw-cross-case:${projectId}:${name}`

/** How a screen of all interviews was left, kept with the first change of it. What `isValid` refuses is as good as none. */
export function useCrossCaseView<Value>(
  projectId: string,
  name: string,
  fallback: Value,
  isValid: (value: unknown) => value is Value,
): [value: Value, update: (next: Value | ((now: Value) => Value)) => void] {
  const key = crossCaseKey(projectId, name)
  const [value, setValue] = useState(() => keptValue(key, isValid) ?? fallback)
  // Changed in the same moment, and also once the screen was left.
  const latest = useRef(value)
  function update(next: Value | ((now: Value) => Value)) {
    // The screen may have been left, and changed since by whoever came back.
    const now = keptValue(key, isValid) ?? latest.current
    latest.current = next instanceof Function ? next(now) : next
    setValue(latest.current)
    safeWrite(key, JSON.stringify(latest.current))
  }
  return [value, update]
}

function keptValue<Value>(key: string, isValid: (value: unknown) => value is Value) {
  try {
    const value: unknown = JSON.parse(read(key) || 'null')
    return isValid(value) ? value : undefined
  } catch {
    return undefined
  }
}

const MOST_IDS = 1000

export const stringIds = (value: unknown): value is readonly string[] =>
  Array.isArray(value) && value.length <= MOST_IDS && value.every((id) => typeof id === 'string')

export const isSwitch = (value: unknown): value is boolean => typeof value === 'boolean'
