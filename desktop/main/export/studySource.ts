import type { AnalysisDocPayload, LabelledText } from '../../shared/export/documentPayloads'
import type { DocumentVariant, PaperSource, StudyDocumentRequest } from '../../shared/paper/paper'
import { countOf } from '../../shared/plain/countOf'
import { METHOD_TYPE_LABELS, type MethodType } from '../../shared/study/methodTypes'
import { analyticPayload } from '../analysis/analytic/analyticPayload'
import { frameworkPayload } from '../analysis/framework/frameworkPayload'
import { buildAnalysisDocPayload } from '../analysis/ipa/findingsPayload'
import { buildGetSummaryPayload } from '../analysis/ipa/groupThemesPayload'
import { savedQuotationRows } from '../analysis/records/exportSavedQuotations'
import { supervisionRecord } from '../analysis/records/supervisionRecord'
import { findingsFileLabel, reflexivePayload } from '../analysis/reflexive/reflexivePayload'
import { getProjectMeta } from '../store/projects'
import { ownInterview } from '../transcript/ownInterview'
import { labelWithNames, titledLabel } from './exportNames'
import { interviewLabel } from './interviewLabel'

/** A document of the whole study. What it is called is known before any interview is read. */
export interface StudySource {
  variant: DocumentVariant
  /** Of its file. */
  label: string
  /** For the audit trail, once the document is made. */
  audit?: string
  read(): Promise<StudyContent>
}

export interface StudyContent {
  payload: Exclude<PaperSource['data'], { segments: unknown }>
  /** Empty for the study's own. */
  title: string
  kind: string
  details?: LabelledText[]
}

type SourceOf<Kind> = (
  projectId: string,
  request: Extract<StudyDocumentRequest, { kind: Kind }>,
  options: { anonymised: boolean },
) => StudySource

const SOURCES: { [Kind in StudyDocumentRequest['kind']]: SourceOf<Kind> } = {
  findings(projectId, { transcriptId }, options) {
    const { label, audit, title, kind, scope } = transcriptId
      ? caseFindings(projectId, transcriptId, options.anonymised)
      : STUDY_FINDINGS
    const read = async () => ({
      payload: orSaying(
        'No personal themes yet',
        await buildAnalysisDocPayload(projectId, transcriptId, options),
      ),
      title,
      kind,
      details: [...methodOf('ipa'), scope],
    })
    return { variant: 'analysis', label, audit, read }
  },
  'get-summary': (projectId, _request, options) => ({
    variant: 'get_summary',
    label: 'Group themes summary',
    audit: 'GET summary (DOCX) exported',
    async read() {
      const payload = await buildGetSummaryPayload(projectId, options)
      return { payload, title: 'Group themes', kind: countOf(payload.length, 'group theme') }
    },
  }),
  quotebank: (projectId, { annotationIds }, options) => ({
    variant: 'quotes',
    label: 'Saved quotations',
    async read() {
      const payload = await savedQuotationRows(projectId, annotationIds, options)
      const chosen: LabelledText = ['Chosen', 'The quotations shown on the Saved quotations screen']
      return {
        payload,
        title: 'Saved quotations',
        kind: countOf(payload.length, 'saved quotation'),
        details: annotationIds ? [chosen] : [],
      }
    },
  }),
  reflexive: (projectId, { decisions }, options) => ({
    variant: 'analysis',
    label: findingsFileLabel(projectId, options),
    audit: 'Reflexive TA findings (DOCX) exported',
    read: async () => ({
      payload: await reflexivePayload(projectId, { ...options, decisions }),
      title: '',
      kind: 'Findings',
      details: methodOf('reflexive_ta'),
    }),
  }),
  framework: (projectId, _request, options) => ({
    variant: 'analysis',
    label: 'Framework analysis',
    audit: 'Framework chart and interpretation (DOCX) exported',
    read: async () => ({
      payload: orSaying('No categories yet', await frameworkPayload(projectId, options)),
      title: '',
      kind: 'Framework analysis',
      details: methodOf('framework'),
    }),
  }),
  'method-analysis': (projectId, { byInterview }, options) => ({
    variant: 'analysis',
    label: 'Analysis findings',
    audit: 'Method analysis (DOCX) exported',
    read: async () => ({
      payload: await analyticPayload(projectId, { ...options, byInterview }),
      title: '',
      kind: 'Findings',
      details: methodOf(getProjectMeta(projectId).method_type),
    }),
  }),
  supervision: (projectId, _request, options) => ({
    variant: 'analysis',
    label: 'Supervision record',
    audit: 'supervision record exported',
    async read() {
      const { payload, count, details } = await supervisionRecord(projectId, options)
      return { payload, title: 'Supervision record', kind: countOf(count, 'supervision'), details }
    },
  }),
}

/** A title page with nothing but a blank page after it looks as if the findings were lost. */
const orSaying = (missing: string, payload: AnalysisDocPayload): AnalysisDocPayload =>
  payload.sections.length > 0 ? payload : { ...payload, sections: [{ heading: missing }] }

const STUDY_FINDINGS = {
  label: 'IPA findings',
  audit: 'full analysis (DOCX) exported',
  title: '',
  kind: 'Findings',
  scope: ['Scope', 'The whole study'] satisfies LabelledText,
}

function caseFindings(
  projectId: string,
  transcriptId: string,
  anonymised: boolean,
): typeof STUDY_FINDINGS {
  ownInterview(projectId, transcriptId)
  const interview = interviewLabel(projectId, transcriptId, anonymised)
  return {
    label: titledLabel(interview, 'findings'),
    audit: 'case analysis (DOCX) exported',
    title: interview,
    kind: 'Findings for one case',
    scope: ['Scope', 'One case'],
  }
}

const methodOf = (method: MethodType): LabelledText[] => [
  ['Method', METHOD_TYPE_LABELS[method] ?? ''],
]

export const UNKNOWN_DOCUMENT = 'That document is not one Kelpwick makes.'

export function studySource(
  projectId: string,
  request: StudyDocumentRequest,
  anonymised: boolean,
): StudySource {
  if (!Object.hasOwn(SOURCES, request.kind)) {
    throw new Error(UNKNOWN_DOCUMENT)
  }
  const sourceOf = SOURCES[request.kind] as SourceOf<StudyDocumentRequest['kind']>
  const source = sourceOf(projectId, request, { anonymised })
  return { ...source, label: labelWithNames(source.label, anonymised) }
}
