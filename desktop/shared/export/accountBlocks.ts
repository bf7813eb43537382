import type { FindingsSection } from '../analytic/analyticState'
import { clamp } from '../plain/clamp'
import type { ReflexiveTheme } from '../reflexive/reflexiveState'

/** One piece of a written account as it is read: a paragraph, or the extract quoted between two. */
type AccountBlock =
  { text: string; quotationId?: undefined } | { text?: undefined; quotationId: string }

type Placed = Pick<FindingsSection, 'evidenceIds' | 'quotationPositions'>

export const reflexiveAccountBlocks = (
  theme: Placed & Pick<ReflexiveTheme, 'writing'>,
): AccountBlock[] => readingOrder(theme.writing, theme)

export const groundedFindingBlocks = (
  section: Placed & Pick<FindingsSection, 'text'>,
): AccountBlock[] => readingOrder(section.text, section)

/** The paragraphs of a written account: blank lines stand between them. */
export const paragraphsOf = (writing: string): string[] =>
  writing.split(/\n\s*\n/).filter((paragraph) => paragraph.trim())

/** A quotation's position counts the paragraphs before it; without one it comes at the end. */
function readingOrder(writing: string, { evidenceIds, quotationPositions }: Placed) {
  const paragraphs = paragraphsOf(writing)
  const positionOf = (id: string) => {
    const position = quotationPositions?.[id]
    if (typeof position !== 'number') return paragraphs.length
    return clamp(position, 0, paragraphs.length)
  }
  const quotationsAt = (position: number): AccountBlock[] =>
    evidenceIds.filter((id) => positionOf(id) === position).map((quotationId) => ({ quotationId }))
  return [
    ...quotationsAt(0),
    ...paragraphs.flatMap((text, index): AccountBlock[] => [{ text }, ...quotationsAt(index + 1)]),
  ]
}
