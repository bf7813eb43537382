/** Near enough to the target to be there. */
const SETTLE_EPSILON = 0.02

/** One step of a movement that slows down as it arrives; both times in milliseconds. */
export function springTowards(
  current: number,
  target: number,
  passed: number,
  timeConstant = 30,
): number {
  const share = 1 - Math.exp(-Math.max(0, passed) / Math.max(1e-6, timeConstant))
  const next = current + (target - current) * share
  return Math.abs(target - next) <= SETTLE_EPSILON ? target : next
}
