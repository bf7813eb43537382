import { changeContentCategory, reviseContentCategory } from '../../../shared/analytic/contentUnits'
import { changesOfCategories } from '../changesOfCategories'

/** What says which units belong in a category reopens those that are in it. */
export const { editCategory, categoryChanges } = changesOfCategories({
  noun: 'content category',
  change: changeContentCategory,
  revise: reviseContentCategory,
})
