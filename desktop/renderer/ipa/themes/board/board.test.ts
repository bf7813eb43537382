import { expect, test } from 'vitest'
import { type BoardDrag, printBoardDrag, readBoardDrag } from './boardDrag'
import { inOrder, reordered } from './petOrder'

const pets = ['a', 'b', 'c', 'd'].map((id) => ({ id }))

test('a theme lands after a lower row and before a higher one, and new themes follow', () => {
  expect(reordered(['a', 'b', 'c'], 'a', 'c')).toEqual(['b', 'c', 'a'])
  expect(reordered(['a', 'b', 'c'], 'c', 'a')).toEqual(['c', 'a', 'b'])
  expect(inOrder(pets, ['d', 'gone', 'b']).map(({ id }) => id)).toEqual(['d', 'b', 'a', 'c'])
})

test('only what is still on the board is dropped there', () => {
  const here = { project: 'tides', case: 'Ann' }
  const statements = [{ key: '1' }, { key: '2' }]
  const read = (drag: BoardDrag, place = here) =>
    readBoardDrag(printBoardDrag(place, drag), here, statements, pets)
  const whole = { keys: ['2', '1'], expected: { 1: '', 2: 'Tea' } }
  expect(read(whole)).toEqual(whole)
  expect(read({ theme: 'a' })).toEqual({ theme: 'a' })
  const refused = [
    read(whole, { ...here, case: 'Bo' }),
    read({ theme: 'gone' }),
    read({ ...whole, keys: ['1', 'gone'] }),
    read({ ...whole, keys: [] }),
    read({ ...whole, expected: { 1: '' } }),
    readBoardDrag('?', here, statements, pets),
  ]
  expect(refused).toEqual(refused.map(() => undefined))
})
