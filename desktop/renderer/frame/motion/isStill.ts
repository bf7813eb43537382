import { isCoarsePointer } from './pointerStore'
import { prefersReducedMotion } from './prefersReducedMotion'

/** Whether nothing may move with the pointer: by wish, or because a finger points. */
export const isStill = (): boolean => prefersReducedMotion() || isCoarsePointer()
