import { type KeyboardEvent, type ReactNode, useState } from 'react'
import buttons from '../../frame/controls/buttons.module.css'
import fields from '../../frame/controls/fields.module.css'
import styles from './NewRecord.module.css'

interface NewRecordProps {
  placeholder: string
  /** Of the button. */
  children: ReactNode
  hint: string
  /** Answers whether it is stored: only then the field is empty again. */
  onAdd: (name: string) => Promise<boolean>
}

/** Where a code or a theme begins, with its name. */
export function NewRecord({ placeholder, children, hint, onAdd }: NewRecordProps) {
  const [name, setName] = useState('')

  async function add() {
    if (!name.trim() || !(await onAdd(name))) return
    // What was typed meanwhile is the next one.
    setName((now) => (now === name ? '' : now))
  }
  function pressKey({ key, nativeEvent }: KeyboardEvent) {
    if (key === 'Enter' && !nativeEvent.isComposing) void add()
  }

  return (
    <div className={styles.add}>
      <div className={fields.row}>
        <input
          aria-label={placeholder.replace('…', '')}
          placeholder={placeholder}
          autoComplete="off"
          className={fields.field}
          value={name}
          onChange={({ target }) => setName(target.value)}
          onKeyDown={pressKey}
        />
        <button type="button" className={buttons.primary} disabled={!name.trim()} onClick={add}>
          {children}
        </button>
      </div>
      <p className={fields.hint}>{hint}</p>
    </div>
  )
}
