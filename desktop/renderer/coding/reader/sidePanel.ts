import { wordsOf } from './drawnTurns'
import type { ReaderPane, ReaderState } from './ReaderPane'

export const SIDE_ID = 'rta-reader-side'

export const NARROW = '(max-width: 1100px)'

/** Whether the side panel hides until it is called, instead of standing beside the text. */
export const isSideHidden = (
  { isSideClosed }: Pick<ReaderState, 'isSideClosed'>,
  hasFocus: boolean,
  isNarrow: boolean,
): boolean => hasFocus || isNarrow || isSideClosed

const isHiddenNow = (pane: ReaderPane) =>
  isSideHidden(pane.get(), pane.host.rta?.focus ?? false, matchMedia(NARROW).matches)

export const isSideShown = (pane: ReaderPane): boolean =>
  pane.get().isSideCalled || !isHiddenNow(pane)

export function showSide(pane: ReaderPane): void {
  pane.ownWay.take()
  pane.set(isHiddenNow(pane) ? { isSideCalled: true } : { isSideClosed: false })
}

export function hideSide(pane: ReaderPane): void {
  pane.ownWay.take()
  pane.set(isHiddenNow(pane) ? { isSideCalled: false } : { isSideClosed: true })
}

/** Lists what lies on a turn, beside it. Closing that gives the focus back to where it was. */
export function inspectTurn(pane: ReaderPane, turnId: string, extractId = ''): void {
  pane.returnTo = document.activeElement
  pane.set({ inspectedTurn: turnId, picked: extractId, inspectedNote: '' })
  showSide(pane)
}

export function closeInspection(pane: ReaderPane): void {
  const { returnTo } = pane
  const turn = wordsOf(pane, pane.get().inspectedTurn)
  pane.set({ inspectedTurn: '', picked: '', inspectedNote: '' })
  if (isHiddenNow(pane)) hideSide(pane)
  requestAnimationFrame(() => {
    // A list that led to the turn may have gone meanwhile.
    const back = returnTo?.isConnected ? (returnTo as HTMLElement) : turn
    back?.focus({ preventScroll: true })
  })
}

/** From its own button, which goes with it. Nothing that was open in the panel stays open unseen. */
export function closeSide(pane: ReaderPane): void {
  const { inspectedTurn } = pane.get()
  pane.set({ isPickerOpen: false })
  if (inspectedTurn) closeInspection(pane)
  else {
    hideSide(pane)
    const opener = document.querySelector<HTMLElement>(`[aria-controls="${SIDE_ID}"]`)
    opener?.focus({ preventScroll: true })
  }
}

/** The notebook, where a note is written that has no margin to stand in. */
export function openNotebook(pane: ReaderPane): void {
  pane.set({ inspectedTurn: '', isJournalOpen: true, isPickerOpen: false })
  showSide(pane)
}
