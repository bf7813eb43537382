import { plainHex } from '../../../shared/plain/colourMath'
import type {
  Look,
  PaperBlock,
  PaperCell,
  PaperParagraph,
  PaperRun,
  PaperTable,
  ParagraphStyle,
} from './documentModel'

/** The colours of words on paper, whatever the window has. */
export const INK = '#2b2a26'
export const SOFT = '#5c584f'
const FAINT = '#736d63'

const AMBER = '#f2d382'

/** A colour that the researcher chose, as paper has it. */
export const paperColour = (chosen: string | undefined): string => plainHex(chosen ?? '') ?? AMBER

export const words = (text: string, look?: Look): PaperRun => ({ text: printable(text), ...look })

/** Pasted words can hold line breaks of other programs, and characters that paper shows as boxes. */
const printable = (text: string): string =>
  text.replace(/\r\n?|[\v\f\u0085\u2028\u2029]/g, '\n').replace(/(?![\t\n])\p{Cc}/gu, '')

/** Small print. */
export const label = (text: string, look?: Look): PaperRun => ({
  ...{ text, label: true, size: 8.5, colour: FAINT },
  ...look,
})

export const squareRun = (colour: string): PaperRun => ({ text: '', square: paperColour(colour) })

/** The picture of somebody, where the document has one. */
export const pictureRun = (picture: string | undefined, pictureCm: number): PaperRun[] =>
  picture ? [{ text: '', picture, pictureCm }] : []

type Setting = Partial<Omit<PaperParagraph, 'runs' | 'style'>>

export const para = (
  runs: PaperRun | PaperRun[],
  style: ParagraphStyle = 'body',
  setting?: Setting,
): PaperParagraph => ({ runs: [runs].flat(), style, ...setting })

export const cellPara = (runs: PaperRun | PaperRun[], setting?: Setting): PaperParagraph =>
  para(runs, 'cell', { after: 0, ...setting })

/** A line about the heading above it, which both would leave alone at the foot of a page. */
export const quiet = (text: string): PaperParagraph =>
  para(label(text, { size: 9.5, colour: SOFT }), 'body', { keepWithNext: true })

export const plainRemark = (text: string): PaperParagraph =>
  para(words(text), 'body', { keepWithNext: true })

export const bullet = (text: string): PaperParagraph => para(words(text), 'bullet')

/** What somebody wrote, a paragraph for each line. */
export const lines = (text: string | undefined): string[] => (text ?? '').split('\n')

export const bodyLines = (text: string | undefined): PaperParagraph[] =>
  lines(text)
    .filter((line) => line.trim())
    .map((line) => para(words(line)))

export const cell = (kind: PaperCell['kind'], ...paras: PaperParagraph[]): PaperCell => ({
  kind,
  paras: paras.length > 0 ? paras : [cellPara(words(''))],
})

/** Bullets that follow each other stand close. */
export const paraBlocks = (paras: readonly PaperParagraph[]): PaperBlock[] =>
  paras.map((one, at) => {
    const isAmongBullets = one.style === 'bullet' && paras[at + 1]?.style === 'bullet'
    return { type: 'para', para: isAmongBullets ? { ...one, after: 0 } : one }
  })

export const tableBlocks = (table: PaperTable, rows: readonly PaperCell[][]): PaperBlock[] => [
  { type: 'header', table },
  ...rows.map((cells): PaperBlock => ({ type: 'row', table, cells })),
]

/** What is known of a place, one after the other. */
export const joined = (...parts: (string | number | false | null | undefined)[]): string =>
  parts.filter(Boolean).join(' · ')
