/*
 * Checks which arrangement casePlaces loads for an interview's map, with and without an open
 * theme.
 */
import { beforeEach, expect, test } from 'vitest'
import { saveMapPositions } from '../../map/mapPositions'
import { casePlaces } from './casePlaces'

beforeEach(() => localStorage.clear())

test('what once was arranged around an open theme comes along to where that theme stands now', () => {
  const places = { tea: { x: 0, y: 0 }, 'es:1': { x: 200, y: 0, parent: 'tea' } }
  saveMapPositions('kw-case-map-v6:study:anna:tea', 40, places)
  saveMapPositions('kw-case-map-v6:study:anna:pets', 40, { tea: { x: 500, y: 50 } })
  const load = (showsAll: boolean, openTheme: string) => {
    const { storageKey, positionStore } = casePlaces('study', 'anna', showsAll, openTheme)
    return positionStore.load(40, storageKey)
  }
  // The theme moved by 500 and 50, so its statement goes from 200, 0 to 700, 50.
  expect(load(false, 'tea')).toMatchObject({ tea: { x: 500, y: 50 }, 'es:1': { x: 700, y: 50 } })
  expect(load(false, '')).toEqual({ tea: { x: 500, y: 50 } })
  // The level with all statements has its own key, under which nothing was saved.
  expect(load(true, 'tea')).toEqual({})
})
