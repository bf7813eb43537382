import { clamp } from '../../../shared/plain/clamp'
import { labelFromAfar } from '../labelFromAfar'
import { alongLink, type Chip, type ShownBody, SPOTS, straightLink } from '../linkGeometry'
import type { MapPoint } from '../MapGraph'

/** A straight link with a name. */
interface NamedLink {
  key: string
  label: string
  ends: readonly [ShownBody, ShownBody]
}

export interface LabelSpot {
  /** Of the way from one end of the link to the other. */
  share: number
  /** How wide the label can be there, in world pixels. */
  room: number
}

/** World pixels where nothing else is. */
const MORE_THAN_ENOUGH = 1000

interface Box extends MapPoint, Chip {}

/**
 * Keeps the names of nodes readable, and those of links where there is room: each stands as near to the middle of its
 * link as it covers no other name, or else where it has the most room. It is as large as it gets, seen from afar, so that
 * it can stay there at every scale.
 */
export function spotsOfLabels(
  links: readonly NamedLink[],
  bodies: readonly ShownBody[],
): Map<string, LabelSpot> {
  const taken = bodies.map(wordsOf)
  return new Map(
    links.map(({ key, label, ends }) => {
      const chip = labelFromAfar(label)
      const link = straightLink(...ends)
      let best: LabelSpot = { share: 0.5, room: Number.NEGATIVE_INFINITY }
      for (const share of SPOTS) {
        const room = roomAt(alongLink(link, share), chip.height, taken)
        if (room > best.room + 1) best = { share, room }
        if (best.room >= chip.width) break
      }
      const width = clamp(best.room, 0, chip.width)
      taken.push({ ...alongLink(link, best.share), width, height: chip.height })
      return [key, best]
    }),
  )
}

/** In a circle, words stay away from the edge. */
const wordsOf = ({ x, y, width, height }: ShownBody): Box =>
  width === height ? { x, y, width: 0.8 * width, height: 0.6 * height } : { x, y, width, height }

/** How wide something of a height can be around a point until it covers one of these; below 0 within one. */
const roomAt = ({ x, y }: MapPoint, height: number, taken: readonly Box[]): number =>
  taken.reduce(
    (room, box) =>
      Math.abs(box.y - y) < (box.height + height) / 2
        ? Math.min(room, 2 * Math.abs(box.x - x) - box.width)
        : room,
    MORE_THAN_ENOUGH,
  )
