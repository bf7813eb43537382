import { sourceOverview } from './frameworkCases'
import type { FrameworkState } from './frameworkState'
import { renameCaseInDifferences } from './markedDifference'

/** An interview that had another title until now, or a grouping with another name. */
interface RenamedCase {
  id: string
  earlier: string
  title: string
  /** Another case has the earlier title: a line that names it can mean that one. */
  isShared: boolean
}

/** A comparison is called after its case at first, and marked differences name theirs: both follow a new title. */
export function renameCase(
  state: FrameworkState,
  { id, earlier, title, isShared }: RenamedCase,
): FrameworkState {
  const titles = new Map([
    [earlier, title],
    [sourceOverview(earlier), sourceOverview(title)],
  ])
  const follow = (text: string) =>
    isShared
      ? text
      : [...titles].reduce((now, names) => renameCaseInDifferences(now, ...names), text)
  return {
    ...state,
    categories: state.categories.map((category) => ({
      ...category,
      comparison: follow(category.comparison),
    })),
    ...(state.comparisons && {
      comparisons: state.comparisons.map((comparison) => ({
        ...comparison,
        title:
          (comparison.caseIds.includes(id) && titles.get(comparison.title)) || comparison.title,
        memo: follow(comparison.memo),
      })),
    }),
  }
}
