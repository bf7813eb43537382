import type { PaperCell, PaperParagraph, PaperRun } from '../document/documentModel'
import { isLeftwards } from '../document/isLeftwards'

/** The two parts of a paragraph, cut before a character; pictures and squares have none of their own. */
export function splitParagraph(
  paragraph: PaperParagraph,
  at: number,
): { head: PaperParagraph; tail: PaperParagraph } {
  const head: PaperRun[] = []
  const tail: PaperRun[] = []
  let done = 0
  for (const run of paragraph.runs) {
    const room = at - done
    done += run.text.length
    if (room <= 0) tail.push(run)
    else if (run.text.length <= room) head.push(run)
    else {
      head.push({ ...run, text: run.text.slice(0, room) })
      tail.push({ ...run, text: run.text.slice(room) })
    }
  }
  // A line break that stands between the parts would leave an empty line in one of them.
  trim(head, head.length - 1, 'trimEnd')
  trim(
    tail,
    tail.findIndex(({ text }) => text),
    'trimStart',
  )
  const leftwards = isLeftwards(paragraph)
  return {
    head: { ...paragraph, runs: head, leftwards, head: true, keepWithNext: false },
    tail: { ...paragraph, runs: tail, leftwards, tail: true },
  }
}

function trim(runs: PaperRun[], at: number, how: 'trimStart' | 'trimEnd'): void {
  const run = runs[at]
  if (run) runs[at] = { ...run, text: run.text[how]() }
}

/** Where a cell is cut: whole paragraphs stay above, and one of them may go on below. */
export function splitCell(
  { kind, paras }: PaperCell,
  place: { paragraph: number; character: number },
): { head: PaperCell; tail: PaperCell } {
  const above = paras.slice(0, place.paragraph)
  const cut = paras[place.paragraph]
  const below = paras.slice(place.paragraph + 1)
  if (!cut) return { head: { kind, paras }, tail: { kind, paras: [] } }
  if (place.character === 0) {
    return { head: { kind, paras: above }, tail: { kind, paras: [cut, ...below] } }
  }
  const { head, tail } = splitParagraph(cut, place.character)
  return { head: { kind, paras: [...above, head] }, tail: { kind, paras: [tail, ...below] } }
}
