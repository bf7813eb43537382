import { beginLocalAnalysisDrag } from './beginLocalAnalysisDrag'

/** What is dragged from one part of the analysis to another. */
const ANALYSIS_DRAG_TYPES: readonly string[] = [
  'application/x-kw-reflexive-code',
  'application/x-kw-narrative-episode',
  'application/x-kw-case-statements',
  'application/x-kelpwick-map-statements',
  'application/x-kelpwick-theme-board',
  'text/kw-case-pet-id',
  'text/kw-subpet',
  'text/kw-es',
]

/**
 * Keeps the browser from dragging anything, words of a participant included, out of the window.
 * Drags of the analysis are carried out inside the page instead. Answers how to stop.
 */
export function installDragGuard(
  target: Document = document,
  begin: (event: DragEvent) => () => void = beginLocalAnalysisDrag,
): () => void {
  let cancelRunning = () => {}
  function guard(event: DragEvent) {
    if (event.defaultPrevented) return
    const types = event.dataTransfer?.types ?? []
    event.preventDefault()
    cancelRunning()
    cancelRunning = types.some((type) => ANALYSIS_DRAG_TYPES.includes(type))
      ? begin(event)
      : () => {}
  }
  target.addEventListener('dragstart', guard)
  return () => {
    cancelRunning()
    target.removeEventListener('dragstart', guard)
  }
}
