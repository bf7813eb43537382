import { readsLeftwards } from '../../../shared/plain/readsLeftwards'
import type { PaperParagraph, PaperRun } from './documentModel'

/** Whether a paragraph is read from right to left. What is said decides, not the name or the label before it. */
export function isLeftwards({ runs, leftwards }: PaperParagraph): boolean {
  if (leftwards !== undefined) return leftwards
  const textOf = (some: readonly PaperRun[]) => some.map(({ text }) => text).join('')
  const said = textOf(runs.filter(({ bold, tab }) => !bold && tab === undefined))
  return readsLeftwards(said.trim() ? said : textOf(runs))
}
