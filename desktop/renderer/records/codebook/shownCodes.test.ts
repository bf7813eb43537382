/*
 * Checks which codes the filters leave, with a table of cases that give the expected ids as one
 * string. Each case passes through `offeredFilters` before `shownCodes`, as it does on the screen.
 */
import { expect, test } from 'vitest'
import { makeAnnotation } from '../../../testing/makeAnnotation'
import { makeCode } from '../../../testing/makeCode'
import {
  type CodeFilters,
  linkedThemes,
  NO_FILTERS,
  offeredFilters,
  shownCodes,
} from './shownCodes'

/**
 * Both “Boats” and “Women’s coats” contain “oats”, and the definition of the first code is nothing
 * but blanks.
 */
const codes = [
  makeCode({ id: 'a', name: 'Arrival', short_definition: '  ', linked_theme: 'tide' }),
  makeCode({ id: 'b', name: 'Boats', short_definition: 'On water', linked_theme: 'Wind' }),
  makeCode({ id: 'c', name: 'Women’s coats', short_definition: 'On people', linked_theme: 'tide' }),
]
/**
 * Leaves c as the only code without a passage.
 */
const annotations = [makeAnnotation({ code_ids: ['a', 'b'] })]

const cases: [rule: string, filters: Partial<CodeFilters>, shown: string][] = [
  ['finds names in any case', { search: 'OATS' }, 'bc'],
  ['finds names that came from an interview with other signs', { search: "women's" }, 'c'],
  ['takes blanks for no definition', { list: 'nodef' }, 'a'],
  ['lists codes that nothing carries', { list: 'noextracts' }, 'c'],
  ['lets every filter count', { search: 'a', theme: 'tide' }, 'ac'],
  ['hides nothing for a theme that is gone', { theme: 'Sea' }, 'abc'],
]
for (const [rule, filters, shown] of cases) {
  test(rule, () => {
    // A case names only the filters it is about. No code links to “Sea”, so this step empties that
    // theme; without it the last case would show nothing.
    const offered = offeredFilters({ ...NO_FILTERS, ...filters }, linkedThemes(codes))
    const ids = shownCodes(codes, annotations, offered).map(({ id }) => id)
    expect(ids.join('')).toBe(shown)
  })
}
