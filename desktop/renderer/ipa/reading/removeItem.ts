import type { KeyboardEvent } from 'react'
import { prefersReducedMotion } from '../../frame/motion/prefersReducedMotion'
import { focusWords } from './choosing'
import { focusItem } from './endEdit'
import type { Page } from './Page'

/** Milliseconds in which something fades. */
const FADE = 160

/** For Delete on something in a margin: it fades, goes, and leaves the focus with its turn. */
export const removesOnKey =
  (page: Page, turnId: string, remove: () => Promise<boolean>) => async (event: KeyboardEvent) => {
    const { key, metaKey, ctrlKey, altKey, repeat, currentTarget } = event
    if (!['Delete', 'Backspace'].includes(key) || metaKey || ctrlKey || altKey) return
    event.preventDefault()
    const item = currentTarget.closest<HTMLElement>('[data-margin-key]')
    if (repeat || item?.hasAttribute('data-leaving')) return
    item?.toggleAttribute('data-leaving', true)
    if (!prefersReducedMotion()) {
      const faded = new Promise((done) => setTimeout(done, FADE))
      // Asked for at once, the removal comes after this, and an undo that is asked for meanwhile after the removal.
      void page.desk.inTurn(() => faded)
    }
    const isGone = await remove()
    item?.removeAttribute('data-leaving')
    if (isGone) focusWords(page, turnId)
    else focusItem(page, item?.dataset.marginKey ?? '')
  }
