import type { Annotation } from '../../../shared/coding/annotations'
import type { Code } from '../../../shared/coding/codes'
import type { ReflexiveTheme } from '../../../shared/reflexive/reflexiveState'

/** What a passage has to do with a theme, in single values: it is drawn again only when one of them changes. */
export interface PassageLink {
  themeId: string
  isQuoted: boolean
  isLinked: boolean
  /** What the researcher noted on it there. */
  note: string
  /** Why it is shown. */
  reason: string
}

export function passageLink(
  { id, code_ids }: Annotation,
  theme: ReflexiveTheme,
  codes: readonly Code[],
): PassageLink {
  const isQuoted = theme.evidenceIds.includes(id)
  const isLinked = theme.linkedEvidenceIds?.includes(id) ?? false
  const shared = code_ids.filter((codeId) => theme.codeIds.includes(codeId))
  const via = shared.length > 0 ? codes.filter((code) => shared.includes(code.id)) : []
  const direct = isLinked ? 'Linked directly' : isQuoted ? 'Quoted' : 'Outside this theme’s links'
  return {
    ...{ themeId: theme.id, isQuoted, isLinked, note: theme.evidenceNotes?.[id] ?? '' },
    reason: via.length > 0 ? `Via ${via.map(({ name }) => name).join(', ')}` : direct,
  }
}
