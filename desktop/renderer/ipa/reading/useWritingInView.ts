import { type RefObject, useEffect } from 'react'
import { onceDrawn } from '../../frame/motion/onceDrawn'
import { turnWords } from './choosing'
import { type Page, usePage } from './Page'

/**
 * Keeps what is being written in view: it can begin below the foot of the text, and another size of the window lays
 * that out anew.
 */
export function useWritingInView(page: Page, area: RefObject<HTMLElement | null>): void {
  const begun = usePage(page, ({ composer, editing }) =>
    composer?.kind === 'statement' ? composer.turnId : editing,
  )
  useEffect(() => {
    // By then the margins have their new places.
    if (begun) return onceDrawn(() => show(itemIn(area.current)))
  }, [begun, area])
  useEffect(() => {
    let stop = () => {}
    const showSoon = () => {
      stop()
      stop = onceDrawn(() => {
        const { composer } = page.get()
        show(itemIn(area.current) ?? (composer && turnWords(page, composer.turnId)))
      })
    }
    addEventListener('resize', showSoon)
    return () => {
      removeEventListener('resize', showSoon)
      stop()
    }
  }, [page, area])
}

/** What is written in a margin. */
const itemIn = (area: HTMLElement | null) =>
  area?.querySelector('[data-margin-key]:focus-within:has(textarea)')

const show = (written: Element | null | undefined) =>
  written?.scrollIntoView({ block: 'nearest', behavior: 'instant' })
