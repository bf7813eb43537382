import { letterOf } from './letterOf'
import { takesTyping } from './takesTyping'

/**
 * The browser has one history for all text fields. Where none has the focus, its undo would change the last one that
 * was written in, though it may be out of sight.
 */
export function keepUndoInFields(): () => void {
  addEventListener('keydown', press)
  return () => removeEventListener('keydown', press)
}

function press(event: KeyboardEvent) {
  const { metaKey, ctrlKey, target } = event
  const isUndo = (metaKey || ctrlKey) && ['z', 'y'].includes(letterOf(event))
  if (isUndo && !takesTyping(target as Element)) event.preventDefault()
}
