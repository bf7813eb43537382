import { type RefObject, useEffect } from 'react'
import { clamp } from '../../shared/plain/clamp'
import { isStill } from '../frame/motion/isStill'
import { getLatestPointer, subscribe } from '../frame/motion/pointerStore'
import { springTowards } from '../frame/motion/springTowards'

const TIME_CONSTANT_MS = 110
const FIRST_FRAME_MS = 16
/** After a pause the light never jumps. */
const LONGEST_FRAME_MS = 64
const SETTLED = 0.003

interface RimLightOptions {
  /** How far from the element the pointer is felt, in pixels. */
  reach?: number
  /** The element is there. */
  ready?: boolean
}

/**
 * Lights the rim of an element where the pointer comes near it. Its stylesheet draws that from `--rim-a`, the
 * strength from 0 to 1, and from the pointer's place in the element, `--rim-x` and `--rim-y`.
 */
export function useRimLight(
  lit: RefObject<HTMLElement | null>,
  { reach = 140, ready = true }: RimLightOptions = {},
): void {
  useEffect(() => {
    if (ready && lit.current) return light(lit.current, reach)
  }, [lit, reach, ready])
}

function light(element: HTMLElement, reach: number): () => void {
  let strength = 0
  let request = 0
  let last: number | undefined

  function show(name: 'a' | 'x' | 'y', value: string) {
    element.style.setProperty(`--rim-${name}`, value)
  }

  /** Puts the light where the pointer is, and tells how strong it should be there. */
  function aim(): number {
    const pointer = isStill() ? undefined : getLatestPointer()
    const box = element.getBoundingClientRect()
    const target = rimStrength(pointer, box, reach)
    if (pointer && target > 0) {
      show('x', `${Math.round(pointer.x - box.left)}px`)
      show('y', `${Math.round(pointer.y - box.top)}px`)
    }
    return target
  }

  function wake() {
    if (aim() !== strength && !request) request = requestAnimationFrame(step)
  }

  function step(now: number) {
    const passed = last === undefined ? FIRST_FRAME_MS : Math.min(now - last, LONGEST_FRAME_MS)
    const target = aim()
    strength = springTowards(strength, target, passed, TIME_CONSTANT_MS)
    show('a', strength.toFixed(3))
    const isMoving = Math.abs(target - strength) > SETTLED
    last = isMoving ? now : undefined
    request = isMoving ? requestAnimationFrame(step) : 0
  }

  show('a', '0')
  const unsubscribe = subscribe(wake, wake)
  return () => {
    unsubscribe()
    cancelAnimationFrame(request)
  }
}

interface Box {
  left: number
  top: number
  right: number
  bottom: number
}

/** Full over the element, and fading with the distance from its edge. */
function rimStrength(
  pointer: { x: number; y: number } | undefined,
  { left, top, right, bottom }: Box,
  reach: number,
): number {
  if (!pointer) return 0
  const away = Math.hypot(
    pointer.x - clamp(pointer.x, left, right),
    pointer.y - clamp(pointer.y, top, bottom),
  )
  return clamp(1 - away / reach, 0, 1)
}
