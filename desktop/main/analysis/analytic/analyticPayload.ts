/*
 * Gathers the saved state, the study, the text filter and the quotations of an analysis into one
 * `AnalyticDocument` and makes the export's sections from it. Quotations are fetched once and
 * ahead, since the section makers are plain generators that can't wait for them; whatever they
 * quote has to be listed by `quotedIds`. Each section is made when the loop asks for it, with a
 * pause after each.
 */
import { setImmediate } from 'node:timers/promises'
import type { AnalyticState } from '../../../shared/analytic/analyticState'
import { comparisonItems } from '../../../shared/analytic/groundedComparisons'
import type { AnalysisDocPayload, AnalysisSection } from '../../../shared/export/documentPayloads'
import type { AnalyticExportOptions } from '../../../shared/export/exportStyle'
import { METHOD_TYPE_LABELS } from '../../../shared/study/methodTypes'
import { withShownTitles } from '../../export/interviewLabel'
import { chosenQuotations } from '../coding/chosenQuotations'
import { exportTextFilter } from '../coding/exportAnnotations'
import { extractsById } from '../coding/extractsById'
import { latestSourceReader } from '../coding/sourceEvidence'
import { analyticStudy } from '../studio/methodStudies'
import { type AnalyticDocument, section } from './analyticDocument'
import { openAnalytic } from './analyticWorkspace'
import { codingFrame, contentParts } from './contentParts'
import { groundedParts } from './groundedParts'
import { narrativeParts } from './narrativeParts'
import { writtenFindings } from './writtenFindings'

type Extracts = AnalyticDocument['extracts']

/** The whole analysis as one document. */
export async function analyticPayload(
  projectId: string,
  options: AnalyticExportOptions | null | undefined,
): Promise<AnalysisDocPayload> {
  const state = await openAnalytic(projectId)
  const filter = exportTextFilter(projectId, options)
  // Titles depend on whether the filter pseudonymises, so the filter has to be there first.
  const study = withShownTitles(analyticStudy(projectId), filter.pseudonymises)
  const extracts = extractsById(projectId)
  const readInterview = latestSourceReader(projectId)
  const quotation = await chosenQuotations(projectId, quotedIds(state, extracts), filter)
  const document = { state, study, filter, extracts, readInterview, quotation }
  const sections: AnalysisSection[] = []
  for (const part of documentSections(document, options?.byInterview === true)) {
    sections.push(part)
    // An account may read its interview first: others are answered in between.
    await setImmediate()
  }
  return {
    title: filter(study.study_title || study.title),
    subtitle: METHOD_TYPE_LABELS[state.method],
    sections,
  }
}

/** Whatever may be quoted, to be found ahead. */
function quotedIds({ findingsSections = [], ...state }: AnalyticState, extracts: Extracts) {
  // Archived accounts and categories are taken along too, as the export can show them as earlier
  // ones.
  const episodes = state.accounts.flatMap((account) => account.episodes)
  const quoting = [...findingsSections, ...state.categories, ...episodes]
  // Voice notes are quoted in a narrative without being linked as evidence, so they are found by
  // their kind.
  const voiceNotes = [...extracts.values()].filter(({ note_kind }) => note_kind === 'voice')
  return [
    ...quoting.flatMap(({ evidenceIds }) => evidenceIds),
    ...state.comparisons.flatMap(comparisonItems).map(({ id }) => id),
    ...Object.keys(state.units),
    ...(state.method === 'narrative' ? voiceNotes : []).map(({ id }) => id),
  ]
}

function* documentSections(
  document: AnalyticDocument,
  byInterview: boolean,
): Generator<AnalysisSection> {
  const { method, orientation, findings } = document.state
  yield section(document, 'Approach', [
    ['Methodological approach', orientation.approach],
    ['Coding unit', orientation.unit],
    ['Context and scope', orientation.context],
  ])
  // `section` keeps its heading even when all notes are blank, so without this check an empty
  // account would leave a bare heading. "Approach" has no such check and may stand alone.
  if (findings.trim()) yield section(document, 'Interpretative account', [['Analysis', findings]])
  // The coding frame comes before the findings, the counts and units of the same method after
  // them.
  if (method === 'content_analysis') yield* codingFrame(document)
  yield* writtenFindings(document)
  if (method === 'narrative') yield* narrativeParts(document)
  if (method === 'grounded_theory') yield* groundedParts(document)
  if (method === 'content_analysis') yield* contentParts(document, byInterview)
}
