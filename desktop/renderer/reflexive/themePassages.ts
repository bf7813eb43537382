import type { Annotation } from '../../shared/coding/annotations'
import type { ReflexiveTheme } from '../../shared/reflexive/reflexiveState'
import { extractsWith } from '../coding/extractsWith'
import { recordIn } from '../study/recordIn'

/** By which a theme is linked to passages. While one writes in a theme, these lists stay the same. */
type Links = Pick<ReflexiveTheme, 'codeIds' | 'evidenceIds' | 'linkedEvidenceIds'>

/** What was found in the latest list of extracts, by the codes of each theme. */
let kept:
  | undefined
  | {
      of: readonly Annotation[]
      places: ReadonlyMap<Annotation, number>
      found: WeakMap<readonly string[], Links & { passages: readonly Annotation[] }>
    }

/** All that a theme rests on, in the order of the study: what it quotes, what is linked to it, and what has its codes. */
export function themePassages(
  { codeIds, evidenceIds, linkedEvidenceIds }: Links,
  annotations: readonly Annotation[],
): readonly Annotation[] {
  if (kept?.of !== annotations) {
    const places = new Map(annotations.map((extract, place) => [extract, place]))
    kept = { of: annotations, places, found: new WeakMap() }
  }
  const { places, found } = kept
  const known = found.get(codeIds)
  if (known?.evidenceIds === evidenceIds && known.linkedEvidenceIds === linkedEvidenceIds) {
    return known.passages
  }
  const passages = new Set(codeIds.flatMap((id) => extractsWith(annotations, id)))
  for (const id of [...evidenceIds, ...(linkedEvidenceIds ?? [])]) {
    const extract = recordIn(annotations, id)
    if (extract) passages.add(extract)
  }
  const placeOf = (extract: Annotation) => places.get(extract) ?? 0
  const ordered = [...passages].sort((one, other) => placeOf(one) - placeOf(other))
  found.set(codeIds, { codeIds, evidenceIds, linkedEvidenceIds, passages: ordered })
  return ordered
}

/** The interviews in which a theme is heard, in the order in which they come up. */
export const themeVoices = (theme: Links, annotations: readonly Annotation[]): string[] => [
  ...new Set(themePassages(theme, annotations).map(({ transcript_id }) => transcript_id)),
]
