import { type RefObject, type UIEvent, useEffect, useRef } from 'react'
import { isScrolledIn } from '../../coding/reader/useHeaderFold'
import type { FocusHeaderHandle } from '../FocusHeader'
import { type StudioDesk, useDesk } from '../StudioDesk'
import { isFolded } from '../StudioState'

/** Milliseconds after a change in which a text that moves with it doesn't count as read on. */
const SETTLES_IN = 580
/** Pixels scrolled up to which the header over a text comes back. */
const RETURNS_AT = 24

/** Folds what stands above the interview while one reads on, and closes it again when it was opened meanwhile. */
export function useFoldingHeader(desk: StudioDesk, header: RefObject<FocusHeaderHandle | null>) {
  const settledAt = useRef(0)
  const hasFolded = useRef(false)
  const folded = useDesk(desk, isFolded)

  function follow(pane: Element) {
    const { isScrolledIn: was, viewMode } = desk.get()
    const isReadingOn = was && viewMode !== 'matrix'
    desk.set({ isScrolledIn: isReadingOn ? pane.scrollTop > RETURNS_AT : isScrolledIn(pane, was) })
  }

  // biome-ignore lint/correctness/useExhaustiveDependencies: each time that it folds or unfolds.
  useEffect(() => {
    settledAt.current = performance.now() + SETTLES_IN
    hasFolded.current ||= folded
    // An interview that opens where it was left keeps its head until somebody reads on.
    if (!hasFolded.current) return
    // Whoever went to the start meanwhile, or on from there, may not scroll again.
    const timer = setTimeout(() => desk.area && follow(desk.area), SETTLES_IN)
    return () => clearTimeout(timer)
  }, [folded])

  return {
    onWheelCapture: () => {
      settledAt.current = 0
      header.current?.dismiss()
    },
    onPointerDownCapture: () => header.current?.dismiss(),
    onScroll({ currentTarget: pane }: UIEvent) {
      if (desk.get().viewMode === 'matrix' || performance.now() >= settledAt.current) follow(pane)
    },
  }
}
