import { type RefObject, useEffect } from 'react'
import { turnWords } from './choosing'
import type { Page } from './Page'

/** Another size of the window lays the text out anew: what is being written comes along into view. */
export function useWritingInView(page: Page, area: RefObject<HTMLElement | null>): void {
  useEffect(() => {
    let frame = 0
    const show = () => {
      const item = area.current?.querySelector('[data-margin-key]:focus-within:has(textarea)')
      const { composer } = page.get()
      const written = item ?? (composer && turnWords(page, composer.turnId))
      written?.scrollIntoView({ block: 'nearest', behavior: 'instant' })
    }
    // By the second frame the margins have their new places.
    const showSoon = () => {
      cancelAnimationFrame(frame)
      frame = requestAnimationFrame(() => {
        frame = requestAnimationFrame(show)
      })
    }
    addEventListener('resize', showSoon)
    return () => {
      removeEventListener('resize', showSoon)
      cancelAnimationFrame(frame)
    }
  }, [page, area])
}
