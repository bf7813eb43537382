/*
 * Turns what the user does to framework categories into changes of the stored state. Most are
 * functions from state to state handed to act, whose answer tells whether they were stored, while
 * edits of what a category says go through edit. Names and counts for the messages are read from
 * the controller before the change is made.
 */
import { inUse, joinIds } from '../../shared/coding/codeCategories'
import {
  frameworkParentLoops,
  reviseFrameworkCategory,
} from '../../shared/framework/frameworkCategories'
import {
  EMPTY_FRAMEWORK,
  type FrameworkCategory,
  type FrameworkState,
} from '../../shared/framework/frameworkState'
import { changeById } from '../../shared/plain/changeById'
import { countOf } from '../../shared/plain/countOf'
import { moveItem } from '../../shared/plain/moveItem'
import type { CategoryChanges } from '../coding/categories/CategoryHost'
import type { StudioRoad } from '../studio/useWorkspace'
import { recordIn } from '../study/recordIn'

type Road = StudioRoad<FrameworkState>
type CategoryChange = (category: FrameworkCategory) => Partial<FrameworkCategory>

/**
 * Takes the state last, so the result can be handed to act or edit as it is. When changeById gives
 * back the same list, the same state is returned too, and no new object suggests a change.
 */
const inCategory = (categoryId: string, change: CategoryChange) => (state: FrameworkState) => {
  const categories = changeById(state.categories, categoryId, change)
  return categories === state.categories ? state : { ...state, categories }
}

/** Stored like typing, as are all changes of what a category says. */
export const editCategory = (
  { edit }: Pick<Road, 'edit'>,
  categoryId: string,
  change: CategoryChange,
  label = 'Edit framework category',
): void => edit(inCategory(categoryId, change), { label })

export function frameworkCategoryChanges({
  controller,
  act,
  edit,
  say,
}: Pick<Road, 'controller' | 'act' | 'edit' | 'say'>): CategoryChanges {
  // Looked up when called, so a category renamed since has its current name. An unknown id gives
  // empty quotes.
  const nameOf = (id: string) => `“${recordIn(controller.get().categories, id)?.name ?? ''}”`
  return {
    create: (category) =>
      act('Create framework category', (state) => ({
        ...state,
        categories: [...state.categories, { ...EMPTY_FRAMEWORK['categories.*'], ...category }],
      })),

    link: (categoryId, added) =>
      act(
        'Link codes to framework category',
        inCategory(categoryId, ({ codeIds }) => ({ codeIds: joinIds(codeIds, added) })),
      ),

    async archive(categoryId, archived) {
      const change = inCategory(categoryId, () => ({ archived }))
      const name = nameOf(categoryId)
      if (archived) {
        // With three charted cases the message reads “, with 3 charted summaries kept in its
        // column”. With none the text is empty and the clause is left out.
        const kept = summariesIn(controller.get(), categoryId)
        const charted = kept ? `, with ${kept} kept in its column` : ''
        const told = `${name} is archived${charted}. Its codes and passages stay as they are.`
        return act('Archive category', change, { told })
      }
      // Waits for the answer, so that the category is said to be back only if it was stored.
      const isBack = await act('Restore category', change)
      if (isBack) say(`${name} is back in the framework.`)
      return isBack
    },

    // The number of revised categories decides the case: two or more are merged into the new one,
    // a single one is split.
    async revise(revised, { id, name, codeIds }) {
      // The blank entry comes before name and codeIds, which would otherwise be overwritten by its
      // own.
      const category = { id, ...EMPTY_FRAMEWORK['categories.*'], name, codeIds }
      // Taken before the change, for messages that speak of the categories as they were.
      const names = revised.map(nameOf)
      if (revised.length > 1) {
        const told = `${names.join(' and ')} are archived into “${name}”, which now holds ${countOf(codeIds.length, 'code')}. Their charted summaries stay under “Previous charting”.`
        return act(
          'Merge framework categories for review',
          (state) => reviseFrameworkCategory(state, revised, category),
          { told },
        )
      }
      // Only adds a category. It points back to its source through priorCategoryIds, and the
      // source keeps its codes, so a code can be in both afterwards.
      const isSplit = await act('Split framework category for review', (state) => ({
        ...state,
        categories: [...state.categories, { ...category, priorCategoryIds: revised }],
      }))
      if (isSplit) {
        say(`“${name}” is split out of ${names[0]} for review; ${names[0]} stays as it is.`)
      }
      return isSplit
    },

    // Goes through edit and so gives no answer to wait for, unlike placeCategory below.
    nest: (categoryId, parentId) => editCategory({ edit }, categoryId, () => ({ parentId })),

    /** Before the one that is stored before it, also if that is archived. */
    moveEarlier: (categoryId) =>
      act('Reorder framework categories', (state) => {
        // When moveItem returns the same list there was nothing to move, and the state is passed
        // on untouched.
        const categories = moveItem(state.categories, categoryId, -1)
        return categories === state.categories ? state : { ...state, categories }
      }),
  }
}

/** How many cases are charted in a category, in words. */
function summariesIn({ cells }: FrameworkState, categoryId: string): string {
  // Each row is one case. Rows without a cell in this category drop out, as do summaries of spaces
  // alone.
  const charted = Object.values(cells).filter((row) => row[categoryId]?.summary.trim()).length
  return charted > 0 ? countOf(charted, 'charted summary', 'charted summaries') : ''
}

/** Places a category within another. Answers whether it was stored. */
export async function placeCategory(
  { controller, act, say }: Pick<Road, 'controller' | 'act' | 'say'>,
  categoryId: string,
  parentId: string,
): Promise<boolean> {
  // Tested before act, so a refused parent never becomes a step. If B sits within A, placing A
  // within B would close a circle.
  if (frameworkParentLoops(inUse(controller.get().categories), categoryId, parentId)) {
    say('A category cannot sit within itself. Choose another parent.')
    return false
  }
  return act(
    'Place category within another',
    inCategory(categoryId, () => ({ parentId })),
  )
}
