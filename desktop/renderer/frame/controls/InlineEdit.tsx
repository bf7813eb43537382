import {
  type KeyboardEvent,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'
import { selectAll } from '../selectAll'
import styles from './InlineEdit.module.css'

interface InlineEditProps {
  value: string
  label: string
  /** Given the trimmed text, once, when it is another one. */
  onSave: (text: string) => void
  /** The edit has ended and nothing has changed. */
  onCancel?: () => void
  placeholder?: string
  className?: string
  /** Takes the focus at once, with all of the text selected. */
  autoFocus?: boolean
}

/** Whether the focus has left the row that holds the edit, `data-inline-root`, and the edit ends with that. */
const shouldCommitOnBlur = (next: Element | null, root: Element | null): boolean =>
  !next || !root?.contains(next)

/** A text that is changed where it stands. Its owner takes it away when it has saved or cancelled. */
export function InlineEdit({
  value,
  label,
  onSave,
  onCancel,
  placeholder,
  className,
  autoFocus,
}: InlineEditProps) {
  const [text, setText] = useState(value)
  const settled = useRef(false)
  const field = useRef<HTMLInputElement>(null)
  useLayoutEffect(() => {
    if (!autoFocus) return
    field.current?.focus()
    selectAll(field.current)
  }, [autoFocus])

  function settle(typed = '') {
    if (settled.current) return
    settled.current = true
    const next = typed.trim()
    if (next && next !== value) onSave(next)
    else onCancel?.()
  }

  function pressKey(event: KeyboardEvent) {
    if (!['Enter', 'Escape'].includes(event.key)) return
    event.preventDefault()
    settle(event.key === 'Enter' ? text : undefined)
  }

  // The focus may go through other controls of the row first, and one of them may lead away.
  const end = useEffectEvent(() => settle(text))
  useEffect(() => {
    const row = field.current?.closest('[data-inline-root]') ?? null
    const place = row ?? field.current
    const leave = ({ target, relatedTarget }: FocusEvent) => {
      if (!place?.contains(target as Element)) return
      if (shouldCommitOnBlur(relatedTarget as Element | null, row)) end()
    }
    // Last of all: a list around the edit has to know by then that the focus has left it by hand.
    document.addEventListener('focusout', leave)
    return () => {
      document.removeEventListener('focusout', leave)
      end()
    }
  }, [])

  return (
    <span className={className}>
      <input
        ref={field}
        className={styles.field}
        aria-label={label}
        placeholder={placeholder}
        value={text}
        onChange={(event) => setText(event.target.value)}
        onKeyDown={pressKey}
      />
    </span>
  )
}
