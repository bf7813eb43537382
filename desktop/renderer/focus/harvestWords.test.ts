/*
 * Holds the wording at its edges: nothing, whole hours, time below zero and fractions of seconds.
 */
import { expect, test } from 'vitest'
import { clockLabel, minutesLabel } from './harvestWords'

test('minutes and clocks read as they are said', () => {
  expect([0, 45, 60, 75].map(minutesLabel)).toEqual(['0 m', '45 m', '1 h', '1 h 15 m'])
  expect([-3, 59.9, 1500, 10_800].map(clockLabel)).toEqual(['0:00', '0:59', '25:00', '180:00'])
})
