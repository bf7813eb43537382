/*
 * Collects what in a framework analysis still needs an interview and gives each use a way to open
 * it. Charting is read from cells, keyed by case (an interview or a group) and then by category.
 * Whether the interview is in a current group changes the way offered, since the chart then has no
 * row for it. Written charting and linked quotations are counted separately, the latter only in
 * the cells of groups.
 */
import type { FrameworkCaseGroup, FrameworkState } from '../../../shared/framework/frameworkState'
import { byId } from '../../../shared/plain/byId'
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

/**
 * A saved comparison can't be removed, so one that is about the interview alone goes with it, once it is emptied. So do the
 * interview's own passages that are linked to its charting, but for the words about them.
 */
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
  const categoryName = (categoryId: string) =>
    nameOrArchived(known.get(categoryId) ?? { name: 'Unavailable category' })
  // flatMap drops the empty arrays and keeps the ids, so a cell with linked quotations but no
  // summary or notes is left out.
  const categoriesWritten = (caseId: string) =>
    Object.entries(cells[caseId] ?? {}).flatMap(([categoryId, { summary, notes }]) =>
      isBlank([summary, notes]) ? [] : categoryId,
    )
  // The ids may be missing because the way is built even when there is nothing to open; usesNamed
  // then returns no use for the empty list.
  const toCell = (label: string, caseId?: string, categoryId?: string) =>
    toPhase(label, `chart&case=${caseId}&category=${categoryId}`)
  const toCases = toPhase('Organise cases', 'chart&organise=cases')

  // An archived group counts here only while its cells have a summary or notes.
  const groups = caseGroups.filter(
    (group) =>
      group.transcriptIds.includes(id) &&
      (!group.archived || categoriesWritten(group.id).length > 0),
  )
  // The chart then has no row for the interview itself.
  const isGrouped = groups.some(({ archived }) => !archived)
  const own = categoriesWritten(id)
  // There is one entry for each cell, so a group that quotes the interview in two categories is
  // named twice, once with each category. Archived groups are searched too.
  const quoting = caseGroups.flatMap((group) =>
    Object.entries(cells[group.id] ?? {})
      .filter(([, { evidenceIds = [] }]) => evidenceIds.some((each) => extractIds.has(each)))
      .map(([categoryId]) => ({ group, categoryId })),
  )
  const [quoted] = quoting
  const written = comparisons.filter(({ caseIds, memo }) => `${caseIds}` === id && !isBlank(memo))
  return [
    ...usesNamed('case groupings', groups, groupName, toCases),
    ...usesNamed(
      'quotations linked to the charting',
      quoting,
      ({ group, categoryId }) => `${groupName(group)} × ${categoryName(categoryId)}`,
      quoted?.group.archived
        ? toCases
        : toCell('Open the linked quotation', quoted?.group.id, quoted?.categoryId),
    ),
    ...usesNamed(
      'its own charting',
      own,
      categoryName,
      isGrouped ? toCases : toCell('Open its charting', id, own[0]),
      isGrouped ? 'in the chart again once it is a case of its own' : '',
    ),
    ...usesNamed(
      'framework comparisons',
      written,
      titleOf,
      toPhase('Open the comparison', `chart&comparison=${written[0]?.id}`),
      'until you empty them',
    ),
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

/** As they are listed where cases are organised. */
const groupName = ({ name, archived }: FrameworkCaseGroup) =>
  archived ? `${name} (previous grouping)` : name
