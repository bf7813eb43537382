import { statementDot } from '../../../shared/coding/statementDot'
import type { PageStatement } from '../../../shared/ipa/pageStatements'
import type { PageLook } from './PageLook'

type Look = Pick<PageLook, 'preferences' | 'hues'>

/** What a statement's words are tinted with, and its dot. Both are empty for one that the colours of themes say nothing of. */
export function statementColours(
  { annotation, colour }: PageStatement,
  { preferences, hues }: Look,
): { base: string; dot: string } {
  if (preferences.colours !== 'theme') return { base: colour, dot: statementDot(colour) }
  const hue = hues.get(annotation?.pet ?? '') ?? ''
  return { base: hue, dot: hue }
}

/** Of the personal theme that a statement belongs to; none when it has no theme. */
export function themeOf({ annotation, colour }: PageStatement, { hues }: Look) {
  const name = annotation?.pet
  return name ? { name, hue: hues.get(name) ?? statementDot(colour) } : undefined
}
