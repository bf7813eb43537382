import { addTo } from '../../shared/plain/addTo'
import type { MapBody } from './MapBody'
import type { MapLink } from './MapGraph'

export interface DragTether {
  /** Indexes of bodies. */
  source: number
  target: number
  /** At the start of the drag. */
  length: number
  /** Between two equals, of whom neither hangs under the other. */
  soft: boolean
}

/** Who hangs on whom, as seen from a body that is dragged. */
export interface LinkedFamily {
  /** Everybody who is linked to it in some way, and itself. */
  connected: ReadonlySet<number>
  tethers: readonly DragTether[]
  parents: ReadonlyMap<number, number>
  /** Itself, and all that it hangs under. */
  chain: ReadonlySet<number>
  /** Itself, and all that hangs below it. */
  below: ReadonlySet<number>
  countBelow: (index: number) => number
}

export function linkedFamily(
  bodies: readonly MapBody[],
  links: readonly MapLink[],
  grabbed: number,
): LinkedFamily {
  const tethers = tethersBetween(bodies, links)
  const [beside, children] = [new Map<number, number[]>(), new Map<number, number[]>()]
  const parents = new Map<number, number>()
  for (const { source, target, soft } of tethers) {
    addTo(beside, source, target)
    addTo(beside, target, source)
    if (soft) continue
    addTo(children, source, target)
    parents.set(target, source)
  }
  const connected = reach(grabbed, (index) => beside.get(index))
  return {
    connected,
    tethers: tethers.filter(({ source }) => connected.has(source)),
    parents,
    chain: reach(grabbed, (index) => {
      const parent = parents.get(index)
      return parent === undefined ? [] : [parent]
    }),
    below: reach(grabbed, (index) => children.get(index)),
    countBelow: counter(children),
  }
}

function tethersBetween(bodies: readonly MapBody[], links: readonly MapLink[]): DragTether[] {
  const indexes = new Map(bodies.map(({ id }, index) => [id, index]))
  const related = new Set<string>()
  return links.flatMap(({ source, target, kind }) => {
    const [from, to] = [indexes.get(source) ?? -1, indexes.get(target) ?? -1]
    const [one, other] = [bodies[from], bodies[to]]
    if (!one || !other) return []
    const soft = kind === 'relation' || kind === 'relation-memo'
    // Two that are related both ways hold each other once.
    if (soft && related.has(`${to}>${from}`)) return []
    if (soft) related.add(`${from}>${to}`)
    const length = Math.hypot(other.x - one.x, other.y - one.y)
    return [{ source: from, target: to, length, soft }]
  })
}

/** The set grows while it is gone through, so that circles end. */
function reach(first: number, next: (index: number) => readonly number[] | undefined): Set<number> {
  const found = new Set(first < 0 ? [] : [first])
  for (const index of found) for (const further of next(index) ?? []) found.add(further)
  return found
}

function counter(children: ReadonlyMap<number, readonly number[]>): (index: number) => number {
  const counts = new Map<number, number>()
  function count(index: number): number {
    const known = counts.get(index)
    if (known !== undefined) return known
    // Until it is counted: a circle ends here.
    counts.set(index, 0)
    const below = (children.get(index) ?? []).reduce((sum, child) => sum + 1 + count(child), 0)
    counts.set(index, below)
    return below
  }
  return count
}
