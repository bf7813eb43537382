import { type RefObject, useRef } from 'react'
import { springTowards } from './springTowards'
import { useProximityMotion } from './useProximityMotion'

const SPRING_TAU_MS = 90
const REST_EPSILON_PX = 0.05

/**
 * Makes an element lean towards a pointer within the radius, by `largest` pixels at most. Its
 * stylesheet translates it by `--kw-dx` and `--kw-dy`, without a transition.
 */
export function useMagnetic(
  elementRef: RefObject<HTMLElement | null>,
  radius: number,
  largest: number,
): void {
  const offset = useRef([0, 0])
  useProximityMotion(elementRef, radius, ({ inside, t, ux, uy, passed, still }) => {
    const style = elementRef.current?.style
    const pull = inside ? (1 - t) * largest : 0
    const [x = 0, y = 0] = offset.current
    const next = [
      springTowards(x, pull * ux, passed, SPRING_TAU_MS),
      springTowards(y, pull * uy, passed, SPRING_TAU_MS),
    ]
    const atRest = still || (!inside && next.every((part) => Math.abs(part) < REST_EPSILON_PX))
    offset.current = atRest ? [0, 0] : next
    for (const [index, name] of ['--kw-dx', '--kw-dy'].entries()) {
      if (atRest) style?.removeProperty(name)
      else style?.setProperty(name, `${next[index]}px`)
    }
  })
}
