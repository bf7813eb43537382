import type { KeyboardEvent } from 'react'
import { controlsIn } from '../controlsIn'

/** Arrows go round the menu, Home and End jump, and a letter goes to the next entry that begins with it. */
export function pressMenuKey(event: KeyboardEvent<HTMLElement>): void {
  pressKeyAmong(controlsIn(event.currentTarget), event)
}

/** The same for entries that the Tab key passes over. */
export function pressKeyAmong(
  entries: readonly HTMLElement[],
  event: KeyboardEvent<HTMLElement>,
): void {
  if (event.ctrlKey || event.metaKey || event.altKey) return
  const next = nextEntry(event.key, entries, entries.indexOf(document.activeElement as HTMLElement))
  if (!next) return
  event.preventDefault()
  event.stopPropagation()
  next.focus()
}

function nextEntry(
  key: string,
  entries: readonly HTMLElement[],
  at: number,
): HTMLElement | undefined {
  if (key === 'ArrowDown') return entries[(at + 1) % entries.length]
  if (key === 'ArrowUp') return entries.at(at > 0 ? at - 1 : -1)
  if (key === 'Home') return entries[0]
  if (key === 'End') return entries.at(-1)
  if (key.length !== 1 || key === ' ') return undefined
  const onwards = [...entries.slice(at + 1), ...entries.slice(0, at + 1)]
  return onwards.find((entry) =>
    entry.textContent?.trim().toLowerCase().startsWith(key.toLowerCase()),
  )
}
