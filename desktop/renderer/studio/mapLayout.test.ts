/*
 * Checks how stored map places are rescaled, overlaid with newer ones, rounded and filtered.
 */
import { expect, test } from 'vitest'
import { layPlaces, placesAt } from './mapLayout'

const stored = { spacing: 0, positions: { here: { x: 72, y: 0 }, folded: { x: 0, y: -36 } } }

test('places are scaled to the spacing, and what is not on the map now keeps its own', () => {
  expect(placesAt(stored, 100).here?.x).toBeCloseTo(142)
  // Spacing 100 stretches by about 1.97: 72 becomes 142, and the folded place goes from -36 to
  // -71.
  const laid = layPlaces(stored, { spacing: 100, positions: { here: { x: 10.4, y: 5 } } })
  expect(laid).toEqual({
    spacing: 100,
    positions: { here: { x: 10, y: 5 }, folded: { x: 0, y: -71 } },
  })
})

test('nothing that the store would refuse is laid, and the same places are the same layout', () => {
  const positions = {
    here: { x: 72.3, y: 0 },
    far: { x: 20_000, y: 0 },
    lost: { x: Number.NaN, y: 0 },
  }
  // 72.3 rounds back to 72 and the other two are dropped, so the stored object itself returns.
  expect(layPlaces(stored, { spacing: 0, positions })).toBe(stored)
})
