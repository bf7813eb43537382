/*
 * Walks once through the highlights by their start and cuts the text at their edges, so that the
 * runs cover it from end to end without overlap. How far it has been cut is kept in done, which
 * never moves back.
 */
import type { StatementHighlight } from '../../../shared/export/documentPayloads'
import type { Look, PaperRun } from './documentModel'
import { paperColour, words } from './paragraphs'

type Highlight = Pick<StatementHighlight, 'start' | 'end'> & { fill?: string }

/** The runs of a text, its highlighted words filled. Where two overlap, the first keeps what they share. */
export function highlighted(
  text: string,
  highlights: readonly Highlight[] = [],
  look: Look = {},
): PaperRun[] {
  const runs: PaperRun[] = []
  let done = 0
  const take = (end: number, more?: Look) => {
    if (end > done) runs.push(words(text.slice(done, end), { ...look, ...more }))
    done = end
  }
  const inOrder = highlights
    .map(({ start, end, fill }) => ({ start: Math.trunc(start), end: Math.trunc(end), fill }))
    .filter(({ start, end }) => Number.isFinite(start) && Number.isFinite(end) && start >= 0)
    .sort((a, b) => a.start - b.start || a.end - b.end)
  for (const { start, end, fill } of inOrder) {
    // With 2–7 filled, done is 7, so 5–8 fills only 7–8. A range that lies wholly before done, or
    // ends past the text, is skipped and cuts nothing.
    if (end <= Math.max(start, done) || end > text.length) continue
    take(Math.max(start, done))
    take(end, fill ? { fill: paperColour(fill) } : {})
  }
  take(text.length)
  return runs.length > 0 ? runs : [words('', look)]
}
