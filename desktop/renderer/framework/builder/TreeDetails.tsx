import { inUse } from '../../../shared/coding/codeCategories'
import type { Code } from '../../../shared/coding/codes'
import type { FrameworkCategory } from '../../../shared/framework/frameworkState'
import { countOf } from '../../../shared/plain/countOf'
import { LinkedCodes } from '../../coding/categories/LinkedCodes'
import { extractsWith } from '../../coding/extractsWith'
import buttons from '../../frame/controls/buttons.module.css'
import fields from '../../frame/controls/fields.module.css'
import { Field } from '../../studio/Field'
import { useDraft } from '../../studio/useWorkspace'
import { recordIn } from '../../study/recordIn'
import { useAnnotations, useCode } from '../../study/useStored'
import { editCategory } from '../categoryChanges'
import type { FrameworkHost } from '../FrameworkHost'
import styles from './TreeDetails.module.css'

interface TreeDetailsProps {
  host: FrameworkHost
  codeId: string
  onChart: (categoryId: string) => void
}

/** What is chosen in the tree, to be read and written beside it. */
export function TreeDetails({ host, codeId, onChart }: TreeDetailsProps) {
  const { road, selected } = host
  const categories = useDraft(road.controller, (draft) => draft.categories)
  const code = useCode(road.projectId, codeId || undefined)
  const category = recordIn(categories, selected)
  if (code) return <CodeDetails {...{ host, code, categories }} />
  if (category && !category.archived) {
    return <CategoryDetails key={selected} {...{ host, category, categories, onChart }} />
  }
  return (
    <p className={fields.hint}>
      {inUse(categories).length > 0
        ? 'Choose a category to read its card.'
        : 'Create a category under Cards first. Codes are linked to it here.'}
    </p>
  )
}

interface CodeDetailsProps {
  host: FrameworkHost
  code: Code
  categories: readonly FrameworkCategory[]
}

function CodeDetails({ host, code, categories }: CodeDetailsProps) {
  const annotations = useAnnotations(host.project.id).value
  const holders = inUse(categories).filter(({ codeIds }) => codeIds.includes(code.id))
  return (
    <section aria-label="Code details" className={styles.details}>
      <h2>{code.name}</h2>
      <p>{countOf(extractsWith(annotations, code.id).length, 'passage')} coded with this code.</p>
      <p>
        {holders.length > 0
          ? `Feeds ${holders.map(({ name }) => name).join(' · ')}`
          : 'Drag it onto a category to link it.'}
      </p>
    </section>
  )
}

interface CategoryDetailsProps {
  host: FrameworkHost
  category: FrameworkCategory
  categories: readonly FrameworkCategory[]
  onChart: (categoryId: string) => void
}

function CategoryDetails({ host, category, categories, onChart }: CategoryDetailsProps) {
  const { road } = host
  const { projectId } = road
  const { id, name, definition, parentId } = category
  const edit = (change: Parameters<typeof editCategory>[2]) => editCategory(road, id, change)
  const parent = recordIn(categories, parentId)
  return (
    <section aria-label="Category details" className={styles.details}>
      <Field
        label="Category name"
        rows={1}
        value={name}
        change={(name) => edit(() => ({ name }))}
      />
      <Field
        label="Definition"
        value={definition}
        change={(definition) => edit(() => ({ definition }))}
      />
      <p>
        {parent
          ? parent.archived
            ? 'Within an archived category'
            : `Within ${parent.name}`
          : 'A top-level category.'}
      </p>
      <LinkedCodes
        {...{ projectId, category }}
        none="Drag a code onto it to link it."
        onUnlink={(codeId) =>
          edit(({ codeIds }) => ({ codeIds: codeIds.filter((other) => other !== codeId) }))
        }
      />
      <div className={fields.row}>
        {parentId && (
          <button
            type="button"
            className={buttons.button}
            onClick={() => edit(() => ({ parentId: undefined }))}
          >
            Make top-level
          </button>
        )}
        <button type="button" className={buttons.button} onClick={() => onChart(id)}>
          Chart category
        </button>
      </div>
    </section>
  )
}
