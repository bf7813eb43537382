import { type CodeCategory, inUse } from '../../../shared/coding/codeCategories'
import buttons from '../../frame/controls/buttons.module.css'
import { Fold } from '../../frame/controls/Fold'
import fields from '../../frame/controls/fields.module.css'
import { ArchiveOrRevise } from '../../studio/ArchiveOrRevise'
import type { CategoryChanges } from './CategoryHost'
import styles from './CategoryOptions.module.css'
import { ParentChoice } from './ParentChoice'

interface CategoryOptionsProps<Category extends CodeCategory> {
  category: Category
  categories: readonly Category[]
  changes: CategoryChanges
  nestingHint?: string
  archivingHint?: string
  revisionHint: string
  splits?: boolean
  onMessage: (message: string) => void
  onRevise: (category: Category, name: string, partnerId: string) => Promise<void>
}

/** Where a category sits, and the ways to end its use. */
export function CategoryOptions<Category extends CodeCategory>(
  props: CategoryOptionsProps<Category>,
) {
  const { category, categories, changes, nestingHint, onMessage } = props
  const { id } = category
  return (
    <Fold
      title="Category options"
      onToggle={({ currentTarget }) => currentTarget.scrollIntoView({ block: 'nearest' })}
    >
      <div className={styles.options}>
        {nestingHint && (
          <>
            <ParentChoice {...{ category, categories }} onNest={changes.nest} />
            <p className={fields.hint}>{nestingHint}</p>
          </>
        )}
        {changes.moveEarlier && (
          <div>
            <button
              type="button"
              className={buttons.button}
              onClick={() => void changes.moveEarlier?.(id)}
            >
              Move earlier
            </button>
          </div>
        )}
        <ArchiveOrRevise
          kind="category"
          item={category}
          others={inUse(categories).filter((other) => other.id !== id)}
          hint={props.revisionHint}
          splits={props.splits}
          onArchive={(archived) => void changes.archive(id, archived)}
          onToggle={() => onMessage('')}
          onRevise={(name, partnerId) => props.onRevise(category, name, partnerId)}
        />
        {props.archivingHint && <p className={fields.hint}>{props.archivingHint}</p>}
      </div>
    </Fold>
  )
}
