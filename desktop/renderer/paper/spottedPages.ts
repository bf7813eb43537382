import type { PaperPage, PaperParagraph } from './document/documentModel'

const isFilled = ({ runs }: PaperParagraph) => runs.some(({ fill }) => fill)

/** The places of the pages on which words are highlighted. */
export const pagesWithHighlights = (pages: readonly PaperPage[]): number[] =>
  pages.flatMap((page, at) => {
    const paras =
      page.kind === 'title'
        ? []
        : page.blocks.flatMap((block) => {
            if (block.type === 'para') return [block.para]
            return block.type === 'row' ? block.cells.flatMap((cell) => cell.paras) : []
          })
    return paras.some(isFilled) ? [at] : []
  })

/** Where a preview of a few pages begins, so that it shows the first spotted one. */
export function previewStart(spotted: readonly number[], count: number, total: number): number {
  const [first = 0] = spotted
  return first < count ? 0 : Math.max(0, Math.min(first, total - count))
}

/** Where the highlights of a document are, in words. */
export function highlightsLine(spotted: readonly number[]): string {
  const pages = spotted.map((place) => String(place + 1))
  const last = pages.at(-1)
  if (!last) return 'No highlights in this interview yet'
  if (pages.length === 1) return `Highlights on page ${last}`
  if (pages.length > 4) return `Highlights on ${pages.length} pages, from page ${pages[0]}`
  return `Highlights on pages ${pages.slice(0, -1).join(', ')} and ${last}`
}
