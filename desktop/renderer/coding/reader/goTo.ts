import type { Annotation } from '../../../shared/coding/annotations'
import { onceDrawn } from '../../frame/motion/onceDrawn'
import { prefersReducedMotion } from '../../frame/motion/prefersReducedMotion'
import { rowOf, wordsOf } from './drawnTurns'
import { isListed, isSearched } from './listedTurns'
import type { ReaderJump } from './ReaderHost'
import type { ReaderPane } from './ReaderPane'
import { inspectTurn } from './sidePanel'

/** How the text scrolls to a place in it. */
export const glide = () => (prefersReducedMotion() ? 'instant' : 'smooth')

/**
 * Brings a part of the text to the middle of its area, once what has just changed is drawn, and the words that were read
 * are back in their place: that would end the way to others. So would turns that come back after a search, which go on
 * moving the text for a while: then there is no glide.
 */
export function showInText(
  pane: ReaderPane,
  find: () => Element | null | undefined,
  wasSearched = false,
): void {
  pane.ownWay.take()
  const behavior = wasSearched ? 'instant' : glide()
  const show = () => find()?.scrollIntoView({ block: 'center', behavior })
  onceDrawn(show)
}

/** Where a studio sends the researcher. */
export function goTo(pane: ReaderPane, jump: ReaderJump): void {
  const { line, annotationId, noteId, segmentId } = jump
  const wasSearched = isSearched(pane)
  if (noteId || segmentId) revealNote(pane, segmentId, noteId)
  if (annotationId) pane.set({ picked: annotationId, inspectedNote: '', query: '', filter: '' })
  const turn = pane.material.turns.find(({ line_number }) => line_number === line)
  if (!turn) return
  if (!isListed(pane, turn)) pane.set({ query: '', filter: '' })
  if (wasSearched) showInText(pane, () => rowOf(pane, turn.id), wasSearched)
  else rowOf(pane, turn.id)?.scrollIntoView({ block: 'center' })
  // What led here may have gone with the view that it was in, and the focus with it.
  if (document.activeElement === document.body) {
    wordsOf(pane, turn.id)?.focus({ preventScroll: true })
  }
}

/** To the words that a reading note is about. */
function revealNote(pane: ReaderPane, turnId = '', noteId = ''): void {
  pane.set({ query: '', isFindOpen: false, filter: '', inspectedNote: noteId })
  if (noteId) pane.flash('pulse', { noteId })
  showInText(pane, () => fragmentOf(pane, 'note', noteId) ?? rowOf(pane, turnId))
}

/** The first words that a passage or a note lies on. */
const fragmentOf = (pane: ReaderPane, kind: 'assignment' | 'note', id: string) =>
  id ? pane.area?.querySelector(`[data-${kind}-ids~="${CSS.escape(id)}"]`) : undefined

/** The card of a passage in the side panel, as far as it is out of sight. */
export const showCard = (extractId: string): void =>
  void requestAnimationFrame(() =>
    document
      .querySelector(`[data-passage-card="${CSS.escape(extractId)}"]`)
      ?.scrollIntoView({ block: 'nearest', behavior: glide() }),
  )

/** From a list to the words. In the plain reader, whatever hides them is taken away. */
export function revealPassage(pane: ReaderPane, extract: Annotation): void {
  const { id } = extract
  const wasSearched = isSearched(pane)
  const turn = pane.material.turnOf(extract)
  if (!pane.host.rta) {
    pane.set({ query: '', filter: '', picked: id, pointed: id })
  } else if (turn) {
    if (!pane.isWide) inspectTurn(pane, turn.id, id)
    pane.flash('pulse', { extractId: id })
  }
  if (!turn) return
  const find = () => fragmentOf(pane, 'assignment', id) ?? rowOf(pane, turn.id)
  showInText(pane, find, wasSearched)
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
