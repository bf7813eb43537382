import { alignSegment } from '../../../shared/transcript/alignSegment'
import { hasPassageTiming } from '../../audio/hasPassageTiming'
import { segmentAtAudioTime } from '../../transcript/segmentAtAudioTime'
import { letGo } from './codingActions'
import type { ChosenPassage, ReaderPane } from './ReaderPane'
import { openNotebook, SIDE_ID } from './sidePanel'

/** Begins a note on words: in the margin where that is shown, else in the notebook. */
export function noteOn(pane: ReaderPane, { turn, start, end }: ChosenPassage, text = ''): void {
  if (!pane.host.observe) return
  pane.host.observe(turn, start, end, text)
  if (!pane.isWide) openNotebook(pane)
  letGo(pane)
}

export function noteChosen(pane: ReaderPane, text = ''): void {
  const { chosen } = pane.get()
  if (chosen) noteOn(pane, chosen, text)
}

/** Notes the word that is heard at a moment of the recording. */
export function noteMoment(pane: ReaderPane, seconds: number): void {
  const turn = segmentAtAudioTime(pane.material.turns.filter(hasPassageTiming), seconds)
  if (!turn || !pane.host.observe) return
  const words = alignSegment(turn)
  const word =
    words.find(({ start, end }) => start <= seconds && seconds < end) ??
    words.findLast(({ start }) => start <= seconds) ??
    words[0]
  const { charStart: start, charEnd: end } = word ?? { charStart: 0, charEnd: turn.text.length }
  pane.host.observe(turn, start, end)
  if (!pane.isWide) openNotebook(pane)
}

/** Leads to a note's place in the notebook. */
export function showNote(pane: ReaderPane, noteId: string): void {
  pane.host.rta?.onNoteOpen(noteId)
  openNotebook(pane)
  pane.set({ inspectedNote: noteId })
  requestAnimationFrame(() => writeInNotebook(noteId))
}

export function writeInNotebook(noteId: string): void {
  const card = document.querySelector(`#${SIDE_ID} [data-reading-note="${CSS.escape(noteId)}"]`)
  writeOn(card?.querySelector('textarea'))
  card?.scrollIntoView({ block: 'nearest' })
}

/** What is typed next comes after what is there. */
export function writeOn(field: HTMLTextAreaElement | null | undefined): void {
  field?.focus({ preventScroll: true })
  field?.setSelectionRange(field.value.length, field.value.length)
}
