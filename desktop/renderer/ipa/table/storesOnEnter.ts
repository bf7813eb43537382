import type { KeyboardEvent } from 'react'

type Press = KeyboardEvent<HTMLTextAreaElement>

/** Enter stores what is written; with Shift it begins a new line. */
export const storesOnEnter =
  (store: () => void, otherwise: (event: Press) => void) => (event: Press) => {
    const { key, shiftKey } = event
    if (key !== 'Enter' || shiftKey) return otherwise(event)
    event.preventDefault()
    store()
  }
