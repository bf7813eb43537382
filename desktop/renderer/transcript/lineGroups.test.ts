import { expect, test } from 'vitest'
import { groupLines } from './lineGroups'

const order = Array.from({ length: 60 }, (_, index) => `turn-${index}`)
const groups = groupLines(order)

test('lines stay in their group when others come and go', () => {
  expect(groups.map(({ lines }) => lines.length)).toEqual([25, 25, 10])
  expect(groupLines([...order], groups)).toBe(groups)

  const split = groupLines(order.toSpliced(25, 0, 'new'), groups)
  expect(split.map(({ lines }) => lines.length)).toEqual([26, 25, 10])
  expect(split.map((group, index) => group === groups[index])).toEqual([false, true, true])

  const merged = groupLines(order.toSpliced(25, 1), groups)
  expect(merged.map(({ key }) => key)).toEqual(groups.map(({ key }) => key))
  expect(merged[1]?.lines).toEqual(order.slice(26, 50))
})
