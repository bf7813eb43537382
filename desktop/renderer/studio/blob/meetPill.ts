import { clamp } from '../../../shared/plain/clamp'
import type { ShapePush } from './blobShape'
import type { PillModel } from './pill'

/** Per second squared and unit of penetration, and per second of the segment's own speed. */
const COLLISION_FORCE = 1500
const PILL_MOMENTUM_TRANSFER = 2
const WOBBLE_STRENGTH = 0.55
/** Pixels between the places tried along the segment's way: a fast one passes nobody by. */
const PILL_SUBSTEP = 8
const MOST_SUBSTEPS = 128

interface Blob {
  x: number
  midY: number
  radius: number
}

interface Contact {
  /** The side to which the blob is pushed. */
  side: 1 | -1
  /** Pixels per second squared. */
  push: number
  strike: ShapePush
}

/** What the segment does to a blob on its way from one place to the next. */
export function meetPill(blob: Blob, pill: PillModel, from: number): Contact | undefined {
  const { x, midY, radius } = blob
  const dy = midY - clamp(midY, pill.y - pill.halfH, pill.y + pill.halfH)
  const steps = clamp(Math.ceil(Math.abs(pill.x - from) / PILL_SUBSTEP), 1, MOST_SUBSTEPS)
  let [nearest, dx] = [Number.POSITIVE_INFINITY, 0]
  for (let i = 0; i <= steps; i++) {
    const place = from + ((pill.x - from) * i) / steps
    const aside = x - clamp(x, place - pill.halfW, place + pill.halfW)
    const distance = Math.hypot(aside, dy)
    if (distance < nearest) [nearest, dx] = [distance, aside]
  }
  if (nearest >= radius) return undefined
  const penetration = (radius - nearest) / radius
  const touches = nearest > 0.001
  let nx = touches ? dx / nearest : 0
  if (Math.abs(nx) < 0.001) nx = (pill.vx || x - pill.x) >= 0 ? 1 : -1
  return {
    side: nx >= 0 ? 1 : -1,
    push: (COLLISION_FORCE + Math.abs(pill.vx) * PILL_MOMENTUM_TRANSFER) * penetration * nx,
    strike: {
      nx,
      ny: touches ? dy / nearest : 0,
      strength: Math.min(penetration * WOBBLE_STRENGTH, 1),
    },
  }
}
