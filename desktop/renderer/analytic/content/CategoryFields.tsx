/*
 * Draws the definition, inclusion and exclusion fields of a category and reports what is typed as
 * a patch, leaving storage to the caller.
 */
import type { Ref } from 'react'
import type { AnalyticCategory } from '../../../shared/analytic/analyticState'
import { Field } from '../../studio/Field'
import styles from './CategoryFields.module.css'

type Rules = Pick<AnalyticCategory, 'definition' | 'inclusion' | 'exclusion'>

interface CategoryFieldsProps {
  category: Rules
  /**
   * Gets only the field that changed, such as { inclusion: 'Any mention of cost' }, so the caller
   * must merge it and not replace the category with it.
   */
  patch: (change: Partial<Rules>) => void
  /**
   * Set on the fieldset, which locks the three text areas together without passing the flag to
   * each one.
   */
  disabled?: boolean | undefined
  /**
   * The two refs let a caller move focus straight to one field; exclusion has none.
   */
  definition?: Ref<HTMLTextAreaElement>
  inclusion?: Ref<HTMLTextAreaElement>
}

/** What a category describes, and what belongs in it. */
export const CategoryFields = (props: CategoryFieldsProps) => {
  const { category, patch, disabled, definition, inclusion } = props
  return (
    <fieldset disabled={disabled} className={styles.fields}>
      <Field
        ref={definition}
        label="Definition"
        placeholder="What does this category describe?"
        value={category.definition}
        change={(definition) => patch({ definition })}
      />
      <Field
        ref={inclusion}
        label="Include"
        rows={2}
        placeholder="What belongs in this category?"
        value={category.inclusion}
        change={(inclusion) => patch({ inclusion })}
      />
      <Field
        label="Exclude"
        rows={2}
        placeholder="What might look similar but belongs elsewhere?"
        value={category.exclusion}
        change={(exclusion) => patch({ exclusion })}
      />
    </fieldset>
  )
}
