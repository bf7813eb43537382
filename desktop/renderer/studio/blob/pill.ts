import { clamp } from '../../../shared/plain/clamp'

/** Milliseconds for which the current segment sweeps from one tab to another. */
const PILL_TRAVEL_MS = 260
/** For how long after a click a change of phase is that click's doing. */
const NAV_INTENT_MS = 1500

interface PillBox {
  y: number
  halfW: number
  halfH: number
}

export interface PillTarget extends PillBox {
  fromX: number
  toX: number
  /** Between rows it jumps, and touches nothing. */
  sameRow: boolean
}

export interface PillPlan extends PillTarget {
  /** Milliseconds on the page's clock. */
  start: number
}

/** The segment at one moment of its sweep. */
export interface PillModel extends PillBox {
  x: number
  /** Pixels a second. */
  vx: number
  progress: number
  active: boolean
}

interface PillSweep {
  model?: PillModel
  /** Where the segment stood when the frame began. */
  from?: number
  done: boolean
}

const easeOut = (t: number): number => 1 - (1 - t) ** 3

export function pillAt(plan: PillPlan | undefined, time: number): PillModel | undefined {
  if (!plan) return undefined
  const { fromX, toX, y, halfW, halfH, sameRow } = plan
  const progress = clamp((time - plan.start) / PILL_TRAVEL_MS, 0, 1)
  if (progress === 1) return undefined
  const x = fromX + (toX - fromX) * easeOut(progress)
  const vx = ((toX - fromX) * 3 * (1 - progress) ** 2 * 1000) / PILL_TRAVEL_MS
  return { x, vx, y, halfW, halfH, progress, active: sameRow }
}

/** The way of the segment during one frame. */
export function pillSweep(plan: PillPlan | undefined, begun: number, now: number): PillSweep {
  const end = plan ? plan.start + PILL_TRAVEL_MS : 0
  if (!plan || begun >= end) return { done: true }
  const from = pillAt(plan, Math.min(Math.max(begun, plan.start), end - 1))?.x ?? plan.toX
  const model = pillAt(plan, now)
  if (model) return { model, from, done: false }
  const { toX: x, y, halfW, halfH, sameRow: active } = plan
  const vx = (x - from) / Math.max((now - begun) / 1000, 0.001)
  return { model: { x, vx, y, halfW, halfH, progress: 1, active }, from, done: true }
}

/** A second click during a sweep goes on from where the segment is. */
export const retargetPill = (
  current: PillPlan | undefined,
  target: PillTarget,
  now: number,
): PillPlan => ({ ...target, fromX: pillAt(current, now)?.x ?? target.fromX, start: now })

export const isNavIntent = (now: number, lastClick: number): boolean =>
  now - lastClick < NAV_INTENT_MS
