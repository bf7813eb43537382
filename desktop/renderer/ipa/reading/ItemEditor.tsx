import { type FocusEvent, type KeyboardEvent, useLayoutEffect, useRef } from 'react'
import { TextBox } from '../table/TextBox'
import styles from './ItemEditor.module.css'

interface ItemEditorProps {
  label: string
  value: string
  isInvalid?: boolean
  readOnly: boolean
  /** Enter ends it; else that begins a new line. */
  endsOnEnter?: boolean
  onChange: (text: string) => void
  /** Left, from the keyboard or for something else on the page; `keeps` is false after Escape. */
  onEnd: (how: { byKey: boolean; keeps: boolean }) => void
}

/** Rewrites a statement or a note where it stands. */
export function ItemEditor(props: ItemEditorProps) {
  const { label, value, isInvalid = false, readOnly, endsOnEnter = false, onChange, onEnd } = props
  const box = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => {
    const field = box.current?.querySelector('textarea')
    field?.focus({ preventScroll: true })
    field?.setSelectionRange(field.value.length, field.value.length)
  }, [])

  function pressKey(event: KeyboardEvent) {
    const { key, shiftKey, repeat } = event
    const isEnd = key === 'Escape' || (key === 'Enter' && endsOnEnter && !shiftKey)
    if (!isEnd) return
    event.preventDefault()
    event.stopPropagation()
    if (!repeat) onEnd({ byKey: true, keeps: key === 'Enter' })
  }
  function blur({ currentTarget, relatedTarget }: FocusEvent) {
    // Neither another window nor the buttons beside the text end it.
    const item = currentTarget.closest('[data-margin-key]')
    if (document.activeElement === currentTarget || item?.contains(relatedTarget)) return
    onEnd({ byKey: false, keeps: true })
  }
  return (
    <div ref={box} className={styles.editor}>
      <TextBox
        aria-label={label}
        aria-invalid={isInvalid || undefined}
        readOnly={readOnly}
        value={value}
        onChange={({ currentTarget }) => onChange(currentTarget.value)}
        onKeyDown={pressKey}
        onBlur={blur}
      />
    </div>
  )
}
