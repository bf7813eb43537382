/*
 * Lets the user assign a unit to categories, take it out again, or name a new category for it. The
 * ids in the unit's decision split the categories into those assigned and the rest, and the rest
 * are narrowed by the search words and cut into pages. Toggles and new names both end in the same
 * assign step, which replaces the unit's ids in the draft and brings the unit back into scope. The
 * component itself holds just the search words, the page and which category is open.
 */
import { type FormEvent, useRef, useState } from 'react'
import { newAnalyticCategory } from '../../../shared/analytic/analyticCategories'
import type { AnalyticCategory, AnalyticState } from '../../../shared/analytic/analyticState'
import {
  changeContentCategory,
  changeContentUnit,
  EMPTY_CONTENT_UNIT,
} from '../../../shared/analytic/contentUnits'
import { inUse, joinIds } from '../../../shared/coding/codeCategories'
import { finder } from '../../../shared/plain/finder'
import { sameName } from '../../../shared/plain/sameName'
import buttons from '../../frame/controls/buttons.module.css'
import fields from '../../frame/controls/fields.module.css'
import text from '../../frame/controls/text.module.css'
import { useEntered } from '../../frame/useEntered'
import { useFocusHeir } from '../../frame/useFocusHeir'
import { useFocusSoon } from '../../frame/useFocusSoon'
import { CHOICES } from '../../studio/ChoiceList'
import { boundPage, Paging } from '../../studio/Paging'
import type { StudioRoad } from '../../studio/useWorkspace'
import { CategoryChoice } from './CategoryChoice'
import { editCategory } from './categoryChanges'
import type { ContentUnit } from './findUnits'
import styles from './UnitCategories.module.css'

interface UnitCategoriesProps {
  unit: ContentUnit
  categories: readonly AnalyticCategory[]
  road: StudioRoad<AnalyticState>
  onRevise: (categoryId: string) => void
  /** Says what has become of the unit. */
  say: (message: string) => void
}

/**
 * Used twice by the focus heir: to read the category from the row that is gone, and to find its
 * box in the pane.
 */
const BOX = '[data-category]'

/** Where a unit belongs: its categories first, and below them the others. */
export function UnitCategories({ unit, categories, road, onRevise, say }: UnitCategoriesProps) {
  const { edit, act } = road
  const [words, setWords] = useState('')
  const [page, setPage] = useState(0)
  const [open, setOpen] = useState('')
  const pane = useRef<HTMLElement>(null)
  const definition = useRef<HTMLTextAreaElement>(null)
  const focusSoon = useFocusSoon()
  // It goes to the other list with its category, also when that is undone, unless that isn't shown there.
  const heir = useFocusHeir((gone) => {
    const { category } = gone.closest('li')?.querySelector<HTMLElement>(BOX)?.dataset ?? {}
    const boxes = [...(pane.current?.querySelectorAll<HTMLElement>(BOX) ?? [])]
    // If the row had no box, category is undefined and matches none of these, since the selector
    // asks for the attribute. The focus then goes to the name field of the form, not to the search
    // field, which stands outside it.
    return (
      boxes.find(({ dataset }) => dataset.category === category) ??
      pane.current?.querySelector<HTMLElement>('form input')
    )
  })

  const ids = unit.decision?.categoryIds ?? []
  // Follows the order of the ids, not of the categories. An id without a category is dropped: ids
  // a and x with only a known give just a. The lookup is in the full list, so an archived category
  // that is still assigned shows up here.
  const assigned = ids.flatMap((id) => categories.find((category) => category.id === id) ?? [])
  const active = inUse(categories)
  const others = active.filter(({ id }) => !ids.includes(id))
  const found = findCategories(others, words)
  // The list can get shorter by a search or an assignment while page stays as it was. What is
  // sliced and paged below is therefore the bounded number, not page itself.
  const shown = boundPage(page, found.length, CHOICES)

  const toggle = (categoryId: string) =>
    edit((state) => toggleCategory(state, unit.id, categoryId), {
      label: 'Assign content category',
    })

  // Serves both lists, so a category keeps the same controls when it moves between them. One id in
  // open means that at most one category is open, and opening it again closes it.
  const choice = (category: AnalyticCategory) => (
    <CategoryChoice
      key={category.id}
      category={category}
      isAssigned={ids.includes(category.id)}
      isOpen={category.id === open}
      definition={definition}
      onToggle={() => toggle(category.id)}
      onOpen={() => setOpen(category.id === open ? '' : category.id)}
      patch={(patch) =>
        editCategory(road, category.id, () => patch, 'Refine content category boundaries')
      }
      onRevise={() => onRevise(category.id)}
      onRestore={() =>
        act('Restore content category', (state) =>
          changeContentCategory(state, category.id, () => ({ archived: false })),
        )
      }
    />
  )
  return (
    <section ref={pane} aria-label="Assign categories" className={styles.pane} {...heir}>
      <h3>Categories</h3>
      <ul className={styles.assigned}>{assigned.map(choice)}</ul>
      <input
        type="search"
        aria-label="Find a category to assign"
        placeholder="Find a category"
        className={fields.field}
        value={words}
        onChange={({ target }) => {
          setWords(target.value)
          // The page belonged to the previous results, so new words start at the first one.
          setPage(0)
        }}
      />
      <ul>{found.slice(shown * CHOICES, (shown + 1) * CHOICES).map(choice)}</ul>
      {found.length === 0 && <p className={text.quiet}>{nothingFound(words, active.length > 0)}</p>}
      <Paging
        page={shown}
        total={found.length}
        set={setPage}
        size={CHOICES}
        label="Available categories"
      />
      <NewCategory
        active={active}
        assigned={ids}
        road={road}
        unitId={unit.id}
        onAssigned={(categoryId, message) => {
          setWords('')
          setOpen(categoryId)
          // Passed as a function because the definition field of the category just opened is not
          // there until the next render.
          focusSoon(() => definition.current)
          say(message)
        }}
        onRefused={() => say('')}
      />
    </section>
  )
}

