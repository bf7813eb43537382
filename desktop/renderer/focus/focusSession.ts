import { clamp } from '../../shared/plain/clamp'
import type { FocusHarvestRecord, FocusSession, LiveFocusSession } from './focusHarvestRecord'

/** Every so many planned minutes of a session that runs to its end fill a jar. */
const JAR_MINUTES = 25
const MINUTE = 60_000

/** A planned length as a session can have it: whole minutes, three hours at most. */
export const plannedLength = (minutes: number): number => clamp(Math.round(minutes), 1, 180)

export const jarsFor = (plannedMinutes: number): number =>
  Math.max(0, Math.floor(plannedMinutes / JAR_MINUTES))

/** Milliseconds of focus so far, without the pauses. */
export function elapsedOf({ startedAt, pausedMs, pausedAt }: LiveFocusSession, now: number) {
  const pause = pausedAt === null ? 0 : Math.max(0, now - pausedAt)
  return Math.max(0, now - startedAt - pausedMs - pause)
}

interface FocusProgress {
  /** Share of the planned time, from 0 to 1. */
  fraction: number
  remainingSeconds: number
}

export function progressOf(live: LiveFocusSession, now: number): FocusProgress {
  const total = live.plannedMinutes * MINUTE
  const elapsed = elapsedOf(live, now)
  return {
    fraction: Math.min(1, elapsed / total),
    remainingSeconds: Math.max(0, Math.ceil((total - elapsed) / 1000)),
  }
}

/** One jar fills after another; a session too short for any fills one as it goes. */
export function fillsOf(plannedMinutes: number, fraction: number): number[] {
  const jars = jarsFor(plannedMinutes)
  if (jars === 0) return [fraction]
  const filled = (fraction * plannedMinutes) / JAR_MINUTES
  return Array.from({ length: jars }, (_, jar) => clamp(filled - jar, 0, 1))
}

export const startSession = (
  record: FocusHarvestRecord,
  plannedMinutes: number,
  now: number,
): FocusHarvestRecord => ({
  ...record,
  live: {
    startedAt: now,
    plannedMinutes: plannedLength(plannedMinutes),
    pausedMs: 0,
    pausedAt: null,
  },
})

export function pauseSession(record: FocusHarvestRecord, now: number): FocusHarvestRecord {
  const { live } = record
  return live && live.pausedAt === null ? { ...record, live: { ...live, pausedAt: now } } : record
}

export function resumeSession(record: FocusHarvestRecord, now: number): FocusHarvestRecord {
  const { live } = record
  if (!live || live.pausedAt === null) return record
  const pausedMs = live.pausedMs + Math.max(0, now - live.pausedAt)
  return { ...record, live: { ...live, pausedMs, pausedAt: null } }
}

const finish = (record: FocusHarvestRecord, session: FocusSession): FocusHarvestRecord => ({
  ...record,
  live: null,
  sessions: [...record.sessions, session],
})

/** Ends a session early: its minutes count, but it earns no jar. */
export function cancelSession(record: FocusHarvestRecord, now: number): FocusHarvestRecord {
  const { live } = record
  if (!live) return record
  const { startedAt, plannedMinutes } = live
  const focusedMinutes = clamp(Math.floor(elapsedOf(live, now) / MINUTE), 0, plannedMinutes)
  return finish(record, { startedAt, endedAt: now, plannedMinutes, focusedMinutes, jars: 0 })
}

/** Completes a session whose time is up, dated at the moment it was, however late somebody looks. */
export function completeIfDue(
  record: FocusHarvestRecord,
  now: number,
): { harvest: FocusHarvestRecord; completed: FocusSession | null } {
  const { live } = record
  if (!live || live.pausedAt !== null) return { harvest: record, completed: null }
  const { startedAt, plannedMinutes } = live
  const overtime = elapsedOf(live, now) - plannedMinutes * MINUTE
  if (overtime < 0) return { harvest: record, completed: null }
  const completed = {
    startedAt,
    endedAt: now - overtime,
    plannedMinutes,
    focusedMinutes: plannedMinutes,
    jars: jarsFor(plannedMinutes),
  }
  return { harvest: finish(record, completed), completed }
}
