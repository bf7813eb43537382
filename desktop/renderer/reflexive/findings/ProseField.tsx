import { type FocusEvent, memo, useEffect, useRef, useState } from 'react'
import { paragraphsOf } from '../../../shared/export/accountBlocks'
import { type ProseRun, typedParagraphs } from '../../../shared/reflexive/manuscript'
import type { SharedState } from '../../frame/SharedState'
import { GrowingField } from '../GrowingField'
import styles from './ProseField.module.css'
import type { WritingPlace } from './WritingPlace'

interface ProseFieldProps {
  run: ProseRun
  /** The account begins with it, whatever it says. */
  isFirst: boolean
  label: string
  placeholder: string
  place: SharedState<WritingPlace>
  onWrite: (run: ProseRun, text: string) => void
}

/** Paragraphs between two quotations. */
export const ProseField = memo(function ProseField(props: ProseFieldProps) {
  const { run, isFirst, label, placeholder, place, onWrite } = props
  /** Blank lines are no paragraphs yet, but stay in the field: the words that it stands for, as they were typed. */
  const [typed, keepTyped] = useState<{ text: string; over: string }>()
  /** Takes the paragraphs out of the account, which would take the field away that one writes in. */
  const clear = useRef<() => void>(undefined)
  const text = typed?.over === run.text ? typed.text : run.text

  function write(text: string, field: HTMLTextAreaElement) {
    const now = typedParagraphs(text)
    const isBetween = !isFirst && run.beforeId !== undefined
    clear.current = isBetween && now.length === 0 ? () => onWrite(run, '') : undefined
    if (!clear.current) onWrite(run, text)
    keepTyped({ text, over: clear.current ? run.text : now.join('\n\n') })
    tellPlace(field)
  }
  function tellPlace({ value, selectionStart }: HTMLTextAreaElement) {
    const before = paragraphsOf(value.slice(0, selectionStart)).length
    const isLast = before === paragraphsOf(value).length
    place.set({ slot: run.start + before, beforeId: isLast ? run.beforeId : undefined })
  }
  function settle() {
    clear.current?.()
    clear.current = undefined
    keepTyped(undefined)
  }
  function leave({ currentTarget, relatedTarget }: FocusEvent) {
    // Another window has the focus, and one comes back to this field.
    if (document.activeElement === currentTarget) return
    const isPressed = document.documentElement.matches(':active')
    // What is being pressed may not move away from under the pointer. Only a drag needs the places as they will be.
    if (!isPressed || relatedTarget?.matches('[data-grip]')) settle()
    else addEventListener('pointerup', settle, { capture: true, once: true })
  }
  useEffect(() => {
    function holdWindow(event: BeforeUnloadEvent) {
      if (!clear.current) return
      clear.current()
      event.preventDefault()
    }
    addEventListener('beforeunload', holdWindow)
    return () => {
      removeEventListener('beforeunload', holdWindow)
      clear.current?.()
    }
  }, [])

  return (
    <GrowingField
      label={label}
      hidesLabel
      placeholder={placeholder}
      data-prose-run=""
      data-empty={text.trim() === '' || undefined}
      className={styles.prose}
      value={text}
      change={write}
      onFocus={({ currentTarget }) => tellPlace(currentTarget)}
      onSelect={({ currentTarget }) => tellPlace(currentTarget)}
      onBlur={leave}
    />
  )
})
