import type { Code } from '../../../shared/coding/codes'
import { finder } from '../../../shared/plain/finder'
import type { CodeView } from '../themes/ThemeDesk'

interface Listing {
  archivedIds: readonly string[]
  /** By code id, for codes that are in a theme. */
  holders: Readonly<Record<string, unknown>>
  view: CodeView
  search: string
  isBuilding: boolean
}

/** The codes to list, in the order of the codebook; while themes are built, those that are in none come first. */
export function listCodes(codes: readonly Code[], listing: Listing): (Code | string)[] {
  const { holders, view, search, isBuilding } = listing
  const archived = new Set(listing.archivedIds)
  const isFound = finder(search)
  const listed = codes.filter(
    (code) =>
      archived.has(code.id) === (view === 'archived') &&
      (view !== 'unassigned' || !holders[code.id]) &&
      isFound(code.name, code.memo, code.short_definition),
  )
  if (!isBuilding || view !== 'all' || search.trim()) return listed
  const group = (heading: string, members: Code[]) =>
    members.length > 0 ? [heading, ...members] : []
  return [
    ...group(
      'Not yet in a theme',
      listed.filter(({ id }) => !holders[id]),
    ),
    ...group(
      'In themes',
      listed.filter(({ id }) => holders[id]),
    ),
  ]
}
