/*
 * Draws one category as a list item with a checkbox for assignment and a details toggle. Closed,
 * it shows the definition and rules as text; open, it shows them as editable fields, locked while
 * the category is archived. It keeps no state of its own: the parent decides what is assigned and
 * open, and hears of clicks through the callbacks.
 */
import type { Ref } from 'react'
import type { AnalyticCategory } from '../../../shared/analytic/analyticState'
import { contentCategoryRules } from '../../../shared/analytic/contentUnits'
import buttons from '../../frame/controls/buttons.module.css'
import text from '../../frame/controls/text.module.css'
import styles from './CategoryChoice.module.css'
import { CategoryFields } from './CategoryFields'

interface CategoryChoiceProps {
  category: AnalyticCategory
  /**
   * Controls the checkbox, so a click shows only once the parent has passed a new value back.
   */
  isAssigned: boolean
  isOpen: boolean
  /**
   * Receives no value; the parent has to work out the new assignment from the present one. An
   * archived category can still be ticked or unticked.
   */
  onToggle: () => void
  onOpen: () => void
  /**
   * Takes just the changed fields, for the parent to merge into the category.
   */
  patch: (change: Partial<AnalyticCategory>) => void
  /**
   * Offered only while the details are closed and the category is not archived.
   */
  onRevise: () => void
  /**
   * Offered only for an archived category with its details open, next to the locked fields.
   */
  onRestore: () => void
  /**
   * Meant for the definition field, which is mounted only while the details are open, so there is
   * nothing to focus before that.
   */
  definition: Ref<HTMLTextAreaElement>
}

/** One category that a unit is assigned to, or could be, with what belongs in it. */
export function CategoryChoice(props: CategoryChoiceProps) {
  const { category, isAssigned, isOpen, patch, definition } = props
  const { id, name, archived } = category
  return (
    <li className={styles.choice}>
      <div className={styles.line}>
        <label>
          <input
            type="checkbox"
            data-category={id}
            checked={isAssigned}
            onChange={props.onToggle}
          />
          <span title={name} className={`${styles.name} ${text.twoLines}`}>
            {name}
          </span>
        </label>
        <button
          type="button"
          aria-label={`Category details: ${name}`}
          aria-expanded={isOpen}
          className={styles.way}
          onClick={props.onOpen}
        >
          Details
        </button>
      </div>
      {archived && <p className={text.small}>Archived category</p>}
      {isOpen ? (
        <CategoryFields
          category={category}
          patch={patch}
          disabled={archived}
          definition={definition}
        />
      ) : (
        <>
          <p className={styles.definition}>{category.definition.trim() || 'No definition yet'}</p>
          <dl className={styles.rules}>
            {contentCategoryRules(category).map(([heading, rule]) => (
              <div key={heading}>
                <dt>{heading}</dt>
                <dd>{rule}</dd>
              </div>
            ))}
          </dl>
          {!archived && (
            <button
              type="button"
              aria-label={`Revise this category: ${name}`}
              className={styles.way}
              onClick={props.onRevise}
            >
              Revise this category
            </button>
          )}
        </>
      )}
      {archived && isOpen && (
        <button type="button" className={buttons.button} onClick={props.onRestore}>
          Restore category
        </button>
      )}
    </li>
  )
}
