/*
 * Describes the analytic workspace in one object and hands it to the shared store functions, which
 * read, open and save it by project id. A save runs the callback in saveAnalytic, which checks
 * links and journal sources and settles the content units before the state is returned. Reviewing
 * a unit is a save too: reviewContentUnit checks the unit, picks the label and passes the unit's
 * id along.
 */
import {
  type AnalyticMethod,
  type AnalyticState,
  ARRANGE_MAP_LABEL,
  EMPTY_ANALYTIC,
} from '../../../shared/analytic/analyticState'
import { ANALYTIC_FILE } from '../../../shared/study/analysisFileNames'
import { extractsById } from '../coding/extractsById'
import { analyticStudy } from '../studio/methodStudies'
import { assert, isByFreeName, isFlag } from '../studio/recordChecks'
import { categoryCodeChange } from '../studio/workspaceCodes'
import { checkJournalSources } from '../studio/workspaceParts'
import {
  openWorkspace,
  readWorkspace,
  saveWorkspace,
  type Workspace,
} from '../studio/workspaceStore'
import { checkAnalytic } from './checkAnalytic'
import { analyticSources, checkAnalyticLinks } from './checkAnalyticLinks'
import { acceptUnits, refreshUnits, renewUnits } from './unitReviews'
import { readReviewedInterviews } from './unitSignatures'

export const analyticWorkspace: Workspace<AnalyticState> = {
  file: ANALYTIC_FILE,
  study: analyticStudy,
  empty: EMPTY_ANALYTIC,
  begin: ({ method_type }) => ({
    version: 1,
    revision: 'empty',
    method: method_type as AnalyticMethod,
    ...EMPTY_ANALYTIC[''],
  }),
  check: checkAnalytic,
  // A draft that lacks one of these optional lists is refused when the earlier state had entries
  // in it, since saving would drop them. An empty list is truthy and passes, so removing the last
  // entry on purpose still works.
  compare(draft, before) {
    assert(
      !before.narrativeComparisons?.length || draft.narrativeComparisons,
      'This study includes account comparisons. Reopen the current workspace before saving.',
    )
    assert(
      !before.findingsSections?.length || draft.findingsSections,
      'This study includes findings sections. Reopen the current workspace before saving.',
    )
    assert(draft.method === before.method, 'The method is fixed for this study.')
  },
  refresh(state, study) {
    // The method is compared before the units are refreshed, so a mismatched file stops here.
    assert(
      state.method === study.method_type,
      'The saved analysis method does not match this study. Its file has been kept.',
    )
    return refreshUnits(state, study)
  },
  renew: renewUnits,
  readAhead: (state, { id }) => readReviewedInterviews(id, state, extractsById(id)),
  items: ({ categories, accounts }) => [...categories, ...accounts],
  arrangeLabel: ARRANGE_MAP_LABEL,
  changedElsewhere:
    'This analysis changed elsewhere. Your draft is retained. Reopen after reviewing that change.',
}

export const readAnalytic = (projectId: string): AnalyticState =>
  readWorkspace(analyticWorkspace, projectId)

export const openAnalytic = (projectId: string): Promise<AnalyticState> =>
  openWorkspace(analyticWorkspace, projectId)

/** Of all content units, only the one under review can be marked as reviewed. */
export function saveAnalytic(
  projectId: string,
  expected: string,
  draft: AnalyticState,
  label: string,
  coalesce?: boolean,
  unitUnderReview?: string,
): AnalyticState {
  const save = { projectId, expected, draft, label, coalesce }
  // The returned state takes its units from acceptUnits, not straight from the draft. Without
  // unitUnderReview, as in an ordinary save, no unit is named as under review.
  return saveWorkspace(analyticWorkspace, save, (accepted, before, study) => {
    const sources = analyticSources(study)
    checkAnalyticLinks(accepted, before, sources)
    const units = acceptUnits(accepted, before, sources, unitUnderReview)
    checkJournalSources(study, accepted.familiarisation, before.familiarisation, {
      journal: 'That interview is no longer in this study.',
      note: 'Choose an interview for this note.',
    })
    return { ...accepted, units }
  })
}

/** Marks a content unit as reviewed, or opens it again: the draft says which. */
export function reviewContentUnit(
  projectId: string,
  expected: string,
  draft: AnalyticState,
  unitId: string,
): AnalyticState {
  const { method_type } = analyticStudy(projectId)
  // Both the study and the draft must be content analysis; either one alone is not enough.
  const isContent = [method_type, draft.method].every((method) => method === 'content_analysis')
  // The draft has not been through checkAnalytic yet, so the shape of units is tested before it is
  // indexed. Object.hasOwn keeps an inherited name such as "constructor" from passing as a unit.
  const isThere = isContent && isByFreeName(draft.units) && Object.hasOwn(draft.units, unitId)
  const reviewed = isThere && draft.units[unitId]?.reviewed
  assert(isThere && isFlag(reviewed), 'Choose a content unit in this study.')
  const label = reviewed ? 'Mark content unit reviewed' : 'Reopen content unit'
  // Coalescing is off for a review, whatever the save before it was.
  return saveAnalytic(projectId, expected, draft, label, false, unitId)
}

/** Merges a code into another or, without another, removes it, with its place in the categories. */
export const changeAnalyticCode = categoryCodeChange(analyticWorkspace, 'category links')
