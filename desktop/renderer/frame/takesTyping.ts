const PRESSED_NOT_TYPED = new Set([
  'button',
  'checkbox',
  'radio',
  'range',
  'submit',
  'reset',
  'color',
  'file',
  'image',
])

/** Whether what is typed now would go into this element. */
export function takesTyping(element: Element | null): boolean {
  if (element instanceof HTMLTextAreaElement) return !element.readOnly && !element.disabled
  if (element instanceof HTMLInputElement) {
    return !element.readOnly && !element.disabled && !PRESSED_NOT_TYPED.has(element.type)
  }
  return element instanceof HTMLElement && element.isContentEditable
}

/** Whether something has been written in since that had the focus. What an action brings forth then leaves it alone. */
export const isWritingSince = (before: Element | null): boolean =>
  document.activeElement !== before && takesTyping(document.activeElement)
