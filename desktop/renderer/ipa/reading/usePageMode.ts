import { type RefObject, useEffectEvent, useLayoutEffect } from 'react'
import type { Page } from './Page'
import { pageMode } from './pageMode'

/** Lays the page out as its width allows, before it is painted and whenever that changes. */
export function usePageMode(page: Page, area: RefObject<HTMLElement | null>, scale: number): void {
  const measure = useEffectEvent(() => {
    const { current: pane } = area
    if (!pane || pane.clientWidth === 0) return
    const { paddingLeft, paddingRight } = getComputedStyle(pane)
    const sides = Number.parseFloat(paddingLeft) + Number.parseFloat(paddingRight)
    page.set({ mode: pageMode(pane.clientWidth - sides, scale, page.get().mode) })
  })
  // biome-ignore lint/correctness/useExhaustiveDependencies: larger letters need more room.
  useLayoutEffect(() => {
    const { current: pane } = area
    if (!pane) return
    measure()
    const observer = new ResizeObserver(measure)
    observer.observe(pane)
    return () => observer.disconnect()
  }, [area, scale])
}
