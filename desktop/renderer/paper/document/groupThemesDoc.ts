/*
 * Lists group themes, each with its contributors, personal themes, subthemes, notes and supporting
 * quotations. groupThemes sets that order for both looks; its callers supply the remark and a
 * function that turns one quotation into paragraphs, two in the styled look and one in the plain
 * look. A part without content loses its heading as well.
 */
import type { GetSummaryBlock } from '../../../shared/export/documentPayloads'
import type { PaperSource } from '../../../shared/paper/paper'
import { countOf } from '../../../shared/plain/countOf'
import type { Built, PaperParagraph } from './documentModel'
import { citation, notesParas, plainQuote, quoted, sourceLine, subthemeParas } from './evidence'
import { contributors } from './findingsDoc'
import { joined, para, paraBlocks, plainRemark, quiet, words } from './paragraphs'

type Quotation = GetSummaryBlock['quotes'][number]

export function groupThemesDoc({ data, description }: PaperSource): Built {
  const quotation = (quote: Quotation) => {
    const theme = quote.pet && `personal theme: ${quote.pet}`
    // The personal theme travels in the transcript's field, which puts it before the line and the
    // time: “Ana · Interview 02 · personal theme: Loss · L7”.
    const place = { ...quote, transcript: joined(quote.transcript, theme) }
    // The quotation holds on to its source line, and both share the indent of 0.6.
    const close = { indent: 0.6, after: 2, keepWithNext: true }
    return [
      para(words(quoted(quote.quote), { italic: true }), 'body', close),
      sourceLine(place, description.pictures, 0.6),
    ]
  }
  return { blocks: groupThemes(data as GetSummaryBlock[], quiet, quotation) }
}

export const plainGroupThemes = ({ data }: PaperSource): Built => ({
  blocks: groupThemes(data as GetSummaryBlock[], plainRemark, (quote) => [
    plainQuote(quote.quote, placeWithTheme(quote)),
  ]),
})

function placeWithTheme(quote: Quotation): string {
  const where = citation(quote)
  if (!quote.pet) return where
  return `${where ? `${where.slice(0, -1)}; ` : '('}personal theme “${quote.pet}”)`
}

const groupThemes = (
  themes: readonly GetSummaryBlock[],
  remark: (text: string) => PaperParagraph,
  quotation: (quote: Quotation) => PaperParagraph[],
) =>
  paraBlocks(
    themes.flatMap((theme) => [
      para(words(theme.name), 'h1'),
      ...contributors(theme.participants, remark),
      ...(theme.pets.length > 0 ? [para(words('Personal themes'), 'h3')] : []),
      ...theme.pets.map(personalTheme),
      ...subthemeParas(theme.subthemes),
      ...notesParas([
        ['Convergence', theme.convergence],
        ['Divergence', theme.divergence],
        ['Group memo', theme.memo],
      ]),
      ...(theme.quotes.length > 0 ? [para(words('Supporting quotations'), 'h3')] : []),
      ...theme.quotes.flatMap(quotation),
    ]),
  )

function personalTheme({
  name,
  participant,
  summary,
  extract_count,
}: GetSummaryBlock['pets'][number]): PaperParagraph {
  const whose = participant ? `${name}: ${participant}` : name
  // A count of 0 is left out like a missing one.
  const count = extract_count ? ` (${countOf(extract_count, 'extract')})` : ''
  const more = summary ? [words(`: ${summary}`, { italic: true })] : []
  return para([words(whose + count), ...more], 'bullet')
}
