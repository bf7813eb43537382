/*
 * Offers what can be written on a whole turn or on chosen words, and passes each choice on to the
 * composer, the annotator, the quotation action or the theme menu. The menu for a whole turn is
 * given its turn, while the others read the current choice from the page and do nothing without
 * one. Passing no words to the composer is what makes an entry count for the whole turn.
 */
import { NOTE_KIND_LABELS, NOTE_KINDS } from '../../../shared/coding/noteKinds'
import { MARK_ITEMS } from '../../../shared/coding/passageMarks'
import type { AnnotatorTarget } from '../../annotator/AnnotatorTarget'
import { besideWords } from '../annotate'
import { type MenuPlace, openMenuAt } from '../openMenu'
import { letGo, turnWords } from './choosing'
import { openComposer, wordsIn } from './composing'
import type { Page } from './Page'
import { quoteTurn } from './pageActions'
import { themeFor } from './statementMenus'

// What can be written on a whole turn, and what else on chosen words.

const KIND_HINTS = {
  exploratory: 'What is being described',
  linguistic: 'How it is said',
  conceptual: 'What it might mean',
}
const DIARY_HINT = 'Kept in your Reflexive diary, apart from the analysis'

export function openWholeMenu(page: Page, turnId: string, place: MenuPlace): void {
  // Returns the handler and does not open anything yet, so it can be called while the menu is
  // being built.
  const begin = (kind: 'statement' | 'reflection') => () =>
    openComposer(page, kind, turnId, undefined)
  openMenuAt(page.desk, place, 'The whole answer', [
    ...NOTE_KINDS.map((noteKind) => ({
      id: `note-${noteKind}`,
      label: NOTE_KIND_LABELS[noteKind],
      detail: KIND_HINTS[noteKind],
      select: () => openComposer(page, 'note', turnId, undefined, { noteKind }),
    })),
    {
      id: 'statement',
      label: 'Statement',
      detail: 'An experiential statement for the whole answer',
      select: begin('statement'),
    },
    {
      id: 'quote',
      label: 'Quotation',
      detail: 'Save the whole answer as a quotation',
      // The turn is looked up when the item is selected, not when the menu opens, so its text is
      // current and a turn that has gone is skipped.
      select() {
        const turn = page.desk.open?.interview.getTurn(turnId)
        if (turn) void quoteTurn(page.desk, turn)
      },
    },
    { id: 'reflect', label: 'Reflection', detail: DIARY_HINT, select: begin('reflection') },
  ])
}

/** Hands the chosen words to the annotator, for what it asks itself. */
export function annotateChosen(
  page: Page,
  action: AnnotatorTarget['action'],
  place: MenuPlace | undefined,
): void {
  const { chosen } = page.get()
  const segment = chosen && page.desk.open?.interview.getTurn(chosen.turnId)
  if (!chosen || !segment) return
  const { start, end } = chosen
  // The annotator opens 4 pixels under the given place: a bottom edge at 200 puts it at 204.
  // Without a place, its position is worked out beside the words.
  const at = place ? { x: place.left, y: place.bottom + 4 } : besideWords(undefined)
  const quote = segment.text.slice(start, end)
  // The tools beside them go: the annotator gives the focus back to the words.
  turnWords(page, chosen.turnId)?.focus({ preventScroll: true })
  // The target carries its own copy of the quote and its range, taken before the choice is let go.
  // For a case memo the words stay chosen.
  page.desk.set({ target: { segment, quote, quoteStart: start, quoteEnd: end, ...at, action } })
  if (action !== 'memo') letGo(page)
}

export function openMoreMenu(page: Page, place: MenuPlace): void {
  const { chosen } = page.get()
  if (!chosen) return
  const { turnId } = chosen
  // The words are fixed when the menu opens, so the theme and reflection items use them even if
  // the choice changes. The marks and the memo read the choice again when they are selected.
  const words = wordsIn(chosen, turnId)
  openMenuAt(page.desk, place, 'More for these words', [
    {
      id: 'pet',
      label: 'Add to a personal theme…',
      select: () => themeFor(page, turnId, words, place),
    },
    {
      id: 'marks',
      label: 'Mark passage',
      children: MARK_ITEMS.map(({ id, label, hint }) => ({
        ...{ id, label, detail: hint },
        select: () => annotateChosen(page, `mark:${id}`, place),
      })),
    },
    {
      id: 'reflect',
      label: 'Reflection',
      detail: DIARY_HINT,
      select: () => openComposer(page, 'reflection', turnId, words),
    },
    { id: 'memo', label: 'Case memo', select: () => annotateChosen(page, 'memo', place) },
  ])
}
