import { sameEnds } from '../plain/sameEnds'
import { spokenText } from './spokenText'
import type { TextChange } from './textChanges'

type Turns = readonly { id: string; text: string }[]

/**
 * What was probably changed between two copies of an interview, one after the other: from the first to the last character
 * that differs in each turn. Splits and joins are found exactly.
 */
export function changesBetween(before: Turns, after: Turns): TextChange[] {
  const [rows, rowsNow] = [rowsOf(before, after), rowsOf(after, before)]
  const isSameOrder =
    rows.length === rowsNow.length && rows.every(([turn], at) => turn?.id === rowsNow[at]?.[0]?.id)
  if (!isSameOrder) return changesIn(spokenText(before), spokenText(after))
  let start = 0
  return rows.flatMap((row, at) => {
    const is = spokenText(rowsNow[at] ?? [])
    const changes = changesIn(spokenText(row), is, start)
    start += is.length + 1
    return changes
  })
}

/** Each turn that another copy of the interview has too, with those below it that it hasn't got. */
function rowsOf(turns: Turns, others: Turns): Turns[] {
  const known = new Set(others.map(({ id }) => id))
  const starts = turns.flatMap(({ id }, at) => (at === 0 || known.has(id) ? at : []))
  return starts.map((start, at) => turns.slice(start, starts[at + 1]))
}

function changesIn(was: string, is: string, start = 0): TextChange[] {
  if (was === is) return []
  if (was.replace(/\s+/g, '') === is.replace(/\s+/g, '')) return changedBlanks(was, is, start)
  const same = sameEnds(was, is)
  const differing = (text: string) => text.slice(same.start, text.length - same.end)
  return [{ at: start + same.start, was: differing(was), is: differing(is) }]
}

/** Between texts that say the same otherwise. */
function changedBlanks(was: string, is: string, start: number): TextChange[] {
  const changes: TextChange[] = []
  for (let [then, now] = [0, 0]; then < was.length || now < is.length; then++, now++) {
    const blanks = { at: start + now, was: blanksAt(was, then), is: blanksAt(is, now) }
    if (blanks.was !== blanks.is) changes.push(blanks)
    then += blanks.was.length
    now += blanks.is.length
  }
  return changes
}

function blanksAt(text: string, start: number): string {
  let end = start
  while (/\s/.test(text.charAt(end))) end++
  return text.slice(start, end)
}
