import { letterOf } from './letterOf'
import { takesTyping } from './takesTyping'

/**
 * The browser has one history for all text fields. Its undo would change the one that was written in last, though that may
 * be out of sight, and not the one that has the focus, or none.
 */
export function keepUndoInFields(): () => void {
  addEventListener('keydown', press)
  addEventListener('beforeinput', keepToFocus)
  return () => {
    removeEventListener('keydown', press)
    removeEventListener('beforeinput', keepToFocus)
  }
}

/** Its target is the field that would change. */
function keepToFocus(event: InputEvent) {
  const isUndo = event.inputType.startsWith('history')
  if (isUndo && event.target !== document.activeElement) event.preventDefault()
}

function press(event: KeyboardEvent) {
  const { metaKey, ctrlKey, target } = event
  const isUndo = (metaKey || ctrlKey) && ['z', 'y'].includes(letterOf(event))
  if (isUndo && !takesTyping(target as Element)) event.preventDefault()
}
