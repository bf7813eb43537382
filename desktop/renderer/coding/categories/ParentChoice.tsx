import { type CodeCategory, possibleParents } from '../../../shared/coding/codeCategories'
import fields from '../../frame/controls/fields.module.css'
import { Select } from '../../frame/controls/Select'
import type { CategoryChanges } from './CategoryHost'

interface ParentChoiceProps {
  category: CodeCategory
  categories: readonly CodeCategory[]
  /** Said of a category that is in no other. */
  alone?: string
  onNest: CategoryChanges['nest']
}

/** Where a category sits. */
export const ParentChoice = ({
  category,
  categories,
  alone = 'On its own',
  onNest,
}: ParentChoiceProps) => (
  <label className={fields.group}>
    <span className={fields.label}>Within category</span>
    <Select
      aria-label={`Category holding ${category.name}`}
      value={category.parentId ?? ''}
      onChange={({ target }) => onNest(category.id, target.value || undefined)}
    >
      <option value="">{alone}</option>
      {possibleParents(categories, category).map(({ id, name }) => (
        <option key={id} value={id}>
          {name}
        </option>
      ))}
    </Select>
  </label>
)
