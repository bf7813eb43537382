import { useEffect, useRef, useState } from 'react'
import buttons from '../frame/controls/buttons.module.css'
import fields from '../frame/controls/fields.module.css'
import { Select } from '../frame/controls/Select'
import { useAttempt } from '../frame/saving/useAttempt'
import styles from './RevisionForm.module.css'

interface Named {
  id: string
  name: string
}

export interface RevisionFormProps {
  /** What is revised, in a word. */
  kind: 'category' | 'account'
  item: Named
  /** With which it can be joined. */
  others: readonly Named[]
  /** What becomes of what is revised. */
  hint: string
  /** Alone, it gives codes away and stays as it is; together with another, both make one. */
  splits?: boolean
  onRevise: (name: string, partnerId: string) => Promise<void>
  onCancel: () => void
}

/** Makes something new of a category or an account, alone or together with another. */
export function RevisionForm(props: RevisionFormProps) {
  const { kind, item, others, hint, splits, onRevise, onCancel } = props
  const [name, setName] = useState(splits ? '' : item.name)
  const [partnerId, setPartnerId] = useState('')
  const { isBusy: isRevising, attempt } = useAttempt()
  const form = useRef<HTMLFormElement>(null)
  // It opens below the last line of a long card.
  useEffect(() => {
    form.current?.scrollIntoView({ block: 'nearest' })
  }, [])
  return (
    <form
      ref={form}
      className={styles.form}
      onSubmit={(event) => {
        event.preventDefault()
        void attempt(() => onRevise(name, partnerId))
      }}
    >
      <p className={fields.hint}>{hint}</p>
      <label className={fields.group}>
        <span className={fields.label}>Revised {kind} name</span>
        <input
          className={fields.field}
          autoComplete="off"
          placeholder={`New ${kind} name`}
          value={name}
          onChange={(event) => setName(event.target.value)}
        />
      </label>
      <label className={fields.group}>
        <span className={fields.label}>{splits ? 'Merge with' : 'Revise with'}</span>
        <Select
          aria-label={splits ? `Merge with ${kind}` : `Revise with another ${kind}`}
          value={partnerId}
          onChange={({ target }) => setPartnerId(target.value)}
        >
          <option value="">
            {splits ? `Split selected codes into a new ${kind}` : `This ${kind} on its own`}
          </option>
          {others.map((other) => (
            <option key={other.id} value={other.id}>
              {splits ? 'Merge with' : 'Together with'} {other.name}
            </option>
          ))}
        </Select>
      </label>
      <div className={fields.row}>
        <button
          type="submit"
          className={buttons.button}
          disabled={isRevising || (!splits && !name.trim())}
        >
          Create revised {kind}
        </button>
        <button type="button" className={buttons.quiet} onClick={onCancel}>
          Cancel
        </button>
      </div>
    </form>
  )
}
