/** The value kept between two bounds; the high one wins where they cross. */
export const clamp = (value: number, low: number, high: number): number =>
  Math.min(Math.max(value, low), high)
