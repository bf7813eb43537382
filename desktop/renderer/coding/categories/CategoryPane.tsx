import { type FormEvent, useMemo, useState } from 'react'
import { type CodeCategory, inUse } from '../../../shared/coding/codeCategories'
import { assignThemeHues } from '../../../shared/coding/themeHues'
import buttons from '../../frame/controls/buttons.module.css'
import { Failure } from '../../frame/controls/Failure'
import fields from '../../frame/controls/fields.module.css'
import { TopControl } from '../../frame/controls/TopControl'
import text from '../../frame/controls/text.module.css'
import { recordIn } from '../../study/recordIn'
import { CategoryCard } from './CategoryCard'
import type { CategoryHost } from './CategoryHost'
import { CategoryOptions } from './CategoryOptions'
import styles from './CategoryPane.module.css'

interface CategoryPaneProps<Category extends CodeCategory> extends CategoryHost<Category> {
  /** Of the category that codes are added to. */
  target: string | undefined
  /** Of the one card that is open. */
  open: string
  onOpen: (categoryId: string) => void
  picked: readonly string[]
  message: string
  onMessage: (message: string) => void
  onCreate: (name: string) => Promise<boolean>
  onRevise: (category: Category, name: string, partnerId: string) => Promise<void>
}

/** The categories as cards, one of them open, and the way to add another. */
export function CategoryPane<Category extends CodeCategory>(props: CategoryPaneProps<Category>) {
  const { categories, select, busy, changes, target, open, onOpen, message, summary } = props
  const current = useMemo(() => inUse(categories), [categories])
  const [wantsArchived, setWantsArchived] = useState(false)
  const hasArchived = current.length < categories.length
  if (wantsArchived && !hasArchived) setWantsArchived(false)
  const shown = wantsArchived ? categories.filter(({ archived }) => archived) : current
  const hues = useMemo(() => assignThemeHues(current.map(({ id }) => id)), [current])

  return (
    <section aria-label="Analysis categories" className={styles.pane}>
      <header className={styles.head}>
        <div className={styles.title}>
          <h2>
            Categories <span className={text.quiet}>{current.length}</span>
          </h2>
          {hasArchived && (
            <label className={styles.archived}>
              <input
                type="checkbox"
                checked={wantsArchived}
                onChange={({ target }) => setWantsArchived(target.checked)}
              />
              Archived categories
            </label>
          )}
        </div>
        <NewCategoryForm {...props} />
        <Failure error={message} />
      </header>
      <div className={styles.scroller}>
        {shown.map((category) => (
          <CategoryCard
            key={category.id}
            category={category}
            hue={hues.get(category.id)}
            within={recordIn(categories, category.parentId)?.name}
            revisedFrom={priorNames(categories, category)}
            summary={summary?.(category)}
            isTarget={category.id === target}
            isOpen={category.id === open}
            onOpen={onOpen}
            onTake={select}
          >
            {category.id === open && (
              <>
                {props.children(category)}
                <CategoryOptions {...props} {...{ category, categories, busy, changes }} />
              </>
            )}
          </CategoryCard>
        ))}
        {!wantsArchived && current.length === 0 && (
          <p className={fields.hint}>
            Name your first category, or use a code as one. Coding stays on its original passages.
          </p>
        )}
        <TopControl />
      </div>
    </section>
  )
}

const priorNames = (
  categories: readonly CodeCategory[],
  { priorCategoryIds = [] }: CodeCategory,
): string =>
  priorCategoryIds
    .map((id) => recordIn(categories, id)?.name ?? 'a category since removed')
    .join(' · ')

type NewCategoryFormProps = Pick<CategoryPaneProps<CodeCategory>, 'busy' | 'picked' | 'onCreate'>

function NewCategoryForm({ busy, picked, onCreate }: NewCategoryFormProps) {
  const [name, setName] = useState('')
  async function create(event: FormEvent) {
    event.preventDefault()
    if (await onCreate(name)) setName('')
  }
  return (
    <form className={fields.row} onSubmit={create}>
      <input
        aria-label="New category name"
        placeholder={picked.length > 0 ? 'Category for the selected codes' : 'Name a category'}
        className={fields.field}
        autoComplete="off"
        value={name}
        onChange={(event) => setName(event.target.value)}
      />
      <button type="submit" className={buttons.primary} disabled={busy || !name.trim()}>
        Add
      </button>
    </form>
  )
}
