import { type ReactNode, useRef } from 'react'
import buttons from '../../frame/controls/buttons.module.css'
import fields from '../../frame/controls/fields.module.css'
import { useEntered } from '../../frame/useEntered'
import styles from './NewRecord.module.css'

interface NewRecordProps {
  placeholder: string
  /** Of the button. */
  children: ReactNode
  hint: string
  /** Answers whether it is stored. */
  onAdd: (name: string) => Promise<boolean>
}

/** Where a code or a theme begins, with its name. */
export function NewRecord({ placeholder, children, hint, onAdd }: NewRecordProps) {
  const box = useRef<HTMLInputElement>(null)
  const { field, isEmpty, enter } = useEntered(onAdd)

  function add() {
    // The button can't be pressed again before there is another name.
    box.current?.focus()
    void enter()
  }

  return (
    <div className={styles.add}>
      <div className={fields.row}>
        <input
          ref={box}
          aria-label={placeholder.replace('…', '')}
          placeholder={placeholder}
          className={fields.field}
          {...field}
        />
        <button type="button" className={buttons.primary} disabled={isEmpty} onClick={add}>
          {children}
        </button>
      </div>
      <p className={fields.hint}>{hint}</p>
    </div>
  )
}
