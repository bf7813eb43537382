/*
 * Describes the framework to the shared workspace store and opens, reads and saves it through that
 * description. A save travels from `saveFramework` into `saveWorkspace`, which is handed `accept`
 * to check the draft against the stored state and the study and to return the fields to keep.
 * Removing and merging codes rests on the same description, so a change to it reaches both.
 */
import {
  ARRANGE_TREE_LABEL,
  EMPTY_FRAMEWORK,
  type FrameworkState,
} from '../../../shared/framework/frameworkState'
import { FRAMEWORK_FILE } from '../../../shared/study/analysisFileNames'
import type { ProjectDetail } from '../../../shared/study/projectRecords'
import { extractsById } from '../coding/extractsById'
import { frameworkStudy } from '../studio/methodStudies'
import { categoryCodeChange } from '../studio/workspaceCodes'
import { checkJournalSources } from '../studio/workspaceParts'
import {
  type EachField,
  openWorkspace,
  readWorkspace,
  saveWorkspace,
  type Workspace,
} from '../studio/workspaceStore'
import { acceptChart } from './acceptChart'
import { refreshReviews, renewReviews } from './cellReviews'
import { readReviewedCases } from './cellSignatures'
import { checkFramework } from './checkFramework'
import { checkFrameworkLinks } from './checkFrameworkLinks'

export const frameworkWorkspace: Workspace<FrameworkState> = {
  file: FRAMEWORK_FILE,
  study: frameworkStudy,
  empty: EMPTY_FRAMEWORK,
  // The empty record is spread last, so a version or revision of its own would win over the two
  // given before it.
  begin: () => ({ version: 1, revision: 'empty', ...EMPTY_FRAMEWORK[''] }),
  check: checkFramework,
  renew: renewReviews,
  refresh: refreshReviews,
  readAhead: readReviewedCases,
  // The store's items are the categories here, not the chart's cells.
  items: ({ categories }) => categories,
  arrangeLabel: ARRANGE_TREE_LABEL,
  changedElsewhere:
    'This framework changed elsewhere. Your draft is retained. Review that change before reopening.',
}

export const readFramework = (projectId: string): FrameworkState =>
  readWorkspace(frameworkWorkspace, projectId)

export const openFramework = (projectId: string): Promise<FrameworkState> =>
  openWorkspace(frameworkWorkspace, projectId)

export function saveFramework(
  projectId: string,
  expected: string,
  draft: FrameworkState,
  label: string,
  coalesce?: boolean,
): FrameworkState {
  // The arguments travel by name from here on, so their order matters only to the callers that
  // spread them into this function.
  const save = { projectId, expected, draft, label, coalesce }
  return saveWorkspace(frameworkWorkspace, save, accept)
}

function accept(
  draft: FrameworkState,
  before: FrameworkState,
  study: ProjectDetail,
): EachField<FrameworkState> {
  // Read once and handed to both the link check and the chart, so the two judge the draft by the
  // same extracts.
  const extracts = extractsById(study.id)
  checkFrameworkLinks(draft, before, study, extracts)
  // The cells to keep are what `acceptChart` returns, not those of the draft. It runs after the
  // link check, so a draft refused there never reaches it.
  const cells = acceptChart(draft, before, study, extracts)
  checkJournalSources(study, draft.familiarisation, before.familiarisation, {
    journal: 'That source is no longer in this study.',
    note: 'Attach the note to an interview.',
  })
  // Picked by name: a member the draft carries beyond these is not passed on, and a new field of
  // the state has to be added both here and in the returned object.
  const { revision, categories, familiarisation, findings } = draft
  const { caseGroups, comparisons, findingsSections, layout } = draft
  return {
    version: 1,
    revision,
    categories,
    cells,
    caseGroups,
    familiarisation,
    findings,
    comparisons,
    findingsSections,
    layout,
  }
}

/** Merges a code into another or, without another, removes it, with its place in the categories. */
export const changeFrameworkCode = categoryCodeChange(frameworkWorkspace, 'framework links')
