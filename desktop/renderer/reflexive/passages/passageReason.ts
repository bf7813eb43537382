/*
 * Puts into words why a passage is shown with a theme: shared codes come first, then a direct
 * link, then a quotation.
 */
import type { Annotation } from '../../../shared/coding/annotations'
import type { Code } from '../../../shared/coding/codes'
import type { ReflexiveTheme } from '../../../shared/reflexive/reflexiveState'

/** What a passage has to do with a theme. */
export function passageReason(
  { id, code_ids }: Annotation,
  { codeIds, evidenceIds, linkedEvidenceIds }: ReflexiveTheme,
  codes: readonly Code[],
): string {
  const via = code_ids.filter((codeId) => codeIds.includes(codeId))
  // Names follow the order of `codes`, not of the passage. Shared ids without a record there fall
  // through to the next reasons.
  const names = via.length > 0 ? codes.filter((code) => via.includes(code.id)) : []
  if (names.length > 0) return `Via ${names.map(({ name }) => name).join(', ')}`
  if (linkedEvidenceIds?.includes(id)) return 'Linked directly'
  return evidenceIds.includes(id) ? 'Quoted' : 'Outside this theme’s links'
}
