import { type ReactNode, useMemo } from 'react'
import type { AnalyticCategory, AnalyticState } from '../../../shared/analytic/analyticState'
import { CategoryBuilder } from '../../coding/categories/CategoryBuilder'
import { LinkedCodes } from '../../coding/categories/LinkedCodes'
import { Field } from '../../studio/Field'
import { type StudioRoad, useDraft } from '../../studio/useWorkspace'
import { categoryChanges, editCategory } from './categoryChanges'
import styles from './GroundedBuilder.module.css'

interface GroundedBuilderProps {
  road: StudioRoad<AnalyticState>
  selected: string
  select: (categoryId: string) => void
  /** What else an open card shows of its category. */
  detail: (category: AnalyticCategory) => ReactNode
}

/** Where codes become categories, each with its properties and how it varies. */
export function GroundedBuilder({ road, selected, select, detail }: GroundedBuilderProps) {
  const { projectId, act, edit } = road
  const categories = useDraft(road.controller, (draft) => draft.categories)
  const changes = useMemo(() => categoryChanges({ act, edit }), [act, edit])
  const write = (
    { id, ...category }: AnalyticCategory,
    name: 'name' | 'definition' | 'properties' | 'dimensions' | 'memo',
  ) => ({
    value: category[name],
    change: (text: string) => editCategory(road, id, () => ({ [name]: text })),
  })
  return (
    <CategoryBuilder
      {...{ projectId, categories, selected, select, changes }}
      nestingHint="Nesting arranges your thinking. A category keeps its own codes and quotations."
      revisionHint="The category you revise is archived with its writing and quotations, and the new one records where it came from."
    >
      {(category) => (
        <>
          <Field label="Category name" {...write(category, 'name')} rows={1} />
          <Field label="Definition" {...write(category, 'definition')} />
          <div className={styles.sides}>
            <Field
              label="Properties"
              placeholder="What characterises this category?"
              {...write(category, 'properties')}
            />
            <Field
              label="Dimensions and variation"
              placeholder="How does it vary, and under what conditions?"
              {...write(category, 'dimensions')}
            />
          </div>
          <LinkedCodes
            {...{ projectId, category }}
            none="Add codes from the left. Their passages stay where they were coded."
            onUnlink={(codeId) =>
              editCategory(road, category.id, ({ codeIds }) => ({
                codeIds: codeIds.filter((id) => id !== codeId),
              }))
            }
          />
          <Field label="Working memo" {...write(category, 'memo')} />
          {detail(category)}
        </>
      )}
    </CategoryBuilder>
  )
}
