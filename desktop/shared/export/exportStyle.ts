/** How a document looks. The defaults are laid under whatever a request gives. */
export interface ExportStyle {
  anonymised: boolean
  includeLineNumbers: boolean
  includeTimestamps: boolean
  includeSpeakers: boolean
  includeHighlights: boolean
  fontFamily: string
  /** Points. */
  fontSize: number
  wordStyle: 'styled' | 'plain'
  includePictures: boolean
  /** Sent with a request, never stored. */
  pictures?: ExportPictures
}

export const DEFAULT_EXPORT_STYLE: ExportStyle = {
  anonymised: false,
  includeLineNumbers: true,
  includeTimestamps: true,
  includeSpeakers: true,
  includeHighlights: false,
  fontFamily: 'Georgia',
  fontSize: 11,
  wordStyle: 'styled',
  includePictures: false,
}

/** In the order in which they are offered. */
export const EXPORT_FONT_FAMILIES = [
  'Georgia',
  'Cambria',
  'Garamond',
  'Times New Roman',
  'Calibri',
  'Arial',
] as const

/** PNG data URLs. */
export interface ExportPictures {
  /** By interview id. */
  participants: Record<string, string>
  interviewer?: string
}

/** One interview, as a document, table or folder. */
export type ExportOption =
  | 'clean_docx'
  | 'anonymised_docx'
  | 'ipa_docx'
  | 'ipa_csv'
  | 'rta_csv'
  | 'framework_csv'
  | 'obsidian'

export interface DataFileOptions {
  anonymised?: boolean
}

export type WordOptions = Partial<
  Pick<ExportStyle, 'anonymised' | 'fontFamily' | 'fontSize' | 'wordStyle' | 'pictures'>
>

export type MethodExportFormat = 'md' | 'csv' | 'docx'

export interface AnalyticExportOptions extends WordOptions {
  /** Counts by interview, in content analysis. */
  byInterview?: boolean
}

export interface ReflexiveExportOptions extends WordOptions {
  /** False leaves out the appendix of analytic decisions. */
  decisions?: boolean
}

export interface ExportHistoryRow {
  format: string
  last_at: string
  count: number
}
