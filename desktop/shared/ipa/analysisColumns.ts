import { clamp } from '../plain/clamp'

// The table's five columns share its width in percent: statements, words, and three kinds of notes.

export const defaultAnalysisColumns: readonly number[] = [26, 32, 14, 14, 14]
const minimumShares: readonly number[] = [18, 24, 10, 10, 10]

const sum = (numbers: readonly number[]): number =>
  numbers.reduce((total, number) => total + number, 0)

/** What all of them can have beyond their least. */
const ROOM = 100 - sum(minimumShares)

const leastOf = (column: number): number => minimumShares[column] ?? 0

const isWeight = (value: unknown): boolean =>
  typeof value === 'number' && value > 0 && value < 10_000

/** Shares of a hundred from any five weights, none below its least; from anything else, the usual ones. */
export function analysisColumnShares(stored: unknown): number[] {
  const isValid =
    Array.isArray(stored) && stored.length === minimumShares.length && stored.every(isWeight)
  const weights: readonly number[] = isValid ? stored : defaultAnalysisColumns
  const held = new Set<number>()
  for (;;) {
    const isOpen = (_: number, column: number) => !held.has(column)
    const budget = 100 - sum(minimumShares.filter((_, column) => held.has(column)))
    const total = sum(weights.filter(isOpen))
    const shares = weights.map((weight, column) =>
      held.has(column) ? leastOf(column) : (budget * weight) / total,
    )
    const tooNarrow = shares.flatMap((share, column) => (share < leastOf(column) ? [column] : []))
    if (tooNarrow.length === 0) return shares
    for (const column of tooNarrow) held.add(column)
  }
}

/** New shares for columns of these widths when one of them is to have another. The others keep their part of the rest. */
export function resizeAnalysisColumn(
  widths: readonly number[],
  column: number,
  wanted: number,
): number[] {
  const shares = analysisColumnShares(widths)
  const total = sum(widths)
  if (!(column in minimumShares) || !Number.isFinite(wanted) || !(total > 0)) return shares
  const share = clamp((wanted / total) * 100, leastOf(column), leastOf(column) + ROOM)
  const room = ROOM - (share - leastOf(column))
  const spare = shares.map((each, index) => (index === column ? 0 : each - leastOf(index)))
  const allSpare = sum(spare)
  return shares.map((_, index) => {
    if (index === column) return share
    const part = allSpare > 0.00001 ? (spare[index] ?? 0) / allSpare : 1 / (shares.length - 1)
    return leastOf(index) + room * part
  })
}

/** How narrow and how wide a column can be, in pixels as the widths of all are. */
export function analysisColumnLimits(
  widths: readonly number[],
  column: number,
): { min: number; max: number } {
  const total = sum(widths)
  return {
    min: (total * leastOf(column)) / 100,
    max: (total * (leastOf(column) + ROOM)) / 100,
  }
}
