import { type SubmitEvent, useEffect, useRef, useState } from 'react'
import {
  PSEUDONYM_CATEGORIES,
  PSEUDONYM_CATEGORY_LABELS,
} from '../../shared/pseudonyms/pseudonymCategories'
import type { NewPseudonym, PseudonymCategory } from '../../shared/study/projectRecords'
import buttons from '../frame/controls/buttons.module.css'
import fields from '../frame/controls/fields.module.css'
import { Select } from '../frame/controls/Select'
import styles from './AddName.module.css'

const BLANK = { real_value: '', pseudonym: '' }

interface AddNameProps {
  /** What stands in the fields from the beginning. With a name, the second one waits for the rest of its pseudonym. */
  begun: typeof BLANK
  /** Answers whether it was added. */
  onAdd: (name: NewPseudonym) => Promise<boolean>
}

/** Made for a long list: Enter adds a name, and the next one can be typed at once. */
export function AddName({ begun, onAdd }: AddNameProps) {
  const [typed, setTyped] = useState<typeof BLANK>(begun)
  const [category, setCategory] = useState<PseudonymCategory>('person')
  const first = useRef<HTMLInputElement>(null)
  const second = useRef<HTMLInputElement>(null)
  const name = { real_value: typed.real_value.trim(), pseudonym: typed.pseudonym.trim() }
  const isWhole = name.real_value !== '' && name.pseudonym !== ''

  useEffect(() => {
    if (begun.real_value) second.current?.focus()
  }, [begun])

  async function add(event: SubmitEvent) {
    event.preventDefault()
    if (!isWhole) return
    setTyped(BLANK)
    first.current?.focus()
    const isAdded = await onAdd({ ...name, category })
    // A refused name comes back to be mended, unless the next one is being typed.
    if (!isAdded) setTyped((now) => (now === BLANK ? typed : now))
  }

  const field = (key: keyof typeof BLANK, label: string, placeholder: string) => (
    <label className={fields.group}>
      <span className={fields.label}>{label}</span>
      <input
        ref={key === 'real_value' ? first : second}
        className={fields.field}
        placeholder={placeholder}
        autoComplete="off"
        spellCheck={false}
        value={typed[key]}
        onChange={(event) => setTyped({ ...typed, [key]: event.target.value })}
      />
    </label>
  )

  return (
    <form aria-labelledby="add-name" onSubmit={add} className={styles.form}>
      <h3 id="add-name">Add a name or place</h3>
      {field('real_value', 'In the interview', 'e.g. St Katherine’s')}
      {field('pseudonym', 'Replace with', 'e.g. City Hospital')}
      <div className={styles.last}>
        <label className={fields.group}>
          <span className={fields.label}>Kind</span>
          <Select
            value={category}
            onChange={(event) => setCategory(event.target.value as PseudonymCategory)}
          >
            {PSEUDONYM_CATEGORIES.map((each) => (
              <option key={each} value={each}>
                {PSEUDONYM_CATEGORY_LABELS[each]}
              </option>
            ))}
          </Select>
        </label>
        <button type="submit" className={buttons.button} disabled={!isWhole}>
          Add
        </button>
      </div>
    </form>
  )
}
