/*
 * Collects what in a framework analysis still needs an interview, from case groupings and its own
 * charting to quotations in the findings and reading notes. Cells are looked up by case, which is
 * an interview or a group, and then by category. Fields without a check of their own are searched
 * together for the interview at the end.
 */
import type { FrameworkState } from '../../shared/framework/frameworkState'
import { byId } from '../../shared/plain/byId'
import {
  chosenQuotations,
  type FindUses,
  isBlank,
  nameOrArchived,
  names,
  readingNotes,
  titleOf,
  toPhase,
  usedIf,
  usesNamed,
} from './interviewUses'

/** A saved comparison can't be removed, so one that is about the interview alone goes with it, once it is emptied. */
export const usedInFramework: FindUses = (content, interview) => {
  const { id, extractIds } = interview
  const {
    categories,
    cells = {},
    caseGroups = [],
    comparisons = [],
    ...rest
  } = content as Partial<FrameworkState>
  const { findingsSections, familiarisation, ...others } = rest

  const known = byId(categories)
  const chartedFor = (caseId: string) =>
    Object.entries(cells[caseId] ?? {}).filter(
      ([, { summary, notes, evidenceIds }]) => !isBlank([summary, notes, evidenceIds]),
    )
  const own = chartedFor(id).map(([categoryId]) => categoryId)
  // A group counts in two ways: it lists the interview and is either current or still charted, or
  // one of its cells quotes a passage of the interview, even when the group is archived.
  const groups = caseGroups.filter(
    (group) =>
      (group.transcriptIds.includes(id) && (!group.archived || chartedFor(group.id).length > 0)) ||
      Object.values(cells[group.id] ?? {}).some(({ evidenceIds = [] }) =>
        evidenceIds.some((extractId) => extractIds.has(extractId)),
      ),
  )
  // Joined into a string, caseIds equals the id only when the interview is the single case.
  const written = comparisons.filter(({ caseIds, memo }) => `${caseIds}` === id && !isBlank(memo))
  const toChart = toPhase('Open the chart', 'chart')
  return [
    ...usesNamed('case groupings', groups, nameOrArchived, toChart),
    ...usesNamed(
      'its charting',
      own,
      (categoryId) => nameOrArchived(known.get(categoryId) ?? { name: 'Unavailable category' }),
      toPhase('Open its charting', `chart&case=${id}&category=${own[0]}`),
    ),
    ...usesNamed('framework comparisons', written, titleOf, toChart, 'until emptied'),
    ...chosenQuotations(
      findingsSections,
      interview,
      titleOf,
      toPhase('Open the findings', 'compare'),
    ),
    ...readingNotes(familiarisation, interview, 'read'),
    ...usedIf(names(others, id), 'framework analysis', {
      label: 'Open the analysis',
      address: 'studio',
    }),
  ]
}
