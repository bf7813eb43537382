import type { LayoutRequest, ShownMap } from './LayoutRecords'
import type { MapBody } from './MapBody'
import type { MapPoint, MapTransfer } from './MapGraph'

/** A body as it was before a layout, at its own place, and where it was seen. */
interface BodyBefore extends MapBody {
  seen: MapPoint
}

type Before = ReadonlyMap<string, BodyBefore>

/** How small a node comes in. */
const ENTRY_SCALE = 0.82

/** By the id that each has from now on: a transfer can give nodes another one. */
export function bodiesBefore(
  { bodies, seen, isFlying }: ShownMap,
  transfer: MapTransfer | undefined,
): Before {
  const newIds = new Map(
    Object.entries(transfer?.previousIds ?? {}).map(([now, then]) => [then, now]),
  )
  return new Map(
    bodies.map((body) => {
      const id = newIds.get(body.id) ?? body.id
      const place = isFlying ? { x: body.homeX, y: body.homeY } : { x: body.x, y: body.y }
      const { x, y } = seen.get(body.id) ?? body
      return [id, { ...body, ...place, id, seen: { x, y } }]
    }),
  )
}

/** Lets everybody start from where they were seen: newcomers from their parent, and those who leave go to theirs. */
export function comeAndGo(
  arranged: readonly MapBody[],
  before: Before,
  { origin }: LayoutRequest,
  transfer: MapTransfer | undefined,
): MapBody[] {
  const moved = new Set(transfer?.nodeIds)
  const coming = arranged.map((body) => {
    const own = before.get(body.id)
    const from = own?.seen ?? before.get(body.parent ?? '')?.seen ?? body
    const { x, y } = (moved.has(body.id) && origin) || from
    return { ...body, x, y, scale: own ? (own.scale ?? 1) : ENTRY_SCALE }
  })
  const remaining = new Map(arranged.map((body) => [body.id, body]))
  const going = [...before.values()]
    .filter(({ id }) => !remaining.has(id))
    .map(({ seen, ...body }) => {
      const { x, y } = refuge(body, before, remaining) ?? seen
      return { ...body, ...seen, homeX: x, homeY: y, vx: 0, vy: 0, held: false, retiring: true }
    })
  return [...coming, ...going]
}

/** The nearest one above that is still there. */
function refuge(
  body: MapBody,
  before: Before,
  remaining: ReadonlyMap<string, MapBody>,
): MapBody | undefined {
  const seen = new Set<string>()
  let parent = body.parent
  while (parent && !seen.has(parent)) {
    const host = remaining.get(parent)
    if (host) return host
    seen.add(parent)
    parent = before.get(parent)?.parent
  }
  return undefined
}
