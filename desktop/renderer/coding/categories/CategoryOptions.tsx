import { type CodeCategory, inUse, possibleParents } from '../../../shared/coding/codeCategories'
import buttons from '../../frame/controls/buttons.module.css'
import { Fold } from '../../frame/controls/Fold'
import fields from '../../frame/controls/fields.module.css'
import { Select } from '../../frame/controls/Select'
import { ArchiveOrRevise } from '../../studio/ArchiveOrRevise'
import type { CATEGORY_WORDS, CategoryChanges } from './CategoryHost'
import styles from './CategoryOptions.module.css'

interface CategoryOptionsProps<Category extends CodeCategory> {
  category: Category
  categories: readonly Category[]
  busy: boolean
  changes: CategoryChanges
  nestingHint: string
  revisionHint: string
  splits?: boolean
  words: typeof CATEGORY_WORDS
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
    <Fold
      title="Category options"
      onToggle={({ currentTarget }) => currentTarget.scrollIntoView({ block: 'nearest' })}
    >
      <div className={styles.options}>
        <label className={fields.group}>
          <span className={fields.label}>Within category</span>
          <Select
            aria-label={`Category holding ${name}`}
            value={parentId ?? ''}
            onChange={({ target }) => changes.nest(id, target.value || undefined)}
          >
            <option value="">{props.words.alone}</option>
            {possibleParents(categories, category).map((parent) => (
              <option key={parent.id} value={parent.id}>
                {parent.name}
              </option>
            ))}
          </Select>
        </label>
        {changes.moveEarlier && (
          <div>
            <button
              type="button"
              className={buttons.button}
              disabled={busy}
              onClick={() => void changes.moveEarlier?.(id)}
            >
              Move earlier
            </button>
          </div>
        )}
        <p className={fields.hint}>{nestingHint}</p>
        <ArchiveOrRevise
          kind="category"
          item={category}
          others={inUse(categories).filter((other) => other.id !== id)}
          hint={props.revisionHint}
          busy={busy}
          splits={props.splits}
          onArchive={(archived) => void changes.archive(id, archived)}
          onToggle={() => onMessage('')}
          onRevise={(name, partnerId) => void props.onRevise(category, name, partnerId)}
        />
      </div>
    </Fold>
  )
}
