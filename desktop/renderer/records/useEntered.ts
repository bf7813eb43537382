import { type KeyboardEvent, useState } from 'react'

/**
 * A field for one thing after the other, each entered with Enter. It is free for the next one at once, and what could
 * not be stored comes back into it. `store` answers whether it is.
 */
export function useEntered(store: (text: string) => Promise<boolean>) {
  const [text, setText] = useState('')

  async function enter() {
    const entered = text.trim()
    if (!entered) return
    setText('')
    if (await store(entered)) return
    setText((next) => [entered, next].filter(Boolean).join(' '))
  }

  return {
    isEmpty: !text.trim(),
    enter,
    field: {
      autoComplete: 'off',
      value: text,
      onChange: ({ target }: { target: HTMLInputElement }) => setText(target.value),
      onKeyDown(event: KeyboardEvent) {
        if (event.key !== 'Enter') return
        event.preventDefault()
        void enter()
      },
    },
  }
}
