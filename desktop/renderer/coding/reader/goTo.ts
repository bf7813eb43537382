import type { Annotation } from '../../../shared/coding/annotations'
import {
  resolveNoteSpan,
  resolveStatementSpan,
  type StatementSpan,
} from '../../../shared/coding/statementSpan'
import { noteTurnFinder } from '../../../shared/coding/turnFinder'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import { onceDrawn } from '../../frame/motion/onceDrawn'
import { recordIn } from '../../study/recordIn'
import { showWords } from '../ReadingPlace'
import { wordsOf } from './drawnTurns'
import { isListed, isSearched } from './listedTurns'
import type { ReaderJump } from './ReaderHost'
import type { ReaderPane } from './ReaderPane'
import { inspectTurn } from './sidePanel'

/** Brings words of a turn into view, or else its beginning, once what has just changed is drawn. */
function showSoon(pane: ReaderPane, turn: TranscriptSegment, words: StatementSpan | undefined) {
  pane.ownWay.take()
  onceDrawn(() => {
    const line = wordsOf(pane, turn.id)
    if (line) showWords(line, words, true)
  })
}

/** Where a studio sends the researcher. */
export function goTo(pane: ReaderPane, jump: ReaderJump): void {
  const { line, annotationId, noteId, segmentId } = jump
  const { turns, extracts, turnOf } = pane.material
  const wasSearched = isSearched(pane)
  if (noteId || segmentId) revealNote(pane, segmentId, noteId)
  if (annotationId) pane.set({ picked: annotationId, inspectedNote: '', query: '', filter: '' })
  if (line === undefined) return
  const extract = recordIn(extracts, annotationId)
  const turn = extract ? turnOf(extract) : turns.find(({ line_number }) => line_number === line)
  if (!turn) return
  if (!isListed(pane, turn)) pane.set({ query: '', filter: '' })
  const words = extract && resolveStatementSpan(extract, turn.text)
  const drawn = wordsOf(pane, turn.id)
  if (wasSearched) showSoon(pane, turn, words)
  else if (drawn) showWords(drawn, words)
  // What led here may have gone with the view that it was in, and the focus with it.
  if (document.activeElement === document.body) drawn?.focus({ preventScroll: true })
}

/** To the words that a reading note is about. */
function revealNote(pane: ReaderPane, turnId = '', noteId = ''): void {
  pane.set({ query: '', isFindOpen: false, filter: '', inspectedNote: noteId })
  if (noteId) pane.flash('pulse', { noteId })
  const { turns } = pane.material
  const note = recordIn(pane.host.rta?.notes, noteId)
  const turn = (note && noteTurnFinder(turns)(note)) ?? recordIn(turns, turnId)
  if (turn) showSoon(pane, turn, note && resolveNoteSpan(note, turn.text))
}

/** Frames in which the cards on the way are drawn, and get their real heights. */
const FRAMES = 3

/** The card of a passage in the side panel, as far as it is out of sight. */
export function showCard(extractId: string, frames = FRAMES): void {
  if (frames === 0) return
  requestAnimationFrame(() => {
    const card = document.querySelector(`[data-passage-card="${CSS.escape(extractId)}"]`)
    card?.scrollIntoView({ block: 'nearest' })
    showCard(extractId, frames - 1)
  })
}

/** From a list to the words. In the plain reader, whatever hides them is taken away. */
export function revealPassage(pane: ReaderPane, extract: Annotation): void {
  const { id } = extract
  const turn = pane.material.turnOf(extract)
  if (!pane.host.rta) {
    pane.set({ query: '', filter: '', picked: id, pointed: id })
  } else if (turn) {
    if (!pane.isWide) inspectTurn(pane, turn.id, id)
    pane.flash('pulse', { extractId: id })
  }
  if (turn) showSoon(pane, turn, resolveStatementSpan(extract, turn.text))
}

/** From marked words to what they are marked with. */
export function revealCards(pane: ReaderPane, extractIds: readonly string[]): void {
  const [first = ''] = extractIds
  pane.set({
    isFrameworkOpen: false,
    isJournalOpen: false,
    chosen: undefined,
    filter: '',
    picked: first,
    overlapping: extractIds.length > 1 ? extractIds : [],
  })
  showCard(first)
}
