import type { ExportStyle } from '../../../shared/export/exportStyle'
import type { DocumentDescription } from '../../../shared/paper/paper'

/** What of the shared style changes how pages are drawn, and not what stands on them. */
export type PaperStyle = Omit<ExportStyle, 'anonymised' | 'includePictures' | 'pictures'>

export type Orientation = 'portrait' | 'landscape'

/** A document before it is cut into pages. */
export interface PaperDocument {
  orientation: Orientation
  description: DocumentDescription & { /** At the foot of the title page. */ note?: string }
  /** The reading face with what stands in for it, as a list of font families. */
  face: string
  /** Points. */
  size: number
  titlePage: boolean
  /** As a word processor's own styles would have it: no running head, no colour. */
  plain: boolean
  blocks: PaperBlock[]
}

/** What is laid out for one kind of document; the rest is the same for all. */
export interface Built {
  blocks: PaperBlock[]
  landscape?: boolean
  /** At the foot of the title page, unless the document has another one. */
  note?: string
  /** A line under the title of plain pages. */
  subtitle?: string
}

/** Rows that follow each other belong to one table. */
export type PaperBlock =
  | { type: 'para'; para: PaperParagraph }
  | { type: 'header'; table: PaperTable }
  | { type: 'row'; table: PaperTable; cells: PaperCell[] }

export interface PaperTable {
  id: string
  headers: string[]
  /** Centimetres, one for each column. */
  widths: number[]
}

export interface PaperCell {
  /** Small print, what somebody said, or anything else. */
  kind: 'label' | 'words' | 'plain'
  paras: PaperParagraph[]
}

export type ParagraphStyle =
  'body' | 'h1' | 'h2' | 'h3' | 'kicker' | 'bullet' | 'cell' | 'title' | 'quote'

export interface PaperParagraph {
  runs: PaperRun[]
  style: ParagraphStyle
  /** Centimetres. */
  indent?: number
  /** Centimetres that the first line begins before the others. */
  hanging?: number
  /** Points of space, in place of the style's own. */
  before?: number
  after?: number
  keepWithNext?: boolean
  /** The two parts of one that goes on over the page. */
  head?: boolean
  tail?: boolean
  /** Of a part: whether the whole is read from right to left. */
  leftwards?: boolean
}

export interface Look {
  bold?: boolean
  italic?: boolean
  /** Points. */
  size?: number
  colour?: string
  /** Behind the words. */
  fill?: string
  /** In the face of labels. */
  label?: boolean
  caps?: boolean
}

/** Some words of one look, or a picture, a coloured square or a box of a fixed width, which stay whole. */
export interface PaperRun extends Look {
  text: string
  picture?: string
  /** Centimetres along each side. */
  pictureCm?: number
  square?: string
  /** Centimetres. */
  tab?: number
}

export type PaperPage =
  /** Smaller than 1 where names are so long that the page would not hold them. */
  { kind: 'title'; scale: number } | { kind: 'flow'; blocks: PaperBlock[] }
