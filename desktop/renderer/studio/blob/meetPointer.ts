import type { ShapePush } from './blobShape'

/** Pixels: nearer than this, the pointer pushes. */
export const CURSOR_REPULSION_RADIUS = 76

/** Pixels per second squared. */
const CURSOR_FORCE = 1400
const CURSOR_NEAR_FORCE = 4200
const CURSOR_FALLOFF_POWER = 4
/** A share more for each 100 pixels a second with which the pointer comes nearer. */
const CURSOR_VELOCITY_GAIN = 0.35
const FASTEST_APPROACH = 2400
/** Blob radii. */
const CURSOR_NEAR_REACH = 2.4
/** Pixels between the pointer and the blob's edge. */
export const POINTER_CLEARANCE = 3

/** In pixels from the bar's corner, and pixels a second. */
export interface Pointer {
  x: number
  y: number
  vx: number
  vy: number
}

interface Meeting {
  /** Along the bar, in pixels per second squared. */
  push: number
  presses: boolean
  dent?: ShapePush
}

interface Blob {
  x: number
  vx: number
  midY: number
  radius: number
}

export function meetPointer(blob: Blob, pointer: Pointer | undefined): Meeting {
  const apart = pointer && Math.hypot(blob.x - pointer.x, blob.midY - pointer.y)
  // Also when a place isn't a number.
  if (!pointer || !(Number(apart) < CURSOR_REPULSION_RADIUS)) return { push: 0, presses: false }
  const distance = Number(apart)
  const [ux, uy] = awayFrom(pointer, blob, distance)
  const falloff = 1 - distance / CURSOR_REPULSION_RADIUS
  const standing = CURSOR_FORCE * falloff ** CURSOR_FALLOFF_POWER
  const approach = Math.min(Math.max(pointer.vx * ux + pointer.vy * uy, 0), FASTEST_APPROACH)
  let push = standing * (1 + (CURSOR_VELOCITY_GAIN * approach) / 100) * ux
  const reach = CURSOR_NEAR_REACH * blob.radius
  const presses = distance < reach
  if (presses) {
    const squeeze = reach / Math.max(distance, POINTER_CLEARANCE) - 1
    push += CURSOR_NEAR_FORCE * squeeze ** 2 * ux
  }
  const strength = Math.min(2 * falloff ** 2, 1)
  return { push, presses, dent: { nx: -ux, ny: -uy, strength } }
}

/** The direction from the pointer to the blob; sideways when it is right on it. */
function awayFrom(pointer: Pointer, blob: Blob, distance: number): [x: number, y: number] {
  if (distance > 0.001) {
    return [(blob.x - pointer.x) / distance, (blob.midY - pointer.y) / distance]
  }
  return [(pointer.vx || blob.vx) >= 0 ? 1 : -1, 0]
}
