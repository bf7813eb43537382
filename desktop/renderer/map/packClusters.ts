/*
 * Arranges clusters in rows by trying many row widths for two orders, by height and by area, and
 * keeping the layout that can be shown at the largest scale. Boxes are measured once at the start,
 * and bodies move only after the best layout is found, so the attempts don't influence each other.
 * Each cluster is shifted as a whole, which keeps the arrangement inside it.
 */
import type { MapBody } from './MapBody'
import { boxAround, type MapBox } from './mapCamera'
import { isLarge } from './nearBodies'

/** Viewport pixels at the sides that stay free. */
const MARGINS = 72
const ATTEMPTS = 32

interface Cluster extends MapBox {
  members: readonly MapBody[]
}

interface Rows {
  width: number
  height: number
  /** The upper left corner of each cluster. */
  places: { left: number; top: number }[]
}

/** Puts clusters in rows, tops aligned, so that the viewport shows all of them as large as it can. */
export function packClusters(
  clusters: readonly (readonly MapBody[])[],
  gutter: number,
  viewportWidth: number,
  viewportHeight: number,
): void {
  const boxes = clusters.map((members) => ({ members, ...boxAround(members) }))
  const widest = Math.max(...boxes.map(({ width }) => width))
  // Starts at minus one gutter because n clusters have only n - 1 gutters between them.
  const full = boxes.reduce((sum, { width }) => sum + width + gutter, -gutter)
  const roomX = Math.max(1, viewportWidth - MARGINS)
  const roomY = Math.max(1, viewportHeight - MARGINS)
  // Of very many, even the first few hundred would make too long a row.
  const isMany = isLarge(clusters.length)

  let best: { scale: number; order: readonly Cluster[]; rows: Rows } | undefined
  for (const order of [sortBy(boxes, ({ height }) => height), sortBy(boxes, area)]) {
    for (let attempt = 0; attempt <= ATTEMPTS; attempt++) {
      // Goes from the widest cluster alone to everything in one row. Squaring puts more attempts
      // at narrow rows: from 200 to 1,000, attempt 8 gives 250 instead of 400.
      const limit = widest + (full - widest) * (attempt / ATTEMPTS) ** (isMany ? 2 : 1)
      const rows = layRows(order, limit, gutter)
      const scale = Math.min(roomX / rows.width, roomY / rows.height)
      // On a tie the earlier attempt stays, so the narrower limit and the order by height win.
      if (!best || scale > best.scale) best = { scale, order, rows }
    }
  }
  best?.order.forEach((cluster, at) => {
    const { left, top } = best.rows.places[at] as { left: number; top: number }
    // Places are upper left corners while a cluster's own point is its centre, hence the half
    // sides.
    const [right, down] = [
      left - cluster.x + cluster.width / 2,
      top - cluster.y + cluster.height / 2,
    ]
    for (const member of cluster.members) {
      member.x += right
      member.y += down
    }
  })
}

const area = ({ width, height }: MapBox) => width * height

const { compare } = new Intl.Collator()

/** The largest first. */
const sortBy = (clusters: readonly Cluster[], size: (cluster: Cluster) => number) =>
  clusters.toSorted(
    (one, other) =>
      size(other) - size(one) || compare(one.members[0]?.id ?? '', other.members[0]?.id ?? ''),
  )

function layRows(clusters: readonly MapBox[], limit: number, gutter: number): Rows {
  let [left, top, tallest, widest] = [0, 0, 0, 0]
  const places = clusters.map(({ width, height }) => {
    // The first cluster of a row never wraps, or a row could stay empty. The small allowance
    // absorbs rounding in the limit.
    if (left > 0 && left + width > limit + 0.001) {
      top += tallest + gutter
      left = 0
      tallest = 0
    }
    const place = { left, top }
    widest = Math.max(widest, left + width)
    tallest = Math.max(tallest, height)
    left += width + gutter
    return place
  })
  return { width: widest, height: top + tallest, places }
}
