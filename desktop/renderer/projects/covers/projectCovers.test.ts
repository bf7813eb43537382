/*
 * Checks which cover a study wears, from the stored value up to the spread over a whole list. Ids
 * are searched for by the cover they would get alone, so that the tests can force several studies
 * to compete for one cloth or print. The expected places follow from the rule of five steps on and
 * from the order in which the studies were made.
 */
import { expect, test } from 'vitest'
import { PROJECT_COVER_CLOTHS, PROJECT_COVER_PRINTS } from '../../../shared/projects/projectCovers'
import { resolvedCoverId } from './coverParts'
import { coversWithoutChoice, defaultCoverFor, projectCovers } from './projectCovers'

/**
 * Near misses matter here: a cloth without a print, one part too many, an unknown cloth, and a
 * name that every object inherits. The last two rows are rooms, which are translated.
 */
const resolved: [stored: unknown, worn: string][] = [
  [null, 'indigo/plain'],
  ['', 'indigo/plain'],
  ['sea', 'indigo/plain'],
  ['sea/dots/dots', 'indigo/plain'],
  ['velvet/dots', 'indigo/plain'],
  ['toString', 'indigo/plain'],
  ['sea/dots', 'sea/dots'],
  ['cover-living', 'sage/gingham'],
  ['cover-family', 'madder/waves'],
]
for (const [stored, worn] of resolved) {
  test(`a stored cover ${JSON.stringify(stored)} is worn as ${worn}`, () =>
    expect(resolvedCoverId(stored)).toBe(worn))
}

/**
 * The day is padded to two digits because creation times are compared as text, where 10 would come
 * before 2.
 */
const study = (id: string, day: number, cover_id: string | null = null) => ({
  id,
  cover_id,
  created_at: `2026-01-${String(day).padStart(2, '0')}T08:00:00.000Z`,
})

/** Ids that would all wear the same cloth, or the same print, if each were the only study. */
function alike(count: number, part: 0 | 1): string[] {
  // The id abc sets the wish, sea or sprig, and the first ids that share it are returned in a
  // fixed order.
  const wished = defaultCoverFor('abc').split('/')[part]
  const ids = Array.from({ length: 2000 }, (_, index) => `study-${index}`)
  return ids.filter((id) => defaultCoverFor(id).split('/')[part] === wished).slice(0, count)
}

test('a study alone wears the cover of its id', () => {
  expect(defaultCoverFor('abc')).toBe('sea/sprig')
  expect(projectCovers([study('abc', 1)]).get('abc')).toBe('sea/sprig')
})

test('fourteen studies that wish for one cloth get fourteen, five places on each time', () => {
  const ids = alike(15, 0)
  // The order of the list doesn't matter, that of their making does.
  const covers = projectCovers(ids.map((id, index) => study(id, index + 1)).reverse())
  const cloths = ids.map((id) => covers.get(id)?.split('/')[0])
  // The wish is place 5, then come 10, 1, 6 and so on. Since 5 and 14 share no factor, fourteen
  // steps visit every place; the fifteenth study finds all worn and gets 5 again.
  const places = Array.from({ length: 15 }, (_, index) => (5 + 5 * index) % 14)
  expect(cloths).toEqual(places.map((place) => PROJECT_COVER_CLOTHS[place]))
})

test('neighbours never share a print', () => {
  const [first = '', second = ''] = alike(2, 1)
  const covers = projectCovers([study(first, 1), study(second, 2)])
  // The second study also wishes for sprig, but the one before it wears that, so it moves on by
  // one print.
  const next = PROJECT_COVER_PRINTS[PROJECT_COVER_PRINTS.indexOf('sprig') + 1]
  expect([first, second].map((id) => covers.get(id)?.split('/')[1])).toEqual(['sprig', next])
})

test('a chosen cover changes nobody else’s, and an unknown one counts as none', () => {
  const ids = alike(4, 0)
  const without = projectCovers(ids.map((id, index) => study(id, index)))
  // Only the first two studies get a stored cover, a room and an unknown cloth; the index runs
  // past the list for the others, which fall back to null.
  const chosen = ids.map((id, index) => study(id, index, ['cover-study', 'velvet/dots'][index]))
  const covers = projectCovers(chosen)
  const [first = ''] = ids
  expect(covers.get(first)).toBe('indigo/plain')
  expect(coversWithoutChoice(chosen)).toEqual(without)
  expect(covers).toEqual(new Map(without).set(first, 'indigo/plain'))
})
