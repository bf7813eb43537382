import type { FrameworkCategory, FrameworkState } from '../../shared/framework/frameworkState'
import { changeById } from '../../shared/plain/changeById'
import type { StudioRoad } from '../studio/useWorkspace'

/** Stored like typing, as are all changes of what a category says. */
export const editCategory = (
  { edit }: Pick<StudioRoad<FrameworkState>, 'edit'>,
  categoryId: string,
  change: (category: FrameworkCategory) => Partial<FrameworkCategory>,
  label = 'Edit framework category',
): void =>
  edit(
    (state) => {
      const categories = changeById(state.categories, categoryId, change)
      return categories === state.categories ? state : { ...state, categories }
    },
    { label },
  )
