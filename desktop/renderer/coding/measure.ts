import { read, safeRemove, safeWrite } from '../frame/pageStorage'

/** How wide a text is set, in rem. */
export const DEFAULT_MEASURE = 33
export const MIN_MEASURE = 24
const MAX_MEASURE = 64
export const MEASURE_KEY = 'kw-rta-measure'
/** Pixels beside the text for what stands in its margin. */
export const MARGIN_ROOM = 216

/** In quarters of a rem. */
export function clampMeasure(rem: number, most = MAX_MEASURE): number {
  const ceiling = Math.max(MIN_MEASURE, Math.min(MAX_MEASURE, most))
  const wished = Number.isFinite(rem) ? rem : DEFAULT_MEASURE
  return Math.round(Math.max(MIN_MEASURE, Math.min(ceiling, wished)) * 4) / 4
}

/** The widest text that a width in pixels has room for. */
export function roomFor(width: number, pixelsPerRem: number, room = MARGIN_ROOM): number {
  if (!(pixelsPerRem > 0)) return MAX_MEASURE
  return Math.max(MIN_MEASURE, Math.min(MAX_MEASURE, (width - room) / pixelsPerRem))
}

/** The text is centred: dragging its left edge by so many pixels moves both. */
export const measureAfterDrag = (
  start: number,
  dragged: number,
  pixelsPerRem: number,
  most = MAX_MEASURE,
): number => clampMeasure(pixelsPerRem > 0 ? start - (2 * dragged) / pixelsPerRem : start, most)

/** About how many letters fit in a line. */
export const lineCharacters = (rem: number): number => Math.round(rem * 2)

export function readMeasure(key = MEASURE_KEY): number {
  const stored = read(key).trim()
  return stored ? clampMeasure(Number(stored)) : DEFAULT_MEASURE
}

export function saveMeasure(rem: number, key = MEASURE_KEY): void {
  if (rem === DEFAULT_MEASURE) safeRemove(key)
  else safeWrite(key, String(clampMeasure(rem)))
}
