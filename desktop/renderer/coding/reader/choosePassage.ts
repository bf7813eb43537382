import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import type { ChosenLine } from '../useWordChoice'
import { letGo } from './codingActions'
import { turnOfWords } from './goTo'
import type { ChosenPassage, ReaderPane } from './ReaderPane'

/** Takes words that were selected in the page for the chosen ones. */
export function chooseSelected(pane: ReaderPane, { line, start, end }: ChosenLine): void {
  const turn = turnOfWords(pane, line)
  if (!turn || end > turn.text.length) return
  pane.set({ chosen: { turn, start, end }, isMarkingVoice: false, error: '' })
}

export const refuseSeveral = (pane: ReaderPane): void =>
  pane.set({ chosen: undefined, error: 'Select a passage within one speaker turn.' })

/** The chosen words, when they are of this turn, or else all of it. */
function wordsIn(pane: ReaderPane, turn: TranscriptSegment): ChosenPassage {
  const { chosen } = pane.get()
  return chosen?.turn === turn ? chosen : { turn, start: 0, end: turn.text.length }
}

/** Chooses a whole turn to be coded; for a mark on the voice, what is chosen in it already will do. */
export function chooseTurn(pane: ReaderPane, turn: TranscriptSegment, isMarkingVoice = false) {
  const all = { turn, start: 0, end: turn.text.length }
  pane.set({ chosen: isMarkingVoice ? wordsIn(pane, turn) : all, isMarkingVoice, error: '' })
}

export function noteTurn(pane: ReaderPane, turn: TranscriptSegment): void {
  const { start, end } = wordsIn(pane, turn)
  pane.host.observe?.(turn, start, end)
  pane.set({ isJournalOpen: true })
  letGo(pane)
}
