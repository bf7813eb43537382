import { useMemo } from 'react'
import type { FrameworkCategory } from '../../../shared/framework/frameworkState'
import { CategoryBuilder } from '../../coding/categories/CategoryBuilder'
import type { CategoryChanges } from '../../coding/categories/CategoryHost'
import { LinkedCodes } from '../../coding/categories/LinkedCodes'
import { ParentChoice } from '../../coding/categories/ParentChoice'
import type { DrawPassage } from '../../coding/usePassages'
import buttons from '../../frame/controls/buttons.module.css'
import { Fold } from '../../frame/controls/Fold'
import { Field } from '../../studio/Field'
import { useDraft } from '../../studio/useWorkspace'
import { editCategory, frameworkCategoryChanges } from '../categoryChanges'
import type { FrameworkHost } from '../FrameworkHost'
import { ExamplePassages } from './ExamplePassages'
import styles from './FrameworkBuilder.module.css'

interface FrameworkBuilderProps {
  host: FrameworkHost
  passage: DrawPassage
  /** Shows the category's column. */
  onChart: (categoryId: string) => void
}

const WORDS = {
  label: 'Framework categories',
  title: 'Framework categories',
  placeholder: 'New category name',
  placeholderPicked: 'Category for selected codes',
  add: 'Create category',
  archived: 'Show archived categories',
  none: 'Create your first column, or use a code as a category. Coding assignments stay on their original passages.',
  taking: 'Adding here',
}

const CODE_WORDS = {
  pane: 'Framework codes',
  search: 'Find a framework code',
  searched: ({ name }: { name: string }) => name,
  nowhere: 'Not in the framework yet',
  none: 'You can create categories now and add codes as you read.',
}

/** Where codes become the categories that are the columns of the chart. */
export function FrameworkBuilder({ host, passage, onChart }: FrameworkBuilderProps) {
  const { road, selected, select } = host
  const { projectId, controller, act, edit, say } = road
  const categories = useDraft(controller, (draft) => draft.categories)
  const changes = useMemo(
    () => frameworkCategoryChanges({ controller, act, edit, say }),
    [controller, act, edit, say],
  )
  return (
    <CategoryBuilder
      {...{ projectId, categories, selected, select, changes }}
      splits
      words={WORDS}
      codeWords={CODE_WORDS}
      summary={({ definition }) => definition.trim()}
      archivingHint="Unlinking and archiving retain codes, source passages and charted summaries."
      revisionHint="For a split, select codes on the left. The original category stays intact until you review it. Merging archives both originals. Previous summaries remain separate for review."
    >
      {(category) => (
        <>
          <CategoryFields {...{ host, category, categories }} onNest={changes.nest} />
          <ExamplePassages {...{ projectId, category, passage }} />
          <div>
            <button type="button" className={buttons.button} onClick={() => onChart(category.id)}>
              Chart category
            </button>
          </div>
        </>
      )}
    </CategoryBuilder>
  )
}

interface CategoryFieldsProps {
  host: FrameworkHost
  category: FrameworkCategory
  categories: readonly FrameworkCategory[]
  onNest: CategoryChanges['nest']
}

function CategoryFields({ host: { road }, ...props }: CategoryFieldsProps) {
  const { category } = props
  const { projectId } = road
  const write = (name: 'name' | 'definition' | 'inclusion' | 'exclusion' | 'memo') => ({
    value: category[name] ?? '',
    change: (text: string) => editCategory(road, category.id, () => ({ [name]: text })),
  })
  return (
    <>
      <Field label="Category name" rows={1} {...write('name')} />
      <Field label="Definition" rows={2} {...write('definition')} />
      <LinkedCodes
        {...{ projectId, category }}
        none="Add codes from the left. Their passages stay where they were coded."
        onUnlink={(codeId) =>
          editCategory(road, category.id, ({ codeIds }) => ({
            codeIds: codeIds.filter((id) => id !== codeId),
          }))
        }
      />
      <Fold title="Guidance and revision notes" className={styles.guidance}>
        <div>
          <Field label="Include" rows={2} {...write('inclusion')} />
          <Field label="Exclude" rows={2} {...write('exclusion')} />
          <Field label="Revision memo" {...write('memo')} />
          <ParentChoice {...props} alone="Top-level category" />
        </div>
      </Fold>
    </>
  )
}
