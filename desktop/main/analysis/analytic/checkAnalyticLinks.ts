/*
 * Checks a draft analysis against the stored one and refuses it when it adds a link that the study
 * can't back. `analyticSources` gathers what links are checked against, and `checkAnalyticLinks`
 * goes through categories, comparisons, findings sections, accounts and account comparisons in
 * that order. Records are paired with their stored forms by id, so that mostly only added links
 * are looked up and a draft can still be saved after a source has gone. Nothing is changed or
 * answered: the first check that fails ends the walk.
 */
import type {
  AnalyticCategory,
  AnalyticState,
  ComparisonKind,
  GroundedComparisonRecord,
  NarrativeAccountRecord,
  NarrativeComparisonRecord,
} from '../../../shared/analytic/analyticState'
import { comparisonItems } from '../../../shared/analytic/groundedComparisons'
import type { Annotation } from '../../../shared/coding/annotations'
import { byId } from '../../../shared/plain/byId'
import type { ProjectDetail } from '../../../shared/study/projectRecords'
import { listCodes } from '../coding/codes'
import { extractsById } from '../coding/extractsById'
import {
  type ResolvedQuotation,
  sourceEvidenceReader,
  sourceReader,
} from '../coding/sourceEvidence'
import { assert } from '../studio/recordChecks'

/** What a study has now for a workspace to point at. */
export interface AnalyticSources {
  study: ProjectDetail
  extracts: ReadonlyMap<string, Annotation>
  /** Finds an extract in its interview, or refuses with what to review first. */
  find(extract: Annotation): ResolvedQuotation
  readInterview(transcriptId: string): unknown
}

/**
 * `find` is built on the same `readInterview` that is handed out, so both go through one reader of
 * interviews. The extracts are a snapshot taken here: call this again once extracts have changed.
 */
export function analyticSources(study: ProjectDetail): AnalyticSources {
  const readInterview = sourceReader(study.id)
  return {
    study,
    extracts: extractsById(study.id),
    find: sourceEvidenceReader(study.id, readInterview),
    readInterview,
  }
}

/** Refuses links that the draft adds and that lead nowhere. Those that were stored may stay. */
export function checkAnalyticLinks(
  draft: AnalyticState,
  before: AnalyticState,
  sources: AnalyticSources,
): void {
  const codes = byId(listCodes(sources.study.id))
  const categories = byId(before.categories)
  for (const { id, codeIds, evidenceIds } of draft.categories) {
    const stored = categories.get(id)
    // A code passes if the study has it or this same category already held it. With [a, b] stored
    // and b since deleted, a draft of [a, b] passes, but adding b to another category is refused.
    const areThere = codeIds.every((code) => codes.has(code) || stored?.codeIds.includes(code))
    assert(areThere, 'A selected code is no longer available.')
    checkEvidence(sources, evidenceIds, stored?.evidenceIds)
  }
  const comparisons = byId(before.comparisons)
  // Compared categories are taken from the draft, so one that is created in the same save can be
  // compared at once.
  const draftCategories = byId(draft.categories)
  for (const comparison of draft.comparisons) {
    checkComparison(comparison, comparisons.get(comparison.id), draftCategories, sources)
  }
  const sections = byId(before.findingsSections)
  for (const { id, evidenceIds } of draft.findingsSections ?? []) {
    checkEvidence(sources, evidenceIds, sections.get(id)?.evidenceIds)
  }
  const accounts = byId(before.accounts)
  for (const account of draft.accounts) checkAccount(account, accounts.get(account.id), sources)
  const accountComparisons = byId(before.narrativeComparisons)
  const draftAccounts = byId(draft.accounts)
  for (const comparison of draft.narrativeComparisons ?? []) {
    const stored = accountComparisons.get(comparison.id)
    for (const account of newlyCompared(comparison, stored, draftAccounts)) {
      checkComparedAccount(account, sources)
    }
  }
}

/** `interviewIds` are the only ones that the extracts may come from. */
function checkEvidence(
  { extracts, find }: AnalyticSources,
  ids: readonly string[],
  stored: readonly string[] = [],
  interviewIds?: readonly string[],
): void {
  // With ids [a, b] and [a] stored, only b is looked up. A caller that passes no stored list has
  // all its ids checked.
  for (const id of ids.filter((one) => !stored.includes(one))) {
    const extract = extracts.get(id)
    // Without `interviewIds` an extract may come from any interview. An empty list is not the
    // same: it refuses each added extract.
    assert(
      extract && (interviewIds?.includes(extract.transcript_id) ?? true),
      'Choose an available source passage from this account.',
    )
    // The quotation itself isn't needed. The call is there to refuse an extract that can't be
    // found in its interview.
    find(extract)
  }
}

