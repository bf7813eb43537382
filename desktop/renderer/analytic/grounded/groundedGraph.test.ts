import { expect, test } from 'vitest'
import { makeAnalyticCategory } from '../../../testing/makeAnalyticState'
import { makeCode } from '../../../testing/makeCode'
import { directionsOf, groundedGraph } from './groundedGraph'

const leaving = { ...makeAnalyticCategory('leaving'), codeIds: ['quiet', 'gone'], memo: 'Why?' }
const staying = { ...makeAnalyticCategory('staying'), codeIds: ['quiet'], memo: '  ' }
const codes = [makeCode({ id: 'quiet', name: 'A quiet last day' }), makeCode({ id: 'free' })]
const relate = (fromId: string, toId: string, label: string, memo = '') => ({
  ...{ id: label, fromId, toId, label, memo },
})

test('every code is on the map, and linked where it is held and still there', () => {
  const { nodes, links } = groundedGraph({ categories: [leaving, staying], directions: [], codes })
  expect(nodes.map(({ id, badge }) => [id, badge])).toEqual([
    ['leaving', '2 codes · memo'],
    ['staying', '1 code'],
    ['code:quiet', undefined],
    ['code:free', undefined],
  ])
  expect(links.map(({ source, target }) => `${source}>${target}`)).toEqual([
    'leaving>code:quiet',
    'staying>code:quiet',
  ])
})

test('what runs one way between two categories in use is one link', () => {
  const relations = [
    relate('leaving', 'staying', 'makes room for'),
    relate('staying', 'leaving', 'delays', 'Seen twice.'),
    relate('leaving', 'staying', 'ends'),
    relate('leaving', 'archived', 'replaced'),
  ]
  const categories = [leaving, staying]
  const directions = directionsOf(relations, categories)
  const { links } = groundedGraph({ categories, directions, codes: [] })
  expect(links.map(({ source, label, kind }) => [source, label, kind])).toEqual([
    ['leaving', 'makes room for · ends', 'relation'],
    ['staying', 'delays', 'relation-memo'],
  ])
})
