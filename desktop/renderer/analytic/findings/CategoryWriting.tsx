/*
 * Lists the categories in use, each in a fold with a field for its interpretation and its chosen
 * passages below. The text comes from the draft and goes back through road.edit, so the field has
 * no copy of its own here.
 */
import { Fragment } from 'react'
import { changeAnalyticCategory } from '../../../shared/analytic/analyticCategories'
import type { AnalyticCategory, AnalyticState } from '../../../shared/analytic/analyticState'
import { inUse } from '../../../shared/coding/codeCategories'
import type { DrawPassage } from '../../coding/usePassages'
import { LazyFold } from '../../frame/controls/LazyFold'
import { Field } from '../../studio/Field'
import { type StudioRoad, useDraft } from '../../studio/useWorkspace'
import styles from './FindingsPage.module.css'

interface CategoryWritingProps {
  road: StudioRoad<AnalyticState>
  /**
   * Draws one chosen passage from its id alone.
   */
  row: DrawPassage
}

/** The interpretation of each category in use, with the passages that were chosen for it. */
export const CategoryWriting = ({ road, row }: CategoryWritingProps) => (
  <div>
    {inUse(useDraft(road.controller, (draft) => draft.categories)).map((category) => (
      <OneCategory key={category.id} {...{ road, row, category }} />
    ))}
  </div>
)

/**
 * The change finds the category by its id in the state of that moment and replaces only the
 * writing. Other fields changed since this was drawn are therefore not overwritten.
 */
function OneCategory({
  road,
  row,
  category: { id, name, writing, evidenceIds },
}: CategoryWritingProps & { category: AnalyticCategory }) {
  // The content is handed over as a function, which leaves it to the fold when to draw it.
  return (
    <LazyFold title={name}>
      {() => (
        <div className={styles.part}>
          <Field
            prose
            label={`Interpretation: ${name}`}
            value={writing}
            change={(writing) =>
              road.edit((state) => changeAnalyticCategory(state, id, () => ({ writing })), {
                label: 'Write category interpretation',
              })
            }
          />
          <div>
            {evidenceIds.map((id) => (
              <Fragment key={id}>{row(id)}</Fragment>
            ))}
          </div>
        </div>
      )}
    </LazyFold>
  )
}
