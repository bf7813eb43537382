import type { KeyboardEvent } from 'react'
import { controlsIn } from '../controlsIn'
import { takesTyping } from '../takesTyping'

/** Arrows go round the menu, Home and End jump, and what is typed goes to the next entry that begins with it. */
export function pressMenuKey(event: KeyboardEvent<HTMLElement>): void {
  pressKeyAmong(controlsIn(event.currentTarget), event)
}

/** The same for buttons side by side, so that Tab needs to stop at one of them only. */
export function pressRowKey(event: KeyboardEvent<HTMLElement>): void {
  pressKeyAmong(event.currentTarget.querySelectorAll('button'), event, { way: 'across' })
}

/** The same for buttons of which one is chosen: each that is gone to is chosen at once. */
export function pressChoiceKey(
  event: KeyboardEvent<HTMLElement>,
  way: 'across' | 'both' = 'both',
): void {
  const choices = event.currentTarget.querySelectorAll<HTMLElement>(
    'button:enabled:not([aria-disabled="true"])',
  )
  function choose(choice: HTMLElement) {
    choice.click()
    choice.focus({ preventScroll: true })
  }
  pressKeyAmong(choices, event, { way, go: choose })
}

const STEPS = {
  down: { ArrowDown: 1, ArrowUp: -1 },
  across: { ArrowRight: 1, ArrowLeft: -1 },
  both: { ArrowDown: 1, ArrowUp: -1, ArrowRight: 1, ArrowLeft: -1 },
}

interface Walk<Entry> {
  /** How the entries stand. Letters are for those that stand one below the other. */
  way?: keyof typeof STEPS
  /** The entry to go on from; else the one that has the focus. */
  from?: Entry
  /** What is done with the next entry; else it takes the focus. */
  go?: (entry: Entry) => void
}

/** What all of them do. */
export function pressKeyAmong<Entry extends HTMLElement>(
  entries: Iterable<Entry>,
  event: KeyboardEvent,
  { way = 'down', from, go = (entry) => entry.focus() }: Walk<Entry> = {},
): void {
  if (event.ctrlKey || event.metaKey || event.altKey) return
  const all = [...entries]
  const at = all.indexOf(from ?? (document.activeElement as Entry))
  const next = nextEntry(event, all, at, way)
  if (!next) return
  event.preventDefault()
  event.stopPropagation()
  go(next)
}

function nextEntry<Entry extends HTMLElement>(
  { key, target, timeStamp }: KeyboardEvent,
  entries: readonly Entry[],
  at: number,
  way: keyof typeof STEPS,
): Entry | undefined {
  const step = (STEPS[way] as Record<string, number>)[key]
  if (step) return entries.at((step < 0 && at < 0 ? -1 : at + step) % entries.length)
  // In a field, they are for its words.
  if (takesTyping(target as Element)) return undefined
  if (key === 'Home') return entries[0]
  if (key === 'End') return entries.at(-1)
  return way === 'down' && key.length === 1
    ? entryTyped(key.toLowerCase(), timeStamp, entries, at)
    : undefined
}

/** Milliseconds between two keys of one name, at most. */
const SAME_NAME = 700
const NOTHING = { all: '', name: '' }
/** What was typed in a menu without a rest, and the end of it that is looked for. */
let typed: typeof NOTHING & { at: number; first?: HTMLElement | undefined } = { ...NOTHING, at: 0 }

/**
 * Whoever types a name on goes on with it, and a space within it presses nothing, nor one within words that are meant for
 * something else. After a single letter, it presses the entry that was gone to.
 */
function entryTyped<Entry extends HTMLElement>(
  key: string,
  now: number,
  entries: readonly Entry[],
  at: number,
): Entry | undefined {
  const [first] = entries
  const goesOn = typed.first === first && now - typed.at < SAME_NAME
  const { all, name: before } = goesOn ? typed : NOTHING
  if (key === ' ' && !before) return undefined
  const begins = (name: string) => (entry: Entry) =>
    entry.textContent?.trim().toLowerCase().startsWith(name)
  const onwards = [...entries.slice(at + 1), ...entries.slice(0, at + 1)]
  const here = entries.slice(Math.max(at, 0), at + 1)
  const named = before && [...here, ...onwards].find(begins(before + key))
  typed = { all: all + key, name: named || key === ' ' ? before + key : key, at: now, first }
  if (named) return named
  if (key === ' ') return new Set(all).size > 1 ? entries[at] : undefined
  return onwards.find(begins(key))
}
