import type { Annotation } from '../../shared/coding/annotations'
import type { ReflexiveTheme } from '../../shared/reflexive/reflexiveState'
import { extractsWith } from '../coding/extractsWith'
import { recordIn } from '../study/recordIn'

type Linked = Pick<ReflexiveTheme, 'codeIds' | 'evidenceIds' | 'linkedEvidenceIds'>

/** Of the latest list of extracts: while one types in a theme, no other theme is gone through again. */
let kept:
  | {
      of: readonly Annotation[]
      places: Map<Annotation, number>
      byTheme: WeakMap<Linked, Annotation[]>
    }
  | undefined

/** All that a theme rests on, in the order of the study: what it quotes, what is linked to it, and what has its codes. */
export function themePassages(
  theme: Linked,
  annotations: readonly Annotation[],
): readonly Annotation[] {
  if (kept?.of !== annotations) {
    const places = new Map(annotations.map((extract, place) => [extract, place]))
    kept = { of: annotations, places, byTheme: new WeakMap() }
  }
  const { places, byTheme } = kept
  const known = byTheme.get(theme)
  if (known) return known
  const passages = new Set(theme.codeIds.flatMap((id) => extractsWith(annotations, id)))
  for (const id of [...theme.evidenceIds, ...(theme.linkedEvidenceIds ?? [])]) {
    const extract = recordIn(annotations, id)
    if (extract) passages.add(extract)
  }
  const placeOf = (extract: Annotation) => places.get(extract) ?? 0
  const ordered = [...passages].sort((one, other) => placeOf(one) - placeOf(other))
  byTheme.set(theme, ordered)
  return ordered
}

/** The interviews in which a theme is heard, in the order in which they come up. */
export const themeVoices = (theme: Linked, annotations: readonly Annotation[]): string[] => [
  ...new Set(themePassages(theme, annotations).map(({ transcript_id }) => transcript_id)),
]
