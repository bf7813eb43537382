import type { KeyboardEvent } from 'react'

type Press = KeyboardEvent<HTMLTextAreaElement>

/** Enter stores what is written; with Shift it begins a new line, and an input method's word is only confirmed. */
export const storesOnEnter =
  (store: () => void, otherwise: (event: Press) => void) => (event: Press) => {
    const { key, shiftKey, nativeEvent } = event
    if (key !== 'Enter' || shiftKey || nativeEvent.isComposing) return otherwise(event)
    event.preventDefault()
    store()
  }
