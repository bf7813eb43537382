export interface Proximity {
  inside: boolean
  /** From 0 at the radius to 1 at the centre. */
  t: number
  /** Points from the centre to the pointer, with length 1. */
  ux: number
  uy: number
}

export const FAR: Proximity = { inside: false, t: 0, ux: 0, uy: 0 }

interface Box {
  left: number
  top: number
  width: number
  height: number
}

/** How close a pointer is to the centre of a box, and on which side. */
export function proximity(pointer: { x: number; y: number }, box: Box, radius: number): Proximity {
  if (!(radius > 0)) return FAR
  const dx = pointer.x - box.left - box.width / 2
  const dy = pointer.y - box.top - box.height / 2
  const distance = Math.hypot(dx, dy)
  if (distance === 0) return { inside: true, t: 1, ux: 0, uy: 0 }
  const inside = distance <= radius
  return { inside, t: inside ? 1 - distance / radius : 0, ux: dx / distance, uy: dy / distance }
}
