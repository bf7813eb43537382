/** How near the play head is to a tick, 0 to 1; all three as shares of the recording. */
export function tickNearness(tick: number, head: number, radius: number): number {
  const distance = Math.abs(tick - head)
  if (!(radius > 0) || distance >= radius) return 0
  return (1 + Math.cos((Math.PI * distance) / radius)) / 2
}

/** The share of the recording within which a tick feels the play head: on a short bar, some pixels at least. */
export const tickRadius = (width: number, share = 0.028, pixels = 16): number =>
  width > 0 ? Math.max(share, pixels / width) : share
