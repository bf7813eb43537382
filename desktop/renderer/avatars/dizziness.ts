import type { PointerSample } from '../frame/motion/pointerStore'
import { AHEAD, isWithinRadius, type Offset, type Point } from './eyeMovement'

const DIZZY_SAMPLE_WINDOW = 12
const DIZZY_TIME_WINDOW_MS = 700
const DIZZY_RADIUS_PX = 64
const DIZZY_SPEED_PX_S = 900
const DIZZY_MIN_REVERSALS = 4
const DIZZY_COOLDOWN_MS = 8000

export const DIZZY_DURATION_MS = 900
const DIZZY_OSCILLATE_MS = 650
const DIZZY_PERIOD_MS = 150
const DIZZY_BLINK_MS = 110
const DIZZY_SWING = 0.5

const isFast = (from: PointerSample, to: PointerSample): boolean =>
  Math.hypot(to.x - from.x, to.y - from.y) / ((to.t - from.t) / 1000) > DIZZY_SPEED_PX_S

/** How often a row of moves along one axis turns back; a pause in between does not hide a turn. */
function reversals(moves: number[]): number {
  const signs = moves.map(Math.sign).filter((sign) => sign !== 0)
  return signs.filter((sign, index) => index > 0 && sign !== signs[index - 1]).length
}

/** Notices a pointer that circles fast around a token. */
export class DizzyDetector {
  #samples: PointerSample[] = []
  #restedAt = Number.NEGATIVE_INFINITY

  /** Answers whether a dizzy spell begins with this sample. */
  push(sample: PointerSample, centre: Point): boolean {
    this.#samples = [...this.#samples, sample].slice(-DIZZY_SAMPLE_WINDOW)
    if (sample.t < this.#restedAt) return false
    const recent = this.#samples.filter(({ t }) => sample.t - t <= DIZZY_TIME_WINDOW_MS)
    if (recent.length < 4) return false
    if (!recent.every((one) => isWithinRadius(one, centre, DIZZY_RADIUS_PX))) return false

    const moves = recent
      .slice(1)
      .map((to, index) => ({ from: recent[index] ?? to, to }))
      .filter(({ from, to }) => to.t > from.t)
    const turns =
      reversals(moves.map(({ from, to }) => to.x - from.x)) +
      reversals(moves.map(({ from, to }) => to.y - from.y))
    const fast = moves.filter(({ from, to }) => isFast(from, to)).length
    if (moves.length === 0 || turns < DIZZY_MIN_REVERSALS || fast < moves.length / 2) return false
    this.#restedAt = sample.t + DIZZY_COOLDOWN_MS
    return true
  }
}

/** Where dizzy eyes look, this many milliseconds after the spell began. */
export function dizzySequence(elapsed: number): { target: Offset; blink: boolean } {
  if (elapsed >= DIZZY_OSCILLATE_MS) {
    return { target: AHEAD, blink: elapsed < DIZZY_OSCILLATE_MS + DIZZY_BLINK_MS }
  }
  const side = elapsed % DIZZY_PERIOD_MS < DIZZY_PERIOD_MS / 2 ? -1 : 1
  const dx = side * DIZZY_SWING * (1 - elapsed / DIZZY_OSCILLATE_MS)
  return { target: { dx, dy: 0 }, blink: false }
}
