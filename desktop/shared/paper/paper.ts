import type {
  AnalysisDocPayload,
  ExportTranscript,
  GetSummaryBlock,
  LabelledText,
  SavedQuotationRow,
} from '../export/documentPayloads'
import type { ExportOption, ExportPictures, ExportStyle } from '../export/exportStyle'

export type DocumentVariant = 'clean' | 'anonymised' | 'ipa' | 'analysis' | 'get_summary' | 'quotes'

/** Which document of the whole study to make. */
export type StudyDocumentRequest =
  | { kind: 'findings'; transcriptId?: string | null }
  | { kind: 'get-summary' }
  | { kind: 'quotebank'; annotationIds?: string[] | null }
  | { kind: 'reflexive'; decisions?: boolean }
  | { kind: 'framework' }
  | { kind: 'method-analysis'; byInterview?: boolean }
  | { kind: 'supervision' }

/** `commit` is set when the pages are drawn for saving or printing, not for a preview. */
export type DocumentRequest =
  | {
      kind: 'transcript'
      transcriptId: string
      option: Extract<ExportOption, 'clean_docx' | 'anonymised_docx' | 'ipa_docx'>
      style: Partial<ExportStyle>
      commit?: boolean
    }
  | {
      kind: 'study'
      study: StudyDocumentRequest
      anonymised: boolean
      pictures?: ExportPictures
      commit?: boolean
    }

export type PaperMap = 'ipa-personal' | 'ipa-group' | 'reflexive'

export interface MapRequest {
  kind: 'map'
  map: PaperMap
  /** The case of a personal map. */
  transcriptId?: string
  anonymised: boolean
}

/** What a document says about itself on its title page. */
export interface DocumentDescription {
  title: string
  kind: string
  study: string
  names: 'Pseudonyms applied' | 'Original names'
  /** The name whose picture stands on the title page; empty for none. */
  picture_for?: string
  /** By name: PNG data URLs for paper pages, files for the worker. */
  pictures: Record<string, string>
  details: LabelledText[]
}

export interface PaperSource {
  variant: DocumentVariant
  description: DocumentDescription
  data: ExportTranscript | AnalysisDocPayload | GetSummaryBlock[] | SavedQuotationRow[]
  label: string
  anonymised: boolean
  /** Whether the interview has a recording. */
  timed?: boolean
}

export interface MapPaperSource {
  map: PaperMap
  label: string
  study: string
  title: string
  names: DocumentDescription['names']
  anonymised: boolean
  itemWord: [one: string, many: string]
  themeWord: [one: string, many: string]
  items: MapCard[]
  themes: MapTheme[]
  /** What is printed for each node of the arranged map. */
  labels: Record<string, string>
}

export interface MapCard {
  id: string
  node: string
  text: string
  colour?: string
  source?: string
  /** One of the six participant colours, 0 to 5. */
  participant?: number
  back?: { words?: { text: string; source: string }[]; count?: number; holds?: string[] }
}

export interface MapTheme {
  id: string
  node: string
  name: string
  /** Its own card shows this until it has a name. */
  claim?: string
  kind: 'personal' | 'group' | 'theme' | 'subtheme'
  colour?: string
  parentId?: string
  /** Ids of its cards. */
  items: string[]
}
