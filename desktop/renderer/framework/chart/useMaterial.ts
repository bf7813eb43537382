/*
 * Counts coded passages for the whole chart, going case by case and then column by column, and
 * keeps the former result where the counts come out equal.
 */
import { useMemo } from 'react'
import type { Annotation } from '../../../shared/coding/annotations'
import {
  type FrameworkCaseRow,
  frameworkCaseIncludes,
  frameworkCellMaterial,
} from '../../../shared/framework/frameworkCases'
import type { FrameworkCategory } from '../../../shared/framework/frameworkState'
import { extractsIn } from '../../coding/extractsWith'
import { useKeptEqual } from '../../frame/useKeptEqual'

/** How many passages are coded for each case and category: by case, then by category. */
export function useMaterial(
  cases: readonly FrameworkCaseRow[],
  categories: readonly Pick<FrameworkCategory, 'id' | 'codeIds'>[],
  annotations: readonly Annotation[] | undefined,
): Readonly<Record<string, Readonly<Record<string, number>>>> {
  // Only id and codeIds go into the comparison, so renaming a category or writing about it does
  // not set off a new count.
  const columns = useKeptEqual(categories.map(({ id, codeIds }) => ({ id, codeIds })))
  const material = useMemo(
    () =>
      Object.fromEntries(
        cases.map((row) => {
          // Being in one of the case's transcripts is not enough: frameworkCaseIncludes also has
          // to accept the passage.
          const own = row.transcriptIds
            .flatMap((id) => extractsIn(annotations, id))
            .filter((extract) => frameworkCaseIncludes(row, extract))
          const counts = columns.map(({ id, codeIds }) => [
            id,
            frameworkCellMaterial(row, { codeIds }, own),
          ])
          return [row.id, Object.fromEntries(counts)]
        }),
      ),
    [cases, columns, annotations],
  )
  return useKeptEqual(material)
}
