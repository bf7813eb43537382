/*
 * Checks that reordering moves only included themes that are not archived, among the places they
 * already hold.
 */
import { expect, test } from 'vitest'
import { makeReflexiveTheme } from '../../testing/makeReflexiveState'
import { reorderFindings } from './themes'

test('another order of the findings leaves all other themes where they are', () => {
  const themes = [
    makeReflexiveTheme({ id: 'Home', status: 'included' }),
    makeReflexiveTheme({ id: 'Work' }),
    makeReflexiveTheme({ id: 'Rest', status: 'included' }),
    makeReflexiveTheme({ id: 'Old', status: 'included', archived: true }),
    makeReflexiveTheme({ id: 'Care', status: 'included' }),
  ]
  const order = ['Care', 'Home', 'gone', 'Rest']
  const idsIn = (order: string[]) => reorderFindings(themes, order).map(({ id }) => id)
  // Places 0, 2 and 4 are refilled with Care, Home and Rest. In the second order "Old" is ignored
  // as archived, and the unlisted Rest goes last.
  expect(idsIn(order)).toEqual(['Care', 'Work', 'Home', 'Old', 'Rest'])
  // One came in, and another went out, while the order was being set.
  expect(idsIn(['Care', 'Old', 'Home'])).toEqual(['Care', 'Work', 'Home', 'Old', 'Rest'])
})
