/*
 * Binds the shared change and revise functions for categories to the noun their editors go by.
 */
import {
  changeAnalyticCategory,
  reviseAnalyticCategory,
} from '../../../shared/analytic/analyticCategories'
import { changesOfCategories } from '../changesOfCategories'

export const { editCategory, categoryChanges } = changesOfCategories({
  noun: 'category',
  change: changeAnalyticCategory,
  revise: reviseAnalyticCategory,
})
