import type { Annotation } from '../../shared/coding/annotations'
import type { Code } from '../../shared/coding/codes'
import { countOf } from '../../shared/plain/countOf'
import { extractsOfTheme, extractsWith } from './extractsWith'

interface ThemeMaterial {
  codes: readonly { code: Code; passages: readonly Annotation[] }[]
  /** Linked to the theme itself, and to none of its codes. */
  passages: readonly Annotation[]
  /** How much that is. */
  counts: string
}

/** What a theme of the simple list gathers: its codes with all that was coded with them, and passages of its own. */
export function themeMaterial(
  theme: string,
  codebook: readonly Code[] = [],
  annotations?: readonly Annotation[],
): ThemeMaterial {
  const codes = codebook
    .filter(({ linked_theme }) => linked_theme === theme)
    .map((code) => ({ code, passages: extractsWith(annotations, code.id) }))
  const coded = new Set(codes.flatMap(({ passages }) => passages))
  const passages = extractsOfTheme(annotations, theme).filter((passage) => !coded.has(passage))
  const counts = [countOf(codes.length, 'code'), countOf(coded.size + passages.length, 'passage')]
  return { codes, passages, counts: counts.join(' · ') }
}
