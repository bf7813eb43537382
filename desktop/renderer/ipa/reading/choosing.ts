import type { StatementSpan } from '../../../shared/coding/statementSpan'
import { sayChosen, wordEnd, wordStart } from '../../coding/chooseWords'
import type { ChosenLine } from '../../coding/useWordChoice'
import { prefersReducedMotion } from '../../frame/motion/prefersReducedMotion'
import { takesTyping } from '../../frame/takesTyping'
import type { Page } from './Page'

/** Fewer letters were selected by accident. */
const SHORTEST = 2

/** Without the blanks around it; nothing when there is nothing else. */
export function trimRange(text: string, start: number, end: number): StatementSpan | undefined {
  const [from, to] = [Math.max(0, start), Math.min(text.length, end)]
  const words = text.slice(from, to)
  const trimmed = words.trim()
  const begin = from + words.indexOf(trimmed)
  return trimmed ? { start: begin, end: begin + trimmed.length } : undefined
}

/** Each with its accents, and a picture as a whole: half of one can't be read. */
const letters = new Intl.Segmenter(undefined, { granularity: 'grapheme' })

/** Where the moving end of a choice comes to, by a letter or by a word. */
export function stepChoice(text: string, head: number, by: 1 | -1, byWord: boolean): number {
  if (byWord) return by > 0 ? wordEnd(text, head) : wordStart(text, head)
  const letter = letters.segment(text).containing(by > 0 ? head : head - 1)
  if (!letter) return head
  return by > 0 ? letter.index + letter.segment.length : letter.index
}

export function letGo(page: Page): void {
  leaveSelected(page)
  getSelection()?.removeAllRanges()
}

/** For words that nothing is written on, such as those of several turns: they stay selected, to be copied. */
export function leaveSelected(page: Page): void {
  page.grip = undefined
  page.set({ chosen: undefined })
}

/** Takes words that were selected in the page for the chosen ones. */
export function chooseSelected(page: Page, { line, start, end, isBackwards }: ChosenLine): void {
  const turnId = line.dataset.findText ?? ''
  const text = page.desk.open?.interview.getTurn(turnId)?.text ?? ''
  const words = trimRange(text, start, end)
  if (!words || words.end - words.start < SHORTEST) return
  const { chosen } = page.get()
  const isSame =
    chosen?.turnId === turnId && chosen.start === words.start && chosen.end === words.end
  if (isSame) return
  page.grip = undefined
  page.selected = { isBackwards }
  page.set({ chosen: { turnId, ...words } })
  page.desk.set({ turnId })
}

/** A press that selects nothing lets go, but while something is done with the words. */
export function pressNowhere(page: Page): void {
  const { chosen, composer } = page.get()
  page.grip = undefined
  if (chosen && !composer && !page.desk.get().target) letGo(page)
}

/** Moves the end of the chosen words that isn't held, from the keyboard. */
export function extendChoice(page: Page, turnId: string, by: 1 | -1, byWord: boolean): void {
  const text = page.desk.open?.interview.getTurn(turnId)?.text ?? ''
  const { chosen } = page.get()
  const first = text.search(/\S|$/)
  const words = chosen?.turnId === turnId ? chosen : { start: first, end: first }
  const grip =
    page.grip?.turnId === turnId
      ? page.grip
      : { anchor: by > 0 ? words.start : words.end, head: by > 0 ? words.end : words.start }
  const { anchor } = grip
  const head = stepChoice(text, grip.head, by, byWord)
  const next = trimRange(text, Math.min(anchor, head), Math.max(anchor, head))
  if (!next) letGo(page)
  sayChosen(text, next)
  // Also where nothing lies between them: the next step may pass the end that is held.
  page.grip = { turnId, anchor, head }
  if (!next) return
  page.selected = { isBackwards: head < anchor }
  page.set({ chosen: { turnId, ...next } })
  page.desk.set({ turnId })
}

const WORDS = '[data-source-text]'

/** To the words of the next turn, or of the one before. */
export function stepTurn(page: Page, words: Element, by: 1 | -1): void {
  const all = [...(page.desk.area?.querySelectorAll<HTMLElement>(WORDS) ?? [])]
  const next = all[all.indexOf(words as HTMLElement) + by]
  if (!next) return
  letGo(page)
  page.desk.set({ turnId: next.dataset.findText ?? '' })
  next.focus({ preventScroll: true })
  next.scrollIntoView({
    block: 'nearest',
    behavior: prefersReducedMotion() ? 'instant' : 'smooth',
  })
}

export const turnWords = ({ desk }: Page, turnId: string): HTMLElement | null | undefined =>
  desk.area?.querySelector<HTMLElement>(`[data-find-text="${CSS.escape(turnId)}"]`)

/** Gives the focus back to the words of a turn, before the next key. */
export const focusWords = (page: Page, turnId: string): void =>
  turnWords(page, turnId)?.focus({ preventScroll: true })

/** Whether one writes by now, on the page or elsewhere: what could not be kept doesn't take the focus from that. */
export const isWriting = (page: Page): boolean =>
  page.get().composer !== undefined || takesTyping(document.activeElement)

/** For whoever clears the choice: its tools go, so the focus returns to the words. */
export function clearChosen(page: Page): void {
  const { chosen } = page.get()
  letGo(page)
  if (chosen) focusWords(page, chosen.turnId)
}
