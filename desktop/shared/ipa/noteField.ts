import type { StatementSpan } from '../coding/statementSpan'

// A turn's notes of one kind are one text. Each note with a record stands in it on lines of its own; the lines that
// none of them claims are the turn's free note.

/** Whole lines of a field, without the break after the last. */
export type NoteBlock = StatementSpan

const lineStarts = (field: string): number[] => [
  0,
  ...[...field.matchAll(/\n/g)].map(({ index }) => index + 1),
]

/** Where a text stands in a field as whole lines. Blanks around it on them belong to it. */
export function lineBlocks(field: string, needle: string): NoteBlock[] {
  if (!needle) return []
  return lineStarts(field).flatMap((start) => {
    const from = endOfBlanks(field, start)
    if (!field.startsWith(needle, from)) return []
    const end = endOfBlanks(field, from + needle.length)
    return /^(\r?\n|$)/.test(field.slice(end, end + 2)) ? [{ start, end }] : []
  })
}

/** The end of those that begin at a place, if any do. */
function endOfBlanks(field: string, place: number): number {
  const blanks = /[^\S\r\n]*/y
  blanks.lastIndex = place
  blanks.test(field)
  return blanks.lastIndex
}

/** The lines of each text, which no two share. The longest is looked for first: a shorter one can be one of its lines. */
export function claimBlocks(field: string, texts: readonly string[]): (NoteBlock | undefined)[] {
  const claimed: (NoteBlock | undefined)[] = texts.map(() => undefined)
  const isFree = ({ start, end }: NoteBlock) =>
    claimed.every((taken) => !taken || end <= taken.start || taken.end <= start)
  const longestFirst = [...texts.entries()].sort(([, a], [, b]) => b.length - a.length)
  for (const [index, text] of longestFirst) claimed[index] = lineBlocks(field, text).find(isFree)
  return claimed
}

interface FieldLine extends StatementSpan {
  index: number
}

/** The lines that no block covers. */
function freeLines(field: string, claimed: readonly NoteBlock[]): FieldLine[] {
  const starts = lineStarts(field)
  return starts.flatMap((start, index) => {
    const end = (starts[index + 1] ?? field.length + 1) - 1
    const contentEnd = field[end - 1] === '\r' ? end - 1 : end
    const isClaimed = claimed.some(
      (block) => block.start <= start && start < block.end && contentEnd <= block.end,
    )
    return isClaimed ? [] : [{ index, start, end }]
  })
}

interface FreeCore {
  text: string
  /** The lines that hold it, and those that it could have. */
  slots: number[]
  free: number[]
  lines: string[]
}

/** The free note: what is written between the first and the last line that nobody claims. */
export function freeCore(field: string, claimed: readonly NoteBlock[]): FreeCore {
  const lines = field.split('\n')
  const free = freeLines(field, claimed).map(({ index }) => index)
  const isWritten = (index: number) => lines[index]?.trim() !== ''
  const slots = free.slice(free.findIndex(isWritten), free.findLastIndex(isWritten) + 1)
  return { text: slots.map((index) => lines[index]).join('\n'), slots, free, lines }
}

export const replaceNoteBlock = (field: string, { start, end }: NoteBlock, text: string): string =>
  field.slice(0, start) + text + field.slice(end)

/** Takes the break with it, so that no empty line is left. */
export function removeNoteBlock(field: string, block: NoteBlock): string {
  let { start, end } = block
  if (field[end] === '\r') end += 1
  if (field[start - 1] === '\n') start -= 1
  else if (field[end] === '\n') end += 1
  return replaceNoteBlock(field, { start, end }, '')
}

/** Another free note in the place of the last one; the lines of the others stay as they are. */
export function refillFreeText(field: string, claimed: readonly NoteBlock[], text: string): string {
  if (!field) return text
  const { slots, free, lines } = freeCore(field, claimed)
  const given = text ? text.split('\n') : []
  const last = slots.at(-1) ?? free.at(-1) ?? lines.length - 1
  return lines
    .flatMap((line, index) => {
      const slot = slots.indexOf(index)
      const kept = slot < 0 ? [line] : given.slice(slot, slot + 1)
      return index === last ? [...kept, ...given.slice(slots.length)] : kept
    })
    .join('\n')
}
