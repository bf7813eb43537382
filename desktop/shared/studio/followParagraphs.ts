import { sameEnds } from '../plain/sameEnds'

/** By extract id: how many paragraphs come before a quotation. */
type Places = Readonly<Record<string, number>>

/** Paragraphs from `from` up to `to` were replaced by `count` others. */
interface Rewritten {
  from: number
  to: number
  count: number
}

/**
 * Where quotations stand once the account around them is rewritten: beside the paragraphs that they stood beside.
 * What is written at the end of the text moves none.
 */
export function followParagraphs(
  places: Places,
  before: readonly string[],
  after: readonly string[],
): Record<string, number> {
  const rewritten = compare(before, after).filter(({ to }) => to < before.length)
  const follow = (place: number) =>
    rewritten.reduce((moved, { from, to, count }) => {
      if (place <= from) return moved
      const within = Math.min(place, to) - from
      return moved + (place >= to ? count : Math.min(within, count)) - within
    }, place)
  return Object.fromEntries(Object.entries(places).map(([id, place]) => [id, follow(place)]))
}

/** Each run of paragraphs that are no longer there or are new, first to last. */
function compare(before: readonly string[], after: readonly string[]): Rewritten[] {
  const runs: Rewritten[] = []
  let [from, start] = [0, 0]
  const ends: Common = [before.length, after.length]
  for (const [kept, now] of [...commonParagraphs(before, after), ends]) {
    if (kept > from || now > start) runs.push({ from, to: kept, count: now - start })
    from = kept + 1
    start = now + 1
  }
  return runs
}

/** The place of one paragraph in both texts. */
type Common = [before: number, after: number]

/** As many paragraphs as stand in both texts in the same order, with their place in each. */
function commonParagraphs(before: readonly string[], after: readonly string[]): Common[] {
  const { start: head, end: tail } = sameEnds(before, after)
  const [rows, columns] = [before.length - head - tail, after.length - head - tail]
  // longest[row][column]: how many are common from there to the end.
  const longest = Array.from({ length: rows + 1 }, () => new Uint32Array(columns + 1))
  const at = (row: number, column: number) => longest[row]?.[column] ?? 0
  for (let row = rows - 1; row >= 0; row--) {
    for (let column = columns - 1; column >= 0; column--) {
      const line = longest[row] as Uint32Array
      line[column] =
        before[head + row] === after[head + column]
          ? at(row + 1, column + 1) + 1
          : Math.max(at(row + 1, column), at(row, column + 1))
    }
  }

  const common: Common[] = Array.from({ length: head }, (_, index) => [index, index])
  let [row, column] = [0, 0]
  while (row < rows && column < columns) {
    if (before[head + row] === after[head + column]) common.push([head + row++, head + column++])
    else if (at(row + 1, column) >= at(row, column + 1)) row++
    else column++
  }
  for (let back = tail; back > 0; back--) common.push([before.length - back, after.length - back])
  return common
}
