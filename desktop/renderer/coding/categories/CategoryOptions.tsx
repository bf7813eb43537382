import { useState } from 'react'
import { type CodeCategory, inUse, possibleParents } from '../../../shared/coding/codeCategories'
import buttons from '../../frame/controls/buttons.module.css'
import { Fold } from '../../frame/controls/Fold'
import fields from '../../frame/controls/fields.module.css'
import { Select } from '../../frame/controls/Select'
import type { CategoryChanges } from './CategoryHost'
import styles from './CategoryOptions.module.css'

interface CategoryOptionsProps<Category extends CodeCategory> {
  category: Category
  categories: readonly Category[]
  busy: boolean
  changes: CategoryChanges
  nestingHint: string
  revisionHint: string
  onMessage: (message: string) => void
  onRevise: (category: Category, name: string, partnerId: string) => Promise<void>
}

/** Where a category sits, and the ways to end its use. */
export function CategoryOptions<Category extends CodeCategory>(
  props: CategoryOptionsProps<Category>,
) {
  const { category, categories, busy, changes, nestingHint, onMessage } = props
  const { id, name, archived = false, parentId } = category
  const [revises, setRevises] = useState(false)
  return (
    <Fold title="Category options">
      <div className={styles.options}>
        <label className={fields.group}>
          <span className={fields.label}>Within category</span>
          <Select
            aria-label={`Category holding ${name}`}
            value={parentId ?? ''}
            onChange={({ target }) => changes.nest(id, target.value || undefined)}
          >
            <option value="">On its own</option>
            {possibleParents(categories, category).map((parent) => (
              <option key={parent.id} value={parent.id}>
                {parent.name}
              </option>
            ))}
          </Select>
        </label>
        <p className={fields.hint}>{nestingHint}</p>
        <div className={fields.row}>
          <button
            type="button"
            className={buttons.button}
            disabled={busy}
            onClick={() => void changes.archive(id, !archived)}
          >
            {archived ? 'Restore' : 'Archive'}
          </button>
          {!archived && (
            <button
              type="button"
              aria-expanded={revises}
              className={buttons.button}
              onClick={() => {
                setRevises(!revises)
                onMessage('')
              }}
            >
              Revise
            </button>
          )}
        </div>
        {revises && !archived && <RevisionPanel {...props} onClose={() => setRevises(false)} />}
      </div>
    </Fold>
  )
}

type RevisionPanelProps<Category extends CodeCategory> = CategoryOptionsProps<Category> & {
  onClose: () => void
}

/** Makes a new category of this one, alone or together with another. */
function RevisionPanel<Category extends CodeCategory>(props: RevisionPanelProps<Category>) {
  const { category, categories, busy, revisionHint, onRevise, onClose } = props
  const [name, setName] = useState(category.name)
  const [partnerId, setPartnerId] = useState('')
  return (
    <form
      className={styles.revision}
      onSubmit={(event) => {
        event.preventDefault()
        void onRevise(category, name, partnerId)
      }}
    >
      <p className={fields.hint}>{revisionHint}</p>
      <label className={fields.group}>
        <span className={fields.label}>Revised category name</span>
        <input
          className={fields.field}
          autoComplete="off"
          value={name}
          onChange={(event) => setName(event.target.value)}
        />
      </label>
      <label className={fields.group}>
        <span className={fields.label}>Revise with</span>
        <Select
          aria-label="Revise with another category"
          value={partnerId}
          onChange={({ target }) => setPartnerId(target.value)}
        >
          <option value="">This category on its own</option>
          {inUse(categories)
            .filter(({ id }) => id !== category.id)
            .map((other) => (
              <option key={other.id} value={other.id}>
                Together with {other.name}
              </option>
            ))}
        </Select>
      </label>
      <div className={fields.row}>
        <button type="submit" className={buttons.button} disabled={busy || !name.trim()}>
          Create revised category
        </button>
        <button type="button" className={buttons.quiet} onClick={onClose}>
          Cancel
        </button>
      </div>
    </form>
  )
}
