import type { Code } from '../../../shared/coding/codes'
import { addTo } from '../../../shared/plain/addTo'
import { byId } from '../../../shared/plain/byId'
import { clamp } from '../../../shared/plain/clamp'
import { mapValues } from '../../../shared/plain/mapValues'
import type { MapPlaces, MapPoint } from '../../map/MapGraph'
import { type Box, overlaps } from './arrangement/boxes'
import { orderThemes } from './arrangement/orderThemes'
import type { MapTheme } from './themesOnMap'

// An earlier map stood themes in rows, each with a heading and its codes below, and stored where their upper left
// corners were dragged. It is laid out once more, so that whoever arranged it finds the themes where they were.

const KEY = 'rta:'

/** Pixels of that map. */
const MARGIN = 36
const WIDTH = 1080
const GAP = 10
const BETWEEN = { blocks: 84, rows: 88 } as const
/** A theme that was never dragged makes room for the others in such steps. */
const STEP = 40
const MOST_STEPS = 400

interface Size {
  width: number
  height: number
}

function pillSize(name: string): Size {
  const text = Math.ceil(Math.max(1, name.length) * 6.9)
  const room = 196
  return text <= room
    ? { width: Math.max(96, text + 44), height: 30 }
    : { width: 240, height: 14 + 16 * Math.ceil(text / room) }
}

function headingSize(name: string): Size {
  const text = Math.ceil(Math.max(12, name.length) * 8.6)
  const width = clamp(text + 40, 200, 264)
  const lines = Math.max(1, Math.ceil(text / (width - 32)))
  return { width, height: 20 + 22 * lines + 22 }
}

/** Of pills in one column, or in two when there are many. */
function stackSize(pills: readonly Size[]): Size {
  const columns = pills.length > 6 ? 2 : 1
  const half = Math.ceil(pills.length / columns)
  const stacks = columns === 2 ? [pills.slice(0, half), pills.slice(half)] : [pills]
  const widths = stacks.map((stack) => Math.max(0, ...stack.map(({ width }) => width)))
  const heights = stacks.map(
    (stack) => stack.reduce((all, { height }) => all + height + GAP, 0) - GAP,
  )
  return {
    width: widths.reduce((all, width) => all + width, GAP * (columns - 1)),
    height: Math.max(0, ...heights),
  }
}

interface Block extends Size {
  id: string
  heading: Size
}

/** The heading of each theme, by theme id, around the middle of them all; nothing when none was ever dragged. */
export function earlierPlaces(
  themes: readonly MapTheme[],
  codes: readonly Code[],
  positions: MapPlaces,
): MapPlaces | undefined {
  const stored = new Map<string, MapPoint>()
  for (const { id } of themes) {
    const place = positions[KEY + id]
    if (place) stored.set(id, place)
  }
  if (stored.size === 0) return undefined
  const boxes = layOut(themes, codes, stored)
  const centres = new Map(
    boxes.map(({ id, x, y, width, heading }) => [
      id,
      { x: x + width / 2, y: y + heading.height / 2 },
    ]),
  )
  const mean = (axis: 'x' | 'y') =>
    [...centres.values()].reduce((all, centre) => all + centre[axis], 0) / centres.size
  const [x, y] = [mean('x'), mean('y')]
  return mapValues(Object.fromEntries(centres), (centre) => ({
    x: Math.round(centre.x - x),
    y: Math.round(centre.y - y),
  }))
}

function layOut(
  themes: readonly MapTheme[],
  codes: readonly Code[],
  stored: ReadonlyMap<string, MapPoint>,
): (Block & Box)[] {
  const known = byId(codes)
  const ordered = orderThemes(
    themes.map((theme) => ({ ...theme, codeIds: theme.codeIds.filter((id) => known.has(id)) })),
  )
  const holders = new Map<string, string[]>()
  for (const { id, codeIds } of ordered) for (const codeId of codeIds) addTo(holders, codeId, id)
  const pillOf = (codeId: string) => pillSize(known.get(codeId)?.name ?? '')

  const blocks = ordered.map(({ id, name, codeIds }): Block => {
    const heading = headingSize(name)
    const own = codeIds.filter((codeId) => holders.get(codeId)?.length === 1)
    const stack = stackSize(own.map(pillOf))
    return {
      id,
      heading,
      width: Math.max(heading.width, stack.width),
      height: heading.height + (own.length > 0 ? GAP + stack.height : 0),
    }
  })
  const shared = [...holders].flatMap(([codeId, holders]) =>
    holders.length > 1 ? [{ holders, height: pillOf(codeId).height + GAP }] : [],
  )
  const inRows = placeRows(blocks, shared)
  const placed = blocks.flatMap((block) => {
    const place = stored.get(block.id)
    return place ? [{ ...block, ...place }] : []
  })
  for (const block of inRows) {
    if (stored.has(block.id)) continue
    const box = { ...block }
    const isNear = () => placed.some((other) => overlaps(box, other, STEP))
    for (let step = 0; step < MOST_STEPS && isNear(); step++) box.x += STEP
    placed.push(box)
  }
  return placed
}

/** Codes that several themes held stood below the row in which the last of these is. */
function placeRows(
  blocks: readonly Block[],
  shared: readonly { holders: readonly string[]; height: number }[],
): (Block & Box)[] {
  const rows: (Block & Box)[][] = []
  let x = MARGIN
  for (const block of blocks) {
    const row = rows.at(-1)
    const isFull = row && x + block.width > WIDTH - MARGIN
    if (!row || isFull) {
      x = MARGIN
      rows.push([{ ...block, x, y: 0 }])
    } else row.push({ ...block, x, y: 0 })
    x += block.width + BETWEEN.blocks
  }
  const met = new Set<string>()
  let y = MARGIN
  return rows.flatMap((row) => {
    const top = y
    const isHere = new Set(row.map(({ id }) => id))
    for (const id of isHere) met.add(id)
    const band = shared
      .filter(
        ({ holders }) => holders.some((id) => isHere.has(id)) && holders.every((id) => met.has(id)),
      )
      .reduce((all, { height }) => all + height, 0)
    y += Math.max(...row.map(({ height }) => height)) + (band > 0 ? 24 + band : 0) + BETWEEN.rows
    return row.map((block) => ({ ...block, y: top }))
  })
}
