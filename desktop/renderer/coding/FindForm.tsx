import type { KeyboardEvent, ReactNode, Ref } from 'react'
import buttons from '../frame/controls/buttons.module.css'
import fields from '../frame/controls/fields.module.css'
import text from '../frame/controls/text.module.css'
import styles from './FindForm.module.css'
import type { Findings } from './useFindings'

interface FindFormProps {
  ref: Ref<HTMLInputElement>
  query: string
  onQuery: (query: string) => void
  findings: Findings
  placeholder: string
  /** Between the number of the place and that of all. */
  of: string
  /** On the buttons that lead back and on, and on the one that closes. */
  signs: readonly [back: ReactNode, on: ReactNode, close: ReactNode]
  close: () => void
  /** What the whole of it is called, where it floats over a screen. */
  landmark?: string
  className?: string
}

/** Asks what to look for in an interview, and steps through the places. */
export function FindForm(props: FindFormProps) {
  const { ref, query, onQuery, findings, placeholder, of, signs, close, className = '' } = props
  const { total, current, step } = findings
  function pressKey(event: KeyboardEvent) {
    if (event.key !== 'Enter') return
    event.preventDefault()
    step(event.shiftKey ? -1 : 1)
  }
  const stepper = (name: string, key: string, by: 1 | -1, sign: ReactNode) => (
    <button
      type="button"
      aria-label={name}
      title={`${name} (${key})`}
      className={buttons.icon}
      disabled={total === 0}
      onClick={() => step(by)}
    >
      {sign}
    </button>
  )
  return (
    <search aria-label={props.landmark} className={`${styles.bar} ${className}`}>
      <input
        ref={ref}
        type="search"
        aria-label="Find in this interview"
        placeholder={placeholder}
        className={fields.field}
        value={query}
        onChange={({ currentTarget }) => onQuery(currentTarget.value)}
        onKeyDown={pressKey}
      />
      <span role="status" className={text.quiet}>
        {query && (total > 0 ? `${current + 1}${of}${total}` : 'No matches')}
      </span>
      {stepper('Previous match', 'Shift+Enter', -1, signs[0])}
      {stepper('Next match', 'Enter', 1, signs[1])}
      <button
        type="button"
        aria-label="Close find"
        title="Close (Escape)"
        className={buttons.quiet}
        onClick={close}
      >
        {signs[2]}
      </button>
    </search>
  )
}
