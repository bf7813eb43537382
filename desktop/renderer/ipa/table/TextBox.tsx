import { type ComponentProps, useLayoutEffect, useRef } from 'react'
import styles from './TextBox.module.css'

interface TextBoxProps extends Omit<ComponentProps<'textarea'>, 'ref' | 'value'> {
  value: string
  /** Takes the focus as soon as it is there. */
  takesFocus?: boolean
}

/** A field that grows with its text, as quiet as the words around it until one writes in it. */
export function TextBox({ value, takesFocus, className, ...props }: TextBoxProps) {
  const field = useRef<HTMLTextAreaElement>(null)
  // Only when it is another text: with a value that React keeps, undo would take back one letter at a time.
  useLayoutEffect(() => {
    if (field.current && field.current.value !== value) field.current.value = value
  }, [value])
  useLayoutEffect(() => {
    if (takesFocus) field.current?.focus({ preventScroll: true })
  }, [takesFocus])
  return <textarea {...props} ref={field} className={`${styles.box} ${className ?? ''}`} />
}
