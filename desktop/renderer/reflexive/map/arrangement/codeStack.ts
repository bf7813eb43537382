import type { MapNode, MapPlaces } from '../../../map/MapGraph'

/** Between codes, in pixels of the map whatever its spacing. */
export const CODE_GAP = 10

/** Beyond as many, codes stand in two columns. */
const MOST_IN_COLUMN = 6

/** The codes that hang from a card. */
export interface CodeStack {
  columns: readonly { codes: readonly MapNode[]; width: number }[]
  width: number
  height: number
}

const sum = (numbers: readonly number[]): number => numbers.reduce((all, one) => all + one, 0)
const withGaps = (lengths: readonly number[]): number =>
  sum(lengths) + CODE_GAP * Math.max(0, lengths.length - 1)

export function stackCodes(codes: readonly MapNode[]): CodeStack {
  const half = codes.length > MOST_IN_COLUMN ? Math.ceil(codes.length / 2) : codes.length
  const columns = [codes.slice(0, half), codes.slice(half)]
    .filter(({ length }) => length > 0)
    .map((codes) => ({ codes, width: Math.max(...codes.map(({ width }) => width)) }))
  return {
    columns,
    width: withGaps(columns.map(({ width }) => width)),
    height: Math.max(0, ...columns.map(({ codes }) => withGaps(codes.map(({ height }) => height)))),
  }
}

/** The places of all codes of a stack that has its upper left corner here. */
export function hangCodes({ columns }: CodeStack, left: number, top: number): MapPlaces {
  const places: MapPlaces = {}
  let x = left
  for (const { codes, width } of columns) {
    let y = top
    for (const { id, height } of codes) {
      places[id] = { x: x + width / 2, y: y + height / 2 }
      y += height + CODE_GAP
    }
    x += width + CODE_GAP
  }
  return places
}
