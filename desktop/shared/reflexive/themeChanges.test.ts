/*
 * Checks the changes that touch more than one theme: combining, removing, nesting and relating.
 * Each takes a whole state and returns the next one, so the tests compare themes by their place in
 * the list, which combining keeps.
 */
import { expect, test } from 'vitest'
import { makeReflexiveState, makeReflexiveTheme } from '../../testing/makeReflexiveState'
import type { ReflexiveTheme } from './reflexiveState'
import { canBePartOf, combineThemes, relateThemes, removeTheme } from './themeChanges'

const stateOf = (...themes: Partial<ReflexiveTheme>[]) =>
  makeReflexiveState({ themes: themes.map(makeReflexiveTheme) })

test('a theme takes over what another rests on, and keeps its own notes', () => {
  const before = stateOf(
    {
      id: 'Rest',
      codeIds: ['tea', 'sea', 'gone'],
      evidenceIds: ['a', 'gone'],
      evidenceNotes: { a: 'x', b: 'y' },
    },
    { id: 'Home', codeIds: ['sea', 'key'], linkedEvidenceIds: ['c'], evidenceNotes: { a: 'own' } },
    { id: 'Old', archived: true },
  )
  const combine = (fromId: string, intoId: string) =>
    combineThemes(before, fromId, intoId, (id) => id !== 'gone')
  // The codes of Home come first and "sea" is not doubled. Where both have a note on "a", that of
  // Home wins. Rest keeps even "gone", since only what is handed over is filtered.
  const [rest, home] = combine('Rest', 'Home').themes
  expect(rest).toEqual({ ...before.themes[0], archived: true })
  expect(home).toMatchObject({
    codeIds: ['sea', 'key', 'tea'],
    evidenceIds: ['a'],
    linkedEvidenceIds: ['c'],
    evidenceNotes: { a: 'own', b: 'y' },
  })
  // An archived target, or a theme combined with itself, gives back the very same state object.
  expect(combine('Rest', 'Old')).toBe(before)
  expect(combine('Rest', 'Rest')).toBe(before)
})

test('nothing leads to a theme that is gone, and no theme is part of itself', () => {
  const relations = [{ targetId: 'Home', label: 'explains' }]
  const before = stateOf({ id: 'Home' }, { id: 'Rest', parentId: 'Home' }, { id: 'Sea', relations })
  // The walk up from Rest reaches Home, the child itself, so this would close a circle.
  expect(canBePartOf(before.themes, 'Home', 'Rest')).toBe(false)
  expect(canBePartOf(before.themes, 'Rest', 'Sea')).toBe(true)
  const [rest, sea] = removeTheme(before, 'Home').themes
  expect([rest?.parentId, sea?.relations]).toEqual(['', []])
})

test('a theme relates to another in one way at a time', () => {
  const before = stateOf({ id: 'Home' }, { id: 'Sea' })
  // The second call replaces "explains", and its blank label falls back to "Related".
  const named = relateThemes(relateThemes(before, 'Home', 'Sea', 'explains'), 'Home', 'Sea', ' ')
  expect(named.themes[0]?.relations).toEqual([{ targetId: 'Sea', label: 'Related' }])
})
