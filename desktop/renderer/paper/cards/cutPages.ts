import type { Grid } from './cardSizes'
import type { CutChoice } from './chooseCut'
import type { CutCard, CutRun } from './cutRuns'

type Cell = CutCard | undefined

/** A page of cards, row by row. */
export interface CutPage {
  kind: CutRun['kind']
  cells: Cell[]
}

export const cutPages = (runs: readonly CutRun[], { grid }: Pick<CutChoice, 'grid'>): CutPage[] =>
  runs.flatMap(({ kind, groups }) =>
    layCells(groups, grid, kind === 'themes').map((cells) => ({ kind, cells })),
  )

/** Cards one after the other; each group can begin on a row of its own. */
export function layCells(
  groups: readonly CutCard[][],
  { cols, rows }: Grid,
  eachOnNewRow: boolean,
): Cell[][] {
  const perPage = cols * rows
  const cells: Cell[] = []
  const fillTo = (multiple: number) => {
    while (cells.length % multiple !== 0) cells.push(undefined)
  }
  for (const group of groups) {
    if (eachOnNewRow) fillTo(cols)
    // A theme's own card doesn't stand alone at the end of a page.
    const isLastCell = cells.length % perPage === perPage - 1
    if (eachOnNewRow && isLastCell && group.length > 1) fillTo(perPage)
    cells.push(...group)
  }
  fillTo(perPage)
  return Array.from({ length: cells.length / perPage }, (_, page) =>
    cells.slice(page * perPage, (page + 1) * perPage),
  )
}

/** As the backs of a row lie when the sheet is turned over its long edge. */
export const mirrorCells = (cells: readonly Cell[], cols: number): Cell[] =>
  cells.map((_, place) => {
    const column = place % cols
    return cells[place - column + (cols - 1 - column)]
  })
