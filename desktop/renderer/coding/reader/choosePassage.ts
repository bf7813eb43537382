import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import type { ChosenLine } from '../useWordChoice'
import { letGo } from './codingActions'
import { turnOfWords } from './drawnTurns'
import { allOf, type ChosenPassage, type ReaderPane } from './ReaderPane'

/** Takes words that were selected in the page for the chosen ones. */
export function chooseSelected(
  pane: ReaderPane,
  { line, start, end, isBackwards }: ChosenLine,
): void {
  const turn = turnOfWords(pane, line)
  if (!turn || end > turn.text.length) return
  pane.selected = { isBackwards }
  pane.set({
    chosen: { turn, start, end },
    isMarkingVoice: false,
    // Beside a plain text, the form opens at once.
    isPickerOpen: !pane.host.rta,
    pickerQuery: '',
    error: '',
  })
}

const SEVERAL_TURNS = 'Select a passage within one speaker turn.'

export const refuseSeveral = (pane: ReaderPane): void =>
  pane.set({ chosen: undefined, isPickerOpen: false, error: SEVERAL_TURNS })

/** Whoever presses on the text while the chosen words are being coded goes on with others. */
export function leaveCoded(pane: ReaderPane): void {
  if (pane.get().isCoding) pane.set({ chosen: undefined, isPickerOpen: false })
}

/** A press that selects nothing lets go, but where words are being coded. */
export function pressNowhere(pane: ReaderPane): void {
  const { rta, mode } = pane.host
  const { error, isPickerOpen } = pane.get()
  if (error === SEVERAL_TURNS) pane.set({ error: '' })
  const isCoding = isPickerOpen && (rta || mode !== 'familiarise')
  if (!isCoding) pane.set({ chosen: undefined })
}

/** The chosen words, when they are of this turn, or else all of it. */
function wordsIn(pane: ReaderPane, turn: TranscriptSegment): ChosenPassage {
  const { chosen } = pane.get()
  return chosen?.turn === turn ? chosen : allOf(turn)
}

/** Leads from words to their code: into the picker, or the form in the side panel. */
export function openCoding(pane: ReaderPane, chosen: ChosenPassage, isMarkingVoice = false): void {
  pane.set({ chosen, isMarkingVoice, isPickerOpen: true, pickerQuery: '', error: '' })
}

/** For a mark on the voice, what is chosen in the turn already will do. */
export const markVoiceIn = (pane: ReaderPane, turn: TranscriptSegment): void =>
  openCoding(pane, wordsIn(pane, turn), true)

export function noteTurn(pane: ReaderPane, turn: TranscriptSegment): void {
  const { start, end } = wordsIn(pane, turn)
  pane.host.observe?.(turn, start, end)
  pane.set({ isJournalOpen: true })
  letGo(pane)
}
