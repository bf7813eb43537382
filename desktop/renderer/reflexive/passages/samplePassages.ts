/*
 * Draws a short, varied sample of a theme's passages. They are grouped by interview, and quoted
 * ones move to the front of their group, as do the groups that begin with one. Then each round
 * deals one passage from every group that still has any, until the limit cuts the row.
 */
import type { Annotation } from '../../../shared/coding/annotations'
import { addTo } from '../../../shared/plain/addTo'
import type { ReflexiveTheme } from '../../../shared/reflexive/reflexiveState'
import { themePassages } from '../themePassages'

type Linked = Pick<ReflexiveTheme, 'codeIds' | 'evidenceIds' | 'linkedEvidenceIds'>

/** A few passages of a theme, from as many interviews as there are, those quoted in the findings first. */
export function samplePassages(
  theme: Linked,
  annotations: readonly Annotation[],
  limit = 3,
): Annotation[] {
  const isQuoted = ({ id }: Annotation) => theme.evidenceIds.includes(id)
  const quotedFirst = (one: Annotation, other: Annotation) =>
    Number(isQuoted(other)) - Number(isQuoted(one))
  const interviews = new Map<string, Annotation[]>()
  for (const passage of themePassages(theme, annotations)) {
    if (passage.quote.trim()) addTo(interviews, passage.transcript_id, passage)
  }
  const queues = [...interviews.values()]
    .map((passages) => passages.sort(quotedFirst))
    .sort(([one], [other]) => (one && other ? quotedFirst(one, other) : 0))
  // Without queues, the 0 keeps the maximum from being -Infinity.
  const longest = Math.max(0, ...queues.map(({ length }) => length))
  // A round below `longest` yields at least one passage, so `limit` rounds are enough.
  const dealt = Array.from({ length: Math.min(limit, longest) }, (_, round) =>
    queues.flatMap((passages) => passages[round] ?? []),
  )
  return dealt.flat().slice(0, limit)
}
