/*
 * Puts together everything that the pages of a document need. The variant picks a pair of builders
 * and the style picks one of the two; what it returns is then joined with the orientation, font
 * and size. Plain pages also get an opening of title and details before the builder's blocks,
 * where the styled look asks for a title page.
 */
import type { DocumentDescription, DocumentVariant, PaperSource } from '../../../shared/paper/paper'
import { clamp } from '../../../shared/plain/clamp'
import { analysisTableDoc, plainAnalysisTable } from './analysisTableDoc'
import type { Built, PaperDocument, PaperParagraph, PaperStyle } from './documentModel'
import { findingsDoc, plainFindings } from './findingsDoc'
import { groupThemesDoc, plainGroupThemes } from './groupThemesDoc'
import { paperFace } from './paperFace'
import { joined, para, paraBlocks, words } from './paragraphs'
import { plainQuotations, quotationsDoc } from './quotationsDoc'
import { plainTranscript, transcriptDoc } from './transcriptDoc'

type Build = (source: PaperSource, style: PaperStyle) => Built

/**
 * The Record type asks for a pair for each variant, so a new one doesn't compile without its
 * builders. The two transcript variants share theirs, which read the variant from the source
 * themselves.
 */
const BUILDERS: Record<DocumentVariant, { styled: Build; plain: Build }> = {
  clean: { styled: transcriptDoc, plain: plainTranscript },
  anonymised: { styled: transcriptDoc, plain: plainTranscript },
  ipa: { styled: analysisTableDoc, plain: plainAnalysisTable },
  quotes: { styled: quotationsDoc, plain: plainQuotations },
  analysis: { styled: findingsDoc, plain: plainFindings },
  get_summary: { styled: groupThemesDoc, plain: plainGroupThemes },
}

/** What is to stand on the pages of a document, in the application's look or as a word processor begins. */
export function paperDocument(source: PaperSource, style: PaperStyle): PaperDocument {
  const look = style.wordStyle === 'plain' ? 'plain' : 'styled'
  const plain = look === 'plain'
  const built = BUILDERS[source.variant][look](source, style)
  const { description } = source
  const opening = plain ? paraBlocks(plainOpening(description, built.subtitle)) : []
  // The description is spread after the builder's note, so a note of its own wins. A font size of
  // 0 counts as not set and becomes 11.
  return {
    orientation: built.landscape ? 'landscape' : 'portrait',
    description: { note: built.note, ...description },
    face: paperFace(style.fontFamily).stack,
    size: clamp(Math.round(style.fontSize || 11), 8, 16),
    titlePage: !plain,
    plain,
    blocks: [...opening, ...built.blocks],
  }
}

export const titleOf = ({ title, kind }: DocumentDescription): string =>
  title || kind || 'Kelpwick export'

/** What plain pages have in place of a title page. */
function plainOpening(description: DocumentDescription, subtitle = ''): PaperParagraph[] {
  const { title, kind, names, details } = description
  // Details are pairs of name and value, found by the exact name; without this one the line simply
  // goes without it.
  const exported = details.find(([name]) => name === 'Exported')?.[1]
  // A kind that equals the title is left out here, and a subtitle that equals the kind is left out
  // below, so that the opening doesn't say it twice. A line that ends up empty gives no paragraph.
  const about = joined(kind !== title && kind, names, exported)
  return [
    para(words(titleOf(description)), 'title'),
    ...[about, subtitle === kind ? '' : subtitle].filter(Boolean).map((text) => para(words(text))),
  ]
}
