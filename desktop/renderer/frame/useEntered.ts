import { type KeyboardEvent, useState } from 'react'
import { flushSync } from 'react-dom'

/**
 * A field for one thing after the other, each entered with Enter. It is free for the next one at once, and what could
 * not be stored comes back into it. `store` answers whether it is.
 */
export function useEntered(
  store: (text: string) => Promise<boolean>,
  /** What is written, and what writes it: for words that are kept when the field is left. */
  kept?: readonly [text: string, write: (change: (text: string) => string) => void],
) {
  const own = useState('')
  const [text, write] = kept ?? own

  async function enter() {
    const entered = text.trim()
    if (!entered) return
    const storing = store(entered)
    write(() => '')
    if (await storing) return
    // Before the next letter, which would put what is in the field by then in its place.
    flushSync(() => write((next) => [text, next].filter(Boolean).join(' ')))
  }

  return {
    isEmpty: !text.trim(),
    enter,
    field: {
      autoComplete: 'off',
      value: text,
      onChange: ({ target }: { target: HTMLInputElement }) => write(() => target.value),
      onKeyDown(event: KeyboardEvent) {
        if (event.key !== 'Enter') return
        event.preventDefault()
        void enter()
      },
    },
  }
}
