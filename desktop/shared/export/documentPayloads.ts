import type { TranscriptDocument, TranscriptSegment } from '../transcript/transcriptDocument'

/** What the documents are made of, on paper pages and in word-processor files alike. */

export interface ExportTranscript extends Omit<TranscriptDocument, 'segments'> {
  segments: ExportSegment[]
  /** What is written about the codes and themes that its turns name, personal themes among them. */
  codes?: WrittenAbout[]
  themes?: WrittenAbout[]
}

interface WrittenAbout {
  name: string
  paragraphs: string[]
}

/** The times of its words are left out: no document shows them, and they are most of an interview. */
export interface ExportSegment extends Omit<TranscriptSegment, 'words'> {
  /** The themes of coding, which `theme` names joined by "; ", and the personal ones. */
  themes?: string[]
  /** The words in it that codes and themes are about. */
  passages?: { words: string; codes: string[]; themes: string[] }[]
  /** Names of personal and group themes, joined by "; ". */
  pet: string
  get: string
  statements: SegmentStatement[]
  highlights: StatementHighlight[]
  in_quote_bank: boolean
}

export interface SegmentStatement {
  text: string
  fill: string
  dot: string
  /** It belongs to the whole turn, not to some of its words. */
  whole: boolean
  pet: string
  get: string
}

export interface StatementHighlight {
  /** Character offsets in the words shown, end exclusive. */
  start: number
  end: number
  fill: string
  dot: string
  statement: string
}

interface SubthemeSummary {
  name: string
  divergent: boolean
  pets: string[]
}

export interface GetSummaryBlock {
  name: string
  memo: string
  convergence: string
  divergence: string
  participants: string[]
  subthemes: SubthemeSummary[]
  pets: { name: string; participant: string; summary: string; extract_count: number }[]
  quotes: {
    quote: string
    participant: string
    transcript: string
    line: number
    timestamp: string
    pet: string
  }[]
}

/** A findings-like document. Parts that a method doesn't use are left out. */
export interface AnalysisDocPayload {
  title: string
  subtitle?: string
  overview?: {
    name: string
    participants: string[]
    pets: string[]
    subthemes: SubthemeSummary[]
    notes: LabelledText[]
  }[]
  sections: AnalysisSection[]
}

export type LabelledText = [label: string, text: string]

export interface AnalysisSection {
  kicker?: string
  heading: string
  meta?: string
  notes?: LabelledText[]
  /** No page ends between its notes and the quotation after them. */
  stays_together?: boolean
  subthemes?: SubthemeSummary[]
  evidence?: EvidenceRow[]
  themes?: ThemeEvidenceBlock[]
  /** After the evidence. */
  closing_notes?: LabelledText[]
}

export interface ThemeEvidenceBlock {
  name: string
  participant?: string
  summary?: string
  evidence: EvidenceRow[]
}

export interface EvidenceRow {
  id?: string
  /** Empty when the row above already showed it. */
  statement?: string
  quote?: string
  participant?: string
  transcript?: string
  line?: number
  timestamp?: string
  fill?: string
  dot?: string
  whole?: boolean
  /** After the row, one paragraph a line. */
  commentary?: string
}

export interface SavedQuotationRow {
  participant: string
  transcript: string
  line_number: number
  timestamp: string
  speaker: string
  quote: string
  /** Names, joined by "; ". */
  codes: string
  pet: string
  get: string
  theme: string
  memo: string
  strength?: number
}
