import { type KeyboardEvent, useState } from 'react'
import fields from '../../frame/controls/fields.module.css'

interface OneLineProps {
  label: string
  placeholder?: string
  /** Answers whether it is stored: only then the field is empty again. */
  onEnter: (text: string) => Promise<boolean>
}

/** A field for one thing after the other, each entered with Enter. */
export function OneLine({ label, placeholder = label, onEnter }: OneLineProps) {
  const [text, setText] = useState('')

  async function pressKey(event: KeyboardEvent) {
    if (event.key !== 'Enter' || event.nativeEvent.isComposing) return
    event.preventDefault()
    if (!text.trim() || !(await onEnter(text.trim()))) return
    // What was typed meanwhile is the next one.
    setText((now) => (now === text ? '' : now))
  }

  return (
    <input
      aria-label={label}
      placeholder={placeholder}
      autoComplete="off"
      className={fields.field}
      value={text}
      onChange={({ target }) => setText(target.value)}
      onKeyDown={pressKey}
    />
  )
}
