/*
 * Checks the order in which turns are offered and the step to the next one, which wraps round,
 * starts at the first for an unknown id, and finds nothing in a list of one.
 */
import { expect, test } from 'vitest'
import { momentTurns, nextMoment } from './momentTurns'

/** Each turn's id is the number of seconds it lasts. */
const turns = [2, 6, 3, 5].map((seconds) => ({ id: `${seconds}`, start: 10, end: 10 + seconds }))

test('turns that last are offered first, then the longest of the short ones', () => {
  const untimed = { id: 'untimed', start: 0, end: 0 }
  const order = momentTurns([untimed, ...turns])
  expect(order.map(({ id }) => id)).toEqual(['6', '5', '3', '2'])
  expect(nextMoment(order, '2')?.id).toBe('6')
  expect(nextMoment(order, 'gone')?.id).toBe('6')
  expect(nextMoment(order.slice(1, 2), '5')).toBeUndefined()
})
