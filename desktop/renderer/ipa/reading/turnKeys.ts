import type { KeyboardEvent } from 'react'
import { leadsOn } from '../../coding/chooseWords'
import { extendChoice, stepTurn } from './choosing'
import type { Page } from './Page'

/**
 * The arrows on a turn's words: with Shift they choose words, and with Alt too letters. Without, they lead from one turn
 * to the next.
 */
export function pressTurnKey(page: Page, turnId: string, event: KeyboardEvent<HTMLElement>): void {
  const { key, shiftKey, altKey, metaKey, ctrlKey, target, currentTarget } = event
  if (metaKey || ctrlKey || target !== currentTarget) return
  if (shiftKey && (key === 'ArrowRight' || key === 'ArrowLeft')) {
    const text = page.desk.open?.interview.getTurn(turnId)?.text ?? ''
    extendChoice(page, turnId, leadsOn(text, key) ? 1 : -1, !altKey)
  } else if (!shiftKey && !altKey && (key === 'ArrowDown' || key === 'ArrowUp')) {
    stepTurn(page, currentTarget, key === 'ArrowDown' ? 1 : -1)
  } else return
  event.preventDefault()
}