function checkInterviews(
  { study }: AnalyticSources,
  ids: readonly string[] = [],
  stored: readonly string[] = [],
): void {
  const interviews = byId(study.transcripts)
  const areThere = ids.every((id) => interviews.has(id) || stored.includes(id))
  assert(areThere, 'Choose an interview in this study.')
}

function checkComparison(
  comparison: GroundedComparisonRecord,
  stored: GroundedComparisonRecord | undefined,
  categories: ReadonlyMap<string, AnalyticCategory>,
  sources: AnalyticSources,
): void {
  checkInterviews(sources, comparison.transcriptIds, stored?.transcriptIds)
  // Sides are matched by kind and id, not by position, so swapping the two adds nothing to check.
  // In a new comparison each side counts as added.
  const known = stored ? comparisonItems(stored) : []
  const added = comparisonItems(comparison).filter(
    (side) => !known.some(({ kind, id }) => kind === side.kind && id === side.id),
  )
  const idsOf = (wanted: ComparisonKind) =>
    added.filter(({ kind }) => kind === wanted).map(({ id }) => id)
  // The id of an incident is the id of an extract, so it can be checked as evidence directly.
  checkEvidence(sources, idsOf('incident'))
  for (const id of idsOf('category')) {
    const category = categories.get(id)
    const restore = 'Restore this category before starting a new comparison with it.'
    // This looks at added sides only: a comparison that was stored before its category was
    // archived can still be saved.
    assert(!category?.archived, restore)
    // No stored list is passed, so each extract of the category has to be found, even those that
    // the category itself may keep as stored links.
    checkEvidence(sources, category?.evidenceIds ?? [])
  }
}

function checkAccount(
  { transcriptIds, episodes }: NarrativeAccountRecord,
  stored: NarrativeAccountRecord | undefined,
  sources: AnalyticSources,
): void {
  checkInterviews(sources, transcriptIds, stored?.transcriptIds)
  const storedEpisodes = byId(stored?.episodes)
  for (const { id, evidenceIds } of episodes) {
    checkEvidence(sources, evidenceIds, storedEpisodes.get(id)?.evidenceIds, transcriptIds)
    // The check above passes over stored links, so taking an interview out of the account would
    // leave them pointing outside it. This one goes over all links. An extract that is gone is let
    // through, because its interview can't be told.
    const areInside = evidenceIds.every((evidenceId) => {
      const extract = sources.extracts.get(evidenceId)
      return !extract || transcriptIds.includes(extract.transcript_id)
    })
    assert(
      areInside,
      'This episode still links to an interview outside the account. Keep that interview or remove its episode links first.',
    )
  }
}

/** A restored comparison counts as new. */
function newlyCompared(
  comparison: NarrativeComparisonRecord,
  stored: NarrativeComparisonRecord | undefined,
  accounts: ReadonlyMap<string, NarrativeAccountRecord>,
): NarrativeAccountRecord[] {
  const isRestored = stored?.archived && !comparison.archived
  // With accounts A and B stored and A and C in the draft, only C is checked. If the comparison
  // was restored from the archive, nothing is known and both sides are.
  const known = stored && !isRestored ? [stored.leftAccountId, stored.rightAccountId] : []
  return [comparison.leftAccountId, comparison.rightAccountId].flatMap((id) =>
    known.includes(id) ? [] : (accounts.get(id) ?? []),
  )
}

/**
 * Comparing asks more than saving an account does: no stored link is excused, so its interviews
 * must be in the study and the extracts of its episodes must be found.
 */
function checkComparedAccount(
  { archived, transcriptIds, episodes }: NarrativeAccountRecord,
  sources: AnalyticSources,
): void {
  assert(!archived, 'Restore the account before starting or restoring a comparison with it.')
  const interviews = byId(sources.study.transcripts)
  const areThere = transcriptIds.every((id) => interviews.has(id))
  assert(areThere, 'Restore the missing interview before comparing this account.')
  for (const id of transcriptIds) sources.readInterview(id)
  for (const { evidenceIds } of episodes) checkEvidence(sources, evidenceIds)
}
