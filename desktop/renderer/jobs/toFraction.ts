import { clamp } from '../../shared/plain/clamp'

/** Progress as something that can be drawn: from 0 to 1. */
export const toFraction = (progress: number): number =>
  Number.isFinite(progress) ? clamp(progress, 0, 1) : 0
