import type { PaperMap, StudyDocumentRequest } from '../paper/paper'
import { type MethodType, methodShowsIpaTools } from '../study/methodTypes'

/** A document as the export centre offers it. The first two are of one interview. */
export type OfferedDocument =
  'transcript' | 'analysis-table' | Exclude<StudyDocumentRequest['kind'], 'get-summary'>

const IPA_DOCUMENTS: readonly OfferedDocument[] = ['analysis-table', 'findings']

const METHOD_DOCUMENTS: Record<MethodType, readonly OfferedDocument[]> = {
  general: [],
  ipa: IPA_DOCUMENTS,
  custom: IPA_DOCUMENTS,
  other: IPA_DOCUMENTS,
  reflexive_ta: ['reflexive'],
  framework: ['framework'],
  grounded_theory: ['method-analysis'],
  narrative: ['method-analysis'],
  content_analysis: ['method-analysis'],
}

/** What a study of this method can give as a document, in the order in which it is offered. */
export const documentsOf = (method: MethodType): OfferedDocument[] => [
  'transcript',
  ...METHOD_DOCUMENTS[method],
  'quotebank',
  'supervision',
]

/** Maps whose pages can be printed and cut out. */
export function mapsOf(method: MethodType): PaperMap[] {
  if (methodShowsIpaTools(method)) return ['ipa-personal', 'ipa-group']
  return method === 'reflexive_ta' ? ['reflexive'] : []
}

/** What the progress of a word-processor document is reported under; one interview has its export option. */
export const WORD_KEYS: Record<StudyDocumentRequest['kind'], string> = {
  findings: 'findings',
  'get-summary': 'get-summary',
  quotebank: 'quotebank_docx',
  reflexive: 'reflexive',
  framework: 'framework',
  'method-analysis': 'method-analysis',
  supervision: 'supervision_docx',
}

/** A file for another program. */
export interface DataFile {
  key: string
  title: string
  format: 'CSV' | 'Markdown'
  description: string
  /** It holds one interview, not the study. */
  isOfInterview?: boolean
  /** Without it, every method has the file. */
  isFor?: (method: MethodType) => boolean
}

const isReflexive = (method: MethodType) => method === 'reflexive_ta'
const isFramework = (method: MethodType) => method === 'framework'

const DATA_FILES = [
  {
    key: 'ipa_statements',
    title: 'Experiential statements',
    format: 'CSV',
    description: 'Every statement beside the passage it interprets and any linked themes.',
    isFor: methodShowsIpaTools,
  },
  {
    key: 'ipa_quote_table',
    title: 'Quotations by group theme',
    format: 'CSV',
    description: 'Every quotation under a theme with participant, line, time and memo.',
    isFor: methodShowsIpaTools,
  },
  {
    key: 'ipa_matrix',
    title: 'Cross-case table',
    format: 'CSV',
    description: 'Themes against participants, with passage counts.',
    isFor: methodShowsIpaTools,
  },
  {
    key: 'ipa_csv',
    title: 'IPA extended table (one interview)',
    format: 'CSV',
    description: 'Every turn with notes, statements, theme and memo columns.',
    isOfInterview: true,
    isFor: methodShowsIpaTools,
  },
  {
    key: 'rta_csv',
    title: 'Reflexive TA coding table (whole study)',
    format: 'CSV',
    description: 'Coded passages, linked themes and explicitly chosen findings evidence.',
    isFor: isReflexive,
  },
  {
    key: 'framework_csv',
    title: 'Framework chart (whole study)',
    format: 'CSV',
    description: 'Your charted summaries and linked evidence, by case and category.',
    isFor: isFramework,
  },
  {
    key: 'ipa_summary',
    title: 'Theme summary',
    format: 'Markdown',
    description: 'Every group theme with its participant themes, memos, notes and quotations.',
    isFor: methodShowsIpaTools,
  },
  {
    key: 'codebook_md',
    title: 'Codebook',
    format: 'Markdown',
    description: 'Every code with definitions, criteria, examples and linked theme.',
  },
  {
    key: 'obsidian',
    title: 'Obsidian vault (one interview)',
    format: 'Markdown',
    description: 'A folder of linked notes: overview, transcripts, codes, themes and memos.',
    isOfInterview: true,
  },
] as const satisfies readonly DataFile[]

export type DataFileKey = (typeof DATA_FILES)[number]['key']

/** In the order in which they are offered. */
export const dataFilesOf = (method: MethodType): (DataFile & { key: DataFileKey })[] =>
  DATA_FILES.filter((file: DataFile) => file.isFor?.(method) ?? true)
