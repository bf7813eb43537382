/*
 * Checks a findings section of unknown shape: its fixed fields, then its quotation positions, then
 * whether the ids it names are known. The keys of `sources` decide which link fields are looked
 * at, so the same steps serve both kinds of analysis and `isNarrative` only picks the message.
 */
import {
  assert,
  fits,
  isByFreeName,
  isCount,
  isFreeNames,
  isText,
  optional,
} from '../studio/recordChecks'

const hasText = fits({
  title: isText,
  text: isText,
  limitations: isText,
  evidenceIds: isFreeNames,
})
const isPositions = (value: unknown): value is Record<string, number> =>
  isByFreeName(value) && Object.values(value).every(isCount)
const hasPositions = fits({ quotationPositions: optional(isPositions) })

/** `sources` holds what the section may draw on, by the field that names it. */
export function checkFindingsSection(
  section: unknown,
  sources: Record<string, ReadonlyMap<string, unknown>>,
  isNarrative: boolean,
): void {
  const invalid = 'A findings section contains invalid fields.'
  assert(hasText(section), invalid)
  assert(hasPositions(section), 'A quotation position is invalid.')
  const fields: Record<string, unknown> = section
  // The shape of each list is settled before ids are looked up, so a malformed list is refused as
  // invalid and not as a lost link.
  const links = Object.entries(sources).map(([field, known]) => {
    const ids = fields[field]
    assert(isFreeNames(ids), invalid)
    return { ids, known }
  })
  assert(
    links.every(({ ids, known }) => ids.every((id) => known.has(id))),
    isNarrative
      ? 'Keep the accounts, episodes and comparisons a findings section draws on. Archive them instead of removing them.'
      : 'Keep the categories, relationships and comparisons a findings section draws on. Archive them instead of removing them.',
  )
}
