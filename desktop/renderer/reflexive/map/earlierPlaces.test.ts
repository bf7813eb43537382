/*
 * Checks that themes regain their dragged places, counted from the middle of them all, and that
 * themes never dragged keep their row or step aside.
 */
import { expect, test } from 'vitest'
import { makeReflexiveTheme } from '../../../testing/makeReflexiveState'
import { earlierPlaces } from './earlierPlaces'

const themes = ['A', 'B', 'C'].map((id) => makeReflexiveTheme({ id, name: id }))

test('places of an earlier map hold for the themes that are left', () => {
  expect(earlierPlaces(themes, [], { 'rta:gone': { x: 1, y: 1 }, A: { x: 1, y: 1 } })).toBe(
    undefined,
  )
  // A was dragged below the row in which the others stand.
  const places = earlierPlaces(themes, [], { 'rta:A': { x: 36, y: 336 } })
  // Each heading is 200 by 64, so the centres are (136, 368), (420, 68) and (704, 68), and their
  // mean is (420, 168).
  expect(places).toEqual({ A: { x: -284, y: 200 }, B: { x: 0, y: -100 }, C: { x: 284, y: -100 } })
})

test('a theme that was never dragged makes room for one that was', () => {
  const places = earlierPlaces(themes, [], { 'rta:A': { x: 320, y: 36 } })
  expect((places?.B?.x ?? 0) - (places?.A?.x ?? 0)).toBeGreaterThanOrEqual(240)
})
