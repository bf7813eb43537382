import type { Pointer } from './meetPointer'

/** Milliseconds between two samples from which a speed can still be told. */
const POINTER_SAMPLE_GAP_MS = 120
/** Pixels a second. */
const POINTER_MAX_SPEED = 3000
/** Milliseconds after which a pointer that hasn't been heard of rests. */
const RESTING_MS = 1200
const SHORTEST_INTERVAL = 1 / 240

/** The last event of the pointer, in the window's pixels. */
export interface RawPointer {
  x: number
  y: number
  time: number
}

export interface PointerSample extends Pointer {
  time: number
}

/** Where the pointer is in the bar, and how fast it moves there. */
export function samplePointer(
  raw: RawPointer,
  bar: Pick<DOMRect, 'left' | 'top'>,
  last: PointerSample | undefined,
  time: number,
): PointerSample {
  const sample = { x: raw.x - bar.left, y: raw.y - bar.top, vx: 0, vy: 0, time }
  const since = last ? time - last.time : 0
  if (!last || since <= 0 || since >= POINTER_SAMPLE_GAP_MS || time - raw.time > RESTING_MS) {
    return sample
  }
  const interval = Math.max(since / 1000, SHORTEST_INTERVAL)
  const [vx, vy] = [(sample.x - last.x) / interval, (sample.y - last.y) / interval]
  const share = Math.min(1, POINTER_MAX_SPEED / (Math.hypot(vx, vy) || 1))
  return { ...sample, vx: vx * share, vy: vy * share }
}
