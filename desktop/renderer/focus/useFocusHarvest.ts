import { useEffect, useEffectEvent, useSyncExternalStore } from 'react'
import {
  FOCUS_EVENT,
  type FocusHarvestRecord,
  type FocusSession,
  loadFocusHarvest,
  saveFocusHarvest,
} from './focusHarvestRecord'
import { completeIfDue, elapsedOf } from './focusSession'

/** The views on the page that follow the record, each by the way to tell it to look again. */
const subscribers = new Set<() => void>()
const completions = new Set<(session: FocusSession) => void>()
/** Runs while there are subscribers and a session that counts. */
let ticker = 0

/** Stores a session whose time is up as completed, and announces it. */
function completeDue(now: number): void {
  const { harvest, completed } = completeIfDue(loadFocusHarvest(), now)
  if (!completed) return
  saveFocusHarvest(harvest)
  // Storage that takes nothing leaves the session as it was: the next second tries again.
  if (loadFocusHarvest().live) return
  for (const announce of completions) announce(completed)
}

function tick(): void {
  completeDue(Date.now())
  lookAgain()
}

function lookAgain(): void {
  for (const look of subscribers) look()
  clearTimeout(ticker)
  const { live } = loadFocusHarvest()
  if (!live || live.pausedAt !== null) return
  // At the moment when the clock's last figure changes, so that it never skips one.
  ticker = window.setTimeout(tick, 1000 - (elapsedOf(live, Date.now()) % 1000))
}

function subscribe(look: () => void): () => void {
  if (subscribers.size === 0) {
    addEventListener(FOCUS_EVENT, lookAgain)
    addEventListener('storage', lookAgain)
  }
  subscribers.add(look)
  tick()
  return () => {
    subscribers.delete(look)
    if (subscribers.size > 0) return
    removeEventListener(FOCUS_EVENT, lookAgain)
    removeEventListener('storage', lookAgain)
    clearTimeout(ticker)
  }
}

/** The record, for as long as the view is shown; `onComplete` hears of each session that completes meanwhile. */
export function useFocusHarvest(onComplete?: (session: FocusSession) => void): FocusHarvestRecord {
  const announce = useEffectEvent((session: FocusSession) => onComplete?.(session))
  useEffect(() => {
    completions.add(announce)
    return () => {
      completions.delete(announce)
    }
  }, [])
  return useSyncExternalStore(subscribe, loadFocusHarvest)
}

/** The time now. Whoever reads it is drawn again with every second of a session that runs. */
export function useFocusClock(): number {
  useSyncExternalStore(subscribe, secondsOfFocus)
  return Date.now()
}

function secondsOfFocus(): number {
  const { live } = loadFocusHarvest()
  return live ? Math.floor(elapsedOf(live, Date.now()) / 1000) : 0
}

/** Changes the stored record, after what was due has been completed: a click never costs a harvest. */
export function changeHarvest(
  change: (record: FocusHarvestRecord, now: number) => FocusHarvestRecord,
): void {
  const now = Date.now()
  completeDue(now)
  const record = loadFocusHarvest()
  const changed = change(record, now)
  if (changed !== record) saveFocusHarvest(changed)
}
