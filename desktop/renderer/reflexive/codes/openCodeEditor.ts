import { onceDrawn } from '../../frame/motion/onceDrawn'
import type { ThemeDesk } from '../themes/ThemeDesk'

/** Takes a code in hand, and leads to its label. */
export function openCodeEditor(desk: ThemeDesk, codeId: string): void {
  desk.set({ codeId })
  onceDrawn(() => {
    // Beside the map, it is in a fold.
    const fold = document.querySelector<HTMLDetailsElement>('[data-edit-code]')
    if (fold) fold.open = true
    document.querySelector<HTMLInputElement>('[data-in-hand] input[required]')?.focus()
  })
}
