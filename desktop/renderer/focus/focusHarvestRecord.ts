import { read, safeWrite } from '../frame/pageStorage'

const FOCUS_KEY = 'kw-focus-harvest'
/** Says on the window that the record has changed. */
export const FOCUS_EVENT = 'kw-focus-change'

/** The session that is running or paused. Every time is in milliseconds since 1970. */
export interface LiveFocusSession {
  readonly startedAt: number
  readonly plannedMinutes: number
  /** Spent in pauses that have ended. */
  readonly pausedMs: number
  /** When the current pause began. */
  readonly pausedAt: number | null
}

/** A session that ran its full time, or was ended early and earned nothing. */
export interface FocusSession {
  readonly startedAt: number
  readonly endedAt: number
  readonly plannedMinutes: number
  readonly focusedMinutes: number
  readonly jars: number
}

export interface FocusHarvestRecord {
  readonly version: 1
  readonly live: LiveFocusSession | null
  readonly sessions: readonly FocusSession[]
}

export const EMPTY: FocusHarvestRecord = { version: 1, live: null, sessions: [] }

let latest = { text: '', record: EMPTY }

/** The record as it is stored. It grows for years, so only a text that has changed is read again. */
export function loadFocusHarvest(): FocusHarvestRecord {
  const text = read(FOCUS_KEY)
  if (text !== latest.text) latest = { text, record: recordIn(text) }
  return latest.record
}

export function saveFocusHarvest(record: FocusHarvestRecord): void {
  safeWrite(FOCUS_KEY, JSON.stringify(record))
  dispatchEvent(new Event(FOCUS_EVENT))
}

/** Keeps what can be understood, each session by itself. */
function recordIn(text: string): FocusHarvestRecord {
  try {
    const { live, sessions } = JSON.parse(text)
    return {
      version: 1,
      live: liveIn(live ?? {}),
      sessions: Array.isArray(sessions) ? sessions.flatMap(sessionIn) : [],
    }
  } catch {
    return EMPTY
  }
}

const isNumber = (value: unknown): value is number => Number.isFinite(value)

function liveIn({ startedAt, plannedMinutes, pausedMs, pausedAt }: Partial<LiveFocusSession>) {
  if (!isNumber(startedAt) || !isNumber(plannedMinutes) || plannedMinutes <= 0) return null
  return {
    startedAt,
    plannedMinutes,
    pausedMs: isNumber(pausedMs) ? pausedMs : 0,
    pausedAt: isNumber(pausedAt) ? pausedAt : null,
  }
}

function sessionIn(stored: FocusSession | null): FocusSession[] {
  const { startedAt, endedAt, plannedMinutes, focusedMinutes, jars } =
    stored ?? ({} as FocusSession)
  const session = { startedAt, endedAt, plannedMinutes, focusedMinutes, jars }
  return Object.values(session).every(isNumber) ? [session] : []
}
