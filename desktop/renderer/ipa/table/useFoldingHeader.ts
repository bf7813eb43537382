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
  const folded = useDesk(desk, isFolded)
  // biome-ignore lint/correctness/useExhaustiveDependencies: each time that it folds or unfolds.
  useEffect(() => {
    settledAt.current = performance.now() + SETTLES_IN
    if (!folded) return
    // Whoever went back to the start meanwhile has nothing left to scroll.
    const timer = setTimeout(() => {
      if (desk.area && desk.area.scrollTop <= RETURNS_AT) desk.set({ isScrolledIn: false })
    }, SETTLES_IN)
    return () => clearTimeout(timer)
  }, [folded])

  return {
    onWheelCapture: () => {
      settledAt.current = 0
      header.current?.dismiss()
    },
    onPointerDownCapture: () => header.current?.dismiss(),
    onScroll({ currentTarget: pane }: UIEvent) {
      const was = desk.get().isScrolledIn
      if (desk.get().viewMode === 'matrix') desk.set({ isScrolledIn: isScrolledIn(pane, was) })
      else if (performance.now() >= settledAt.current) {
        desk.set({ isScrolledIn: was ? pane.scrollTop > RETURNS_AT : isScrolledIn(pane, false) })
      }
    },
  }
}
