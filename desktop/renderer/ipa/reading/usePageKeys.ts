import { NOTE_KIND_BY_KEY } from '../../../shared/coding/noteKinds'
import { letterOf } from '../../frame/letterOf'
import { useScreenKeys } from '../../layout/useScreenKeys'
import { clearChosen } from './choosing'
import { openComposer, wordsIn } from './composing'
import type { Page } from './Page'
import { quoteTurn } from './pageActions'
import { themeFor } from './statementMenus'
import { annotateChosen } from './wordsMenus'

/** One key for what is written on the chosen words, or on the chosen turn; Escape leaves one thing at a time. */
export function usePageKeys(page: Page): void {
  const begin = (event: KeyboardEvent) => write(page, letterOf(event))
  useScreenKeys({ escape: () => stepBack(page), enter: begin, character: begin })
}

/** Leaves the innermost thing; answers whether there was one. */
function stepBack(page: Page): boolean {
  const { desk } = page
  if (page.get().chosen) clearChosen(page)
  else if (desk.get().family) desk.set({ family: '' })
  else if (page.get().isFocused) page.focus(false)
  else return false
  return true
}

/** Answers whether the key means something here. */
function write(page: Page, key: string): boolean {
  const { desk } = page
  const { chosen } = page.get()
  const turnId = chosen?.turnId ?? desk.get().turnId
  const turn = desk.open?.interview.getTurn(turnId)
  if (!turn) return false
  const words = wordsIn(chosen, turnId)
  const tools = document.querySelector('[data-chosen-tools]')
  const place = tools?.getBoundingClientRect()
  const noteKind = NOTE_KIND_BY_KEY[key]
  const isEnter = key === 'enter' && words !== undefined
  if (key === 'n' || noteKind || isEnter) openComposer(page, 'note', turnId, words, { noteKind })
  else if (key === 's') openComposer(page, 'statement', turnId, words)
  else if (key === 'p') themeFor(page, turnId, words, place)
  else if (key === 'q' && words) annotateChosen(page, 'quote_bank', place)
  else if (key === 'q') void quoteTurn(desk, turn)
  else return false
  return true
}
