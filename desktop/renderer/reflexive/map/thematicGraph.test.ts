/*
 * Pins down what thematicGraph makes of a few themes, one parent, one relation and one code of
 * which name something that does not exist. The tests share the fixtures and differ in which cards
 * they open; the last one also passes fewer codes.
 */
import { expect, test } from 'vitest'
import { makeCode } from '../../../testing/makeCode'
import { makeReflexiveTheme } from '../../../testing/makeReflexiveState'
import { LOOSE, thematicGraph } from './thematicGraph'

const codes = ['a', 'b', 'c', 'loose'].map((id) => makeCode({ id, name: id }))
/**
 * Only the relation to work may come out: gone does not exist, and home would point at itself.
 */
const relations = ['gone', 'work', 'home'].map((targetId) => ({ targetId, label: 'explains' }))
const themes = [
  makeReflexiveTheme({ id: 'home', codeIds: ['a', 'gone', 'b'], relations }),
  makeReflexiveTheme({ id: 'work', codeIds: ['b', 'c'], parentId: 'home' }),
  makeReflexiveTheme({ id: 'rest', parentId: 'gone' }),
]

const linksIn = (open: string[]) =>
  thematicGraph({ themes, codes, open: new Set(open) }).links.map(
    ({ source, target, kind }) => `${source} ${kind} ${target}`,
  )

test('closed cards show how themes belong together, and nothing that is gone', () => {
  const { nodes } = thematicGraph({ themes, codes, open: new Set() })
  expect(nodes.map(({ id }) => id)).toEqual(['home', 'work', 'rest', LOOSE])
  // Work has its parent on the map and gets the narrower card; rest names a parent that is
  // missing, so it is sized like home.
  expect(nodes.map(({ width }) => width)).toEqual([272, 232, 272, 214])
  expect(linksIn([])).toEqual(['home relation work', 'home parent work'])
})

test('a code of two open themes hangs from the first, and is joined to both', () => {
  const { nodes } = thematicGraph({ themes, codes, open: new Set(['home', 'work', LOOSE]) })
  const parents = nodes.flatMap(({ id, parent }) => (parent ? [`${id} in ${parent}`] : []))
  expect(parents).toEqual([
    'code:a in home',
    'code:b in home',
    'code:c in work',
    'code:loose in loose',
  ])
  // With home alone open, b still gets a link from work, and the card it hangs from comes last
  // among its links.
  expect(linksIn(['home'])).toEqual([
    'home code code:a',
    'work code code:b',
    'home code code:b',
    'home relation work',
    'home parent work',
  ])
})

test('without loose codes there is no card for them', () => {
  const { nodes } = thematicGraph({ themes, codes: codes.slice(0, 3), open: new Set([LOOSE]) })
  expect(nodes).toHaveLength(3)
})
