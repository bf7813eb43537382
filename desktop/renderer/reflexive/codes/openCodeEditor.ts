import { onceDrawn } from '../../frame/motion/onceDrawn'
import type { ThemeDesk } from '../themes/ThemeDesk'

/** Takes a code in hand, and leads to its label beside the map. */
export function openCodeEditor(desk: ThemeDesk, codeId: string): void {
  desk.set({ codeId })
  onceDrawn(() => {
    const editor = document.querySelector<HTMLDetailsElement>('[data-edit-code]')
    if (!editor) return
    editor.open = true
    editor.querySelector<HTMLInputElement>('input[required]')?.focus()
  })
}
