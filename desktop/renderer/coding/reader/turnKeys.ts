import type { KeyboardEvent } from 'react'
import type { StatementSpan } from '../../../shared/coding/statementSpan'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import { prefersReducedMotion } from '../../frame/motion/prefersReducedMotion'
import { chooseWords, sayChosen } from '../chooseWords'
import { openCoding } from './choosePassage'
import { letGo } from './codingActions'
import { SHOWN_WORDS, wordsOf } from './drawnTurns'
import type { ReaderPane } from './ReaderPane'
import { noteOn } from './readingNotes'

/** Keys on the text of a turn: they choose words, use them, and lead to the next turn. */
export function pressTurnKey(
  pane: ReaderPane,
  turn: TranscriptSegment,
  event: KeyboardEvent<HTMLElement>,
): void {
  const { key, shiftKey, altKey, metaKey, ctrlKey, target, currentTarget } = event
  // Marked words are opened by Enter. The arrows go on from them as from all others.
  if (metaKey || ctrlKey || (target !== currentTarget && !key.startsWith('Arrow'))) return
  const { chosen } = pane.get()
  const here = chosen?.turn === turn ? chosen : undefined
  if (shiftKey && (key === 'ArrowLeft' || key === 'ArrowRight')) {
    event.preventDefault()
    currentTarget.focus({ preventScroll: true })
    choose(pane, turn, chooseWords(turn.text, here, event))
  } else if (key === 'Enter' && !shiftKey && !altKey) {
    event.preventDefault()
    const words = here ?? { turn, start: 0, end: turn.text.trimEnd().length }
    if (words.end === 0) return
    if (pane.host.mode === 'familiarise') noteOn(pane, words)
    else openCoding(pane, words)
  } else if ((key === 'ArrowDown' || key === 'ArrowUp') && !shiftKey && !altKey) {
    if (step(pane, currentTarget, key === 'ArrowDown' ? 1 : -1)) event.preventDefault()
  }
}

function choose(pane: ReaderPane, turn: TranscriptSegment, words: StatementSpan | undefined) {
  getSelection()?.removeAllRanges()
  pane.set({ chosen: words && { turn, ...words }, isPickerOpen: false })
  sayChosen(turn.text, words)
}

/** To the text of the turn above or below; answers whether there is one. */
function step(pane: ReaderPane, words: HTMLElement, by: 1 | -1): boolean {
  const listed = [...(pane.area?.querySelectorAll<HTMLElement>(SHOWN_WORDS) ?? [])]
  const next = listed[listed.indexOf(words) + by]
  next?.focus({ preventScroll: true })
  next?.scrollIntoView({
    block: 'nearest',
    behavior: prefersReducedMotion() ? 'instant' : 'smooth',
  })
  return next !== undefined
}

/** For an arrow that comes while the chosen words are being coded: it leads to another turn, as it does right after. */
export function stepFromCoding(pane: ReaderPane, by: 1 | -1): void {
  const { chosen } = pane.get()
  const words = chosen && wordsOf(pane, chosen.turn.id)
  if (!words) return
  words.focus({ preventScroll: true })
  letGo(pane)
  step(pane, words, by)
}
