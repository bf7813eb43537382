/** A label or note to be placed beside its passage; lengths are pixels from one origin. */
export interface MarginItem {
  key: string
  /** Where the first line of its passage is. */
  y: number
  height: number
  /** Of items at nearly the same height, the smallest rank comes first. */
  rank?: number
}

interface MarginLayout {
  /** The top of each item, by key. */
  positions: Map<string, number>
  bottom: number
}

/** Items no further apart than this count as level. */
const LEVEL = 3

/** Every item beside its passage, or as soon below it as those above leave room. `from` is where these end. */
export function layoutMargin(
  items: readonly MarginItem[],
  gap = 4,
  from = Number.NEGATIVE_INFINITY,
): MarginLayout {
  const positions = new Map<string, number>()
  let floor = from + gap
  let bottom = 0
  for (const { key, y, height } of [...items].sort(inOrder)) {
    const top = Math.max(y, floor)
    positions.set(key, top)
    floor = top + height + gap
    bottom = Math.max(bottom, top + height)
  }
  return { positions, bottom }
}

function inOrder(a: MarginItem, b: MarginItem): number {
  if (Math.abs(a.y - b.y) > LEVEL) return a.y - b.y
  return (a.rank ?? 0) - (b.rank ?? 0) || a.y - b.y || a.key.localeCompare(b.key)
}