const findCategories = (categories: readonly AnalyticCategory[], words: string) => {
  const isFound = finder(words)
  return categories.filter(({ name, definition, inclusion, exclusion }) =>
    isFound(name, definition, inclusion, exclusion),
  )
}

/**
 * Words made of spaces alone count as no search, so the message then speaks of the categories and
 * not of a match.
 */
function nothingFound(words: string, hasCategories: boolean): string {
  if (words.trim()) return 'No more matching categories.'
  return hasCategories
    ? 'No other categories to assign.'
    : 'Create a category below, or develop categories first.'
}

/**
 * Clears excluded along with writing the ids. Setting a unit aside empties its ids in turn, so
 * that a unit doesn't stand in a category and outside the scope at once.
 */
const assign = (state: AnalyticState, unitId: string, categoryIds: string[]) =>
  changeContentUnit(state, unitId, { categoryIds, excluded: false })

/**
 * Reads the ids from the state it is given, not from the rendered unit. Whether the category was
 * assigned shows in the length: b toggled in [a, b] leaves [a], which is shorter, so [a] is
 * written. With c nothing is removed, and [a, b, c] is written.
 */
function toggleCategory(state: AnalyticState, unitId: string, categoryId: string): AnalyticState {
  const { categoryIds } = state.units[unitId] ?? EMPTY_CONTENT_UNIT
  const others = categoryIds.filter((id) => id !== categoryId)
  const isAssigned = others.length < categoryIds.length
  return assign(state, unitId, isAssigned ? others : [...others, categoryId])
}

interface NewCategoryProps {
  active: readonly AnalyticCategory[]
  assigned: readonly string[]
  road: StudioRoad<AnalyticState>
  unitId: string
  onAssigned: (categoryId: string, message: string) => void
  onRefused: () => void
}

/** A category for what fits nowhere yet; a name that exists assigns that one. */
function NewCategory(props: NewCategoryProps) {
  const { active, assigned, road, unitId, onAssigned, onRefused } = props
  const called = (name: string) => active.find((category) => sameName(category.name, name))

  // Resolves to false if the category is already assigned or the change is refused, and to true
  // once it is saved.
  async function create(name: string): Promise<boolean> {
    const known = called(name)
    if (known && assigned.includes(known.id)) return false
    const made = newAnalyticCategory(crypto.randomUUID(), name)
    // Reassigned inside the change below and read right after the call, before the await. This
    // needs act to run the change at once; otherwise the id of a category that was never added
    // could be opened.
    let categoryId = made.id
    const label = known ? 'Assign existing content category' : 'Create and assign content category'
    const isSaved = road.act(label, (state) => {
      // Looks for the name again in the state being changed, which may be newer than the rendered
      // list. An archived category of that name doesn't match, so a new one is made beside it.
      const there = state.categories.find(
        (category) => !category.archived && sameName(category.name, made.name),
      )
      categoryId = (there ?? made).id
      const { categoryIds } = state.units[unitId] ?? EMPTY_CONTENT_UNIT
      const categories = there ? state.categories : [...state.categories, made]
      return assign({ ...state, categories }, unitId, joinIds(categoryIds, [categoryId]))
    })
    // At once: later, it would take the focus from whatever is being written by then.
    onAssigned(categoryId, known ? 'Existing category assigned.' : 'Category created and assigned.')
    if (await isSaved) return true
    // Takes back the message that was given before the save was known to hold.
    onRefused()
    return false
  }
  const { field, isEmpty, enter } = useEntered(create)
  // Looked up at each render, so the button changes its words while a name is being typed, and is
  // disabled if that category is already assigned.
  const known = called(field.value)

  function submit(event: FormEvent) {
    event.preventDefault()
    void enter()
  }

  return (
    <form className={styles.form} onSubmit={submit}>
      <label className={fields.group}>
        <span className={fields.label}>New category</span>
        <input
          aria-label="New category for this unit"
          placeholder="New category"
          className={fields.field}
          {...field}
        />
      </label>
      <button
        type="submit"
        disabled={isEmpty || (known && assigned.includes(known.id))}
        className={buttons.button}
      >
        {known ? 'Assign existing category' : 'Create and assign'}
      </button>
    </form>
  )
}
