import { clamp } from '../../shared/plain/clamp'
import { Crowd } from './Crowd'
import { type Chip, mapLinkLabelSpan } from './linkGeometry'
import { MAP_BUBBLE_GAP, type MapBody, mapBodyRadius, settle } from './MapBody'
import { passesFor } from './nearBodies'

/** Between some there has to be room for words. */
export type Tether = readonly [from: MapBody, to: MapBody, words?: Chip]

/** Bodies that hang together. */
export interface Cluster {
  members: readonly MapBody[]
  tethers: readonly Tether[]
}

/** In pixels a step. */
const TOP_SPEED = 20

/** Lets the members of a cluster find their places around its middle, with the whole gap between them. */
export function relaxCluster({ members, tethers }: Cluster, gap: number): void {
  const count = members.length
  if (count === 1) return
  const crowd = new Crowd(members, gap - MAP_BUBBLE_GAP)
  const { x, y, vx, vy } = crowd
  const springs = springsOf(members, tethers, gap)
  const [forceX, forceY] = [new Float64Array(count), new Float64Array(count)]
  for (let step = 0; step < Math.min(200, 24_000 / count); step++) {
    gather(forceX, x)
    gather(forceY, y)
    pull(springs, crowd, forceX, forceY)
    repel(crowd, forceX, forceY)
    move(x, vx, forceX)
    move(y, vy, forceY)
    crowd.separate(3)
  }
  crowd.separate(passesFor(count))
  crowd.write()
}

/** Centres a cluster, and scales it so that its typical tether has room for both ends and the gap. */
export function compress({ members, tethers }: Cluster, gap: number): void {
  const ratios = tethers
    .map(([one, other]) => {
      const room = mapBodyRadius(one) + mapBodyRadius(other) + gap
      return Math.hypot(other.x - one.x, other.y - one.y) / room
    })
    .sort((one, other) => one - other)
  const compression = 1 / Math.max(0.4, ratios[Math.floor(ratios.length / 2)] ?? 1)
  const meanX = members.reduce((sum, { x }) => sum + x, 0) / members.length
  const meanY = members.reduce((sum, { y }) => sum + y, 0) / members.length
  for (const member of members) {
    member.x = (member.x - meanX) * compression
    member.y = (member.y - meanY) * compression
    settle(member)
  }
}

/** Gives each member of a cluster a place of its own in a square, in much the order in which they stand. */
export function spread({ members }: Cluster, gap: number): void {
  const rows = Math.ceil(Math.sqrt(members.length))
  const room = members.reduce((sum, member) => sum + (2 * mapBodyRadius(member) + gap) ** 2, 0)
  const pitch = Math.sqrt(room / members.length)
  const across = members.toSorted((one, other) => one.x - other.x)
  for (let column = 0; column * rows < across.length; column++) {
    const own = across.slice(column * rows, (column + 1) * rows)
    own
      .sort((one, other) => one.y - other.y)
      .forEach((member, row) => {
        member.x = (column - (rows - 1) / 2) * pitch
        member.y = (row - (own.length - 1) / 2) * pitch
        settle(member)
      })
  }
}

/** Lets members change places as long as that brings them nearer to those they hang together with: then few links cross. */
export function swapPlaces({ members, tethers }: Cluster): void {
  const beside = new Map<MapBody, MapBody[]>(members.map((member) => [member, []]))
  for (const [one, other] of tethers) {
    beside.get(one)?.push(other)
    beside.get(other)?.push(one)
  }
  const reach = (member: MapBody) =>
    (beside.get(member) ?? []).reduce(
      (sum, { x, y }) => sum + Math.hypot(x - member.x, y - member.y),
      0,
    )
  const swap = (one: MapBody, other: MapBody) => {
    const { x, y } = one
    Object.assign(one, { x: other.x, y: other.y })
    Object.assign(other, { x, y })
  }
  for (let goesOn = true; goesOn; ) {
    goesOn = false
    members.forEach((one, at) => {
      for (const other of members.slice(at + 1)) {
        const before = reach(one) + reach(other)
        swap(one, other)
        if (reach(one) + reach(other) < before - 1) goesOn = true
        else swap(one, other)
      }
    })
  }
}

/** Draws everybody to the middle. */
function gather(force: Float64Array, places: Float64Array): void {
  places.forEach((place, at) => {
    force[at] = -0.0008 * place
  })
}

function move(places: Float64Array, speeds: Float64Array, force: Float64Array): void {
  force.forEach((push, at) => {
    const speed = clamp(((speeds[at] as number) + push) * 0.65, -TOP_SPEED, TOP_SPEED)
    speeds[at] = speed
    places[at] = (places[at] as number) + speed
  })
}

interface Spring {
  from: number
  to: number
  /** Between both middles, without anything between the two. */
  radii: number
  gap: number
  words: Chip
}

const NO_WORDS: Chip = { width: 0, height: 0 }

/** Each tether draws its ends together until only the gap is between them, or its words. */
function springsOf(members: readonly MapBody[], tethers: readonly Tether[], gap: number): Spring[] {
  const indexes = new Map(members.map((member, index) => [member, index]))
  return tethers.map(([from, to, words = NO_WORDS]) => ({
    from: indexes.get(from) as number,
    to: indexes.get(to) as number,
    radii: mapBodyRadius(from) + mapBodyRadius(to),
    ...{ gap, words },
  }))
}

function pull(
  springs: readonly Spring[],
  { x, y }: Crowd,
  forceX: Float64Array,
  forceY: Float64Array,
): void {
  for (const { from, to, radii, gap, words } of springs) {
    const dx = (x[to] as number) - (x[from] as number)
    const dy = (y[to] as number) - (y[from] as number)
    const distance = Math.max(1, Math.hypot(dx, dy))
    const room = Math.max(gap, mapLinkLabelSpan(words, dx / distance, dy / distance))
    const strength = ((distance - radii - room) * 0.055) / distance
    forceX[from] = (forceX[from] as number) + dx * strength
    forceY[from] = (forceY[from] as number) + dy * strength
    forceX[to] = (forceX[to] as number) - dx * strength
    forceY[to] = (forceY[to] as number) - dy * strength
  }
}

function repel({ x, y }: Crowd, forceX: Float64Array, forceY: Float64Array): void {
  for (let at = 0; at < x.length; at++) {
    let [sumX, sumY] = [0, 0]
    for (let after = at + 1; after < x.length; after++) {
      const dx = (x[after] as number) - (x[at] as number) || 0.01
      const dy = (y[after] as number) - (y[at] as number) || 0.01
      const squared = Math.max(1, dx * dx + dy * dy)
      const strength = Math.min(8, 16_000 / squared) / Math.sqrt(squared)
      sumX += dx * strength
      sumY += dy * strength
      forceX[after] = (forceX[after] as number) + dx * strength
      forceY[after] = (forceY[after] as number) + dy * strength
    }
    forceX[at] = (forceX[at] as number) - sumX
    forceY[at] = (forceY[at] as number) - sumY
  }
}
