/*
 * Checks that the name of a curved link moves along its curve when a card covers the middle.
 */
import { expect, test } from 'vitest'
import type { MapPaperNode } from '../../map/MapGraph'
import { placeOfName } from './linkPaths'

const node = (id: string, x: number, y = 0): MapPaperNode => ({
  ...{ id, kind: 'theme', x, y, w: 100, h: 60 },
})
const [first, second] = [node('first', 0), node('second', 800)]
const link = { source: 'first', target: 'second', kind: 'relation', bend: 0.1 }

test('the name of a relation stands in the middle, or beside a card that is there', () => {
  const placed = (...others: MapPaperNode[]) =>
    placeOfName(link, first, second, { w: 90, h: 16 }, [first, second, ...others])
  expect(placed()).toMatchObject({ x: 400, covered: 0 })
  // The curve's middle is at (400, 40), right under this card. Clearing it sideways takes half of
  // both widths, 45 + 50 = 95.
  const code = node('code', 400, 40)
  const { x, covered } = placed(code)
  expect(covered).toBe(0)
  expect(Math.abs(x - code.x)).toBeGreaterThan(95)
})
