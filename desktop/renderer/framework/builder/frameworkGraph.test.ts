/*
 * Checks the layout of frameworkGraph by exact numbers: where nodes stand, which links join them
 * and what their badges say. Positions are compared in whole pixels, so fractions from halving
 * rows and from the fan do not matter.
 */
import { expect, test } from 'vitest'
import { makeFrameworkCategory } from '../../../testing/makeFrameworkState'
import { frameworkGraph } from './frameworkGraph'

const codes = ['a', 'b', 'c', 'd', 'e'].map((id) => ({ id, name: id }))
const category = (id: string, codeIds: string[], parentId?: string) =>
  makeFrameworkCategory({ id, name: id, codeIds, parentId })

/** Where nodes begin, by id, in whole pixels. */
const places = (...graph: Parameters<typeof frameworkGraph>) =>
  Object.fromEntries(
    frameworkGraph(...graph).nodes.map(({ id, x, y }) => [id, [Math.round(x), Math.round(y)]]),
  )

// Two loose codes lie half a step of 205 to either side of the middle, at -102.5 and 102.5, which
// Math.round turns into -102 and 103.
test('without categories, all codes stand in one row', () => {
  expect(places([], codes.slice(0, 2))).toEqual({ 'code:a': [-102, 460], 'code:b': [103, 460] })
})

test('categories stand by levels, with their codes in a fan below the first that holds them', () => {
  // 'gone' is no known code, so the badge of home counts one. 'left' has a parent that is not in
  // the list: it stands on the top level, yet has the smaller width of a nested category.
  const categories = [
    category('home', ['a', 'gone']),
    category('work', ['b', 'c', 'd', 'a']),
    category('rent', [], 'home'),
    category('left', [], 'archived'),
  ]
  const { links, nodes } = frameworkGraph(categories, codes)
  expect(places(categories, codes)).toMatchObject({
    home: [-340, 0],
    work: [0, 0],
    left: [340, 0],
    rent: [0, 330],
    'code:a': [-340, 225],
    'code:b': [173, 143],
    'code:e': [0, 790],
  })
  expect(links.map(({ source, target }) => `${source} ${target}`)).toEqual([
    'home rent',
    'home code:a',
    'work code:b',
    'work code:c',
    'work code:d',
    'work code:a',
  ])
  expect(nodes.slice(0, 4).map(({ badge, width }) => [badge, width])).toEqual([
    ['1 code', 186],
    ['4 codes', 186],
    ['No codes yet', 166],
    ['No codes yet', 166],
  ])
})
