import { type RefObject, useEffect } from 'react'
import { lineOf } from './flashLine'

/** Pixels of a line that have to be seen, and those below the upper edge at which a long one is gone into. */
const SEEN = 24
const BELOW_EDGE = 72

/**
 * Whoever comes back by keyboard, to where the interview was left, has the focus on the screen as a whole. Tab leads from
 * there into the line that is seen, not to what stands at the top.
 */
export function useStepIn(
  sheet: RefObject<HTMLElement | null>,
  /** The turn that the interview was opened at. */
  asked: string | undefined,
): void {
  useEffect(() => {
    const { current: lines } = sheet
    const pane = lines?.closest('main')
    if (!lines || !pane) return
    const press = (event: KeyboardEvent) => {
      if (event.key !== 'Tab' || event.shiftKey || event.target !== pane) return
      const edge = upperEdge(pane)
      // From the beginning, the way leads through what stands above the text.
      const isReadOn = lines.getBoundingClientRect().top < edge
      if (isReadOn && enterSeen(lines, asked, edge)) event.preventDefault()
    }
    pane.addEventListener('keydown', press)
    return () => pane.removeEventListener('keydown', press)
  }, [sheet, asked])
}

/** Below what stays at the top of the screen. */
function upperEdge(pane: Element): number {
  const covered = Number.parseFloat(getComputedStyle(pane).scrollPaddingTop) || 0
  return pane.getBoundingClientRect().top + covered
}

/** Answers whether there is a text to write in. */
function enterSeen(lines: Element, asked: string | undefined, edge: number): boolean {
  const isSeen = (line: Element | null) => {
    const { top = 0, bottom = 0 } = line?.getBoundingClientRect() ?? {}
    return bottom > edge + SEEN && top < innerHeight
  }
  const opened = lineOf(asked ?? '')
  const line = isSeen(opened) ? opened : [...lines.querySelectorAll('[data-line]')].find(isSeen)
  const field = line?.querySelector('textarea')
  if (!field) return false
  const { top, height } = field.getBoundingClientRect()
  const share = top < edge ? Math.min(1, (edge + BELOW_EDGE - top) / height) : 0
  const caret = Math.round(share * field.value.length)
  field.setSelectionRange(caret, caret)
  field.focus({ preventScroll: true })
  return true
}
