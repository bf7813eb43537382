import { useEffect } from 'react'
import { isUndoKey } from '../frame/isUndoKey'
import { takesTyping } from '../frame/takesTyping'
import { flashLine } from './flashLine'
import type { LineDesk } from './LineDesk'

const isForSomethingElse = (target: HTMLElement): boolean =>
  target.dataset.turn === undefined &&
  (takesTyping(target) || target.closest('dialog, [role="dialog"]') !== null)

/** Whether the browser has taken back what was typed, or done it again. */
export const isFromHistory = (event: Event & { inputType?: string }): boolean =>
  event.inputType?.startsWith('history') ?? false

/**
 * Undo and redo by key. Splits and merges are taken back here with what was typed before them, later words by the
 * browser: for that there is one row of steps through all lines, so the line that a step belongs to is brought into view.
 */
export function useUndoInLines(desk: LineDesk): void {
  useEffect(() => {
    let pressedIn: EventTarget | null = null
    function press(event: KeyboardEvent) {
      if (!isUndoKey(event)) return
      const { shiftKey, target } = event
      pressedIn = target
      if (isForSomethingElse(target as HTMLElement)) return
      if (desk.step(shiftKey ? 'redo' : 'undo')) event.preventDefault()
      // Elsewhere the browser's undo is kept to the field that has the focus.
      else event.stopPropagation()
    }
    function reveal(event: Event) {
      const { target } = event
      if (!isFromHistory(event) || !(target instanceof HTMLTextAreaElement)) return
      target.scrollIntoView({ block: 'nearest' })
      if (target !== pressedIn && target.dataset.turn) flashLine(target.dataset.turn)
    }
    document.addEventListener('keydown', press)
    document.addEventListener('input', reveal)
    return () => {
      document.removeEventListener('keydown', press)
      document.removeEventListener('input', reveal)
    }
  }, [desk])
}
