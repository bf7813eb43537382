import { type CodeCategory, inUse, possibleParents } from '../../../shared/coding/codeCategories'
import { Fold } from '../../frame/controls/Fold'
import fields from '../../frame/controls/fields.module.css'
import { Select } from '../../frame/controls/Select'
import { ArchiveOrRevise } from '../../studio/ArchiveOrRevise'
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
  const { id, name, parentId } = category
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
        <ArchiveOrRevise
          kind="category"
          item={category}
          others={inUse(categories).filter((other) => other.id !== id)}
          hint={props.revisionHint}
          busy={busy}
          onArchive={(archived) => void changes.archive(id, archived)}
          onToggle={() => onMessage('')}
          onRevise={(name, partnerId) => void props.onRevise(category, name, partnerId)}
        />
      </div>
    </Fold>
  )
}
