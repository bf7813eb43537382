import { useMemo } from 'react'
import type { CodeCategory } from '../../../shared/coding/codeCategories'
import { assignThemeHues } from '../../../shared/coding/themeHues'
import { Failure } from '../../frame/controls/Failure'
import fields from '../../frame/controls/fields.module.css'
import { TopControl } from '../../frame/controls/TopControl'
import text from '../../frame/controls/text.module.css'
import { useSteadyFocus } from '../../frame/useSteadyFocus'
import { ArchivedBox } from '../../studio/ArchivedBox'
import { NameForm } from '../../studio/NameForm'
import pane from '../../studio/pane.module.css'
import { useArchived } from '../../studio/useArchived'
import { recordIn } from '../../study/recordIn'
import { CategoryCard } from './CategoryCard'
import { CATEGORY_WORDS, type CategoryHost } from './CategoryHost'
import { CategoryOptions } from './CategoryOptions'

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
  const { categories, select, changes, target, open, onOpen, message, summary } = props
  const words = { ...CATEGORY_WORDS, ...props.words }
  const list = useArchived(categories)
  const { current, shown } = list
  const steady = useSteadyFocus<HTMLDivElement>('next')
  const hues = useMemo(() => assignThemeHues(current.map(({ id }) => id)), [current])

  return (
    <section aria-label={words.label} className={pane.cards}>
      <header className={pane.head}>
        <h2>
          {words.title} <span className={text.quiet}>{current.length}</span>
        </h2>
        <NameForm
          label="New category name"
          placeholder={props.picked.length > 0 ? words.placeholderPicked : words.placeholder}
          add={words.add}
          isPrimary
          onAdd={props.onCreate}
        />
        <Failure error={message} />
      </header>
      <div className={pane.scroller} {...steady}>
        {shown.map((category) => (
          <CategoryCard
            key={category.id}
            category={category}
            hue={hues.get(category.id)}
            within={recordIn(categories, category.parentId)?.name}
            revisedFrom={priorNames(categories, category)}
            summary={summary?.(category)}
            isTarget={category.id === target}
            taking={words.taking}
            isOpen={category.id === open}
            onOpen={onOpen}
            onTake={select}
          >
            {category.id === open && (
              <>
                {props.children(category)}
                <CategoryOptions {...props} {...{ category, categories, changes }} />
              </>
            )}
          </CategoryCard>
        ))}
        {!list.showsArchived && current.length === 0 && <p className={fields.hint}>{words.none}</p>}
        <TopControl />
      </div>
      <ArchivedBox label={words.archived} list={list} />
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
