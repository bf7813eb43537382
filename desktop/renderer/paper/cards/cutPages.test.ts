/*
 * Checks the way from a map to printed pages: cutRuns turns items and themes into groups of keyed
 * cards, layCells spreads such groups over pages of a grid, and mirrorCells reorders cells for the
 * reverse of a sheet. The small builders supply just the data that these functions read. Results
 * are mostly compared by key, because a key also tells under which theme a card was printed.
 */
import { expect, test } from 'vitest'
import type { MapCard, MapPaperSource, MapTheme } from '../../../shared/paper/paper'
import { layCells, mirrorCells } from './cutPages'
import { cutRuns } from './cutRuns'

const card = (id: string): MapCard => ({ id, node: id, text: id, source: 'Ada · L2' })
const theme = (id: string, items: string[], parentId?: string): MapTheme => ({
  ...{ id, node: id, name: id, items, parentId },
  kind: parentId ? 'subtheme' : 'theme',
})
const map = (items: MapCard[], themes: MapTheme[]): MapPaperSource => ({
  ...{ map: 'reflexive', label: 'Map', study: '', title: '', names: 'Original names' },
  ...{ anonymised: false, items, themes, labels: {} },
  itemWord: ['code', 'codes'],
  themeWord: ['theme', 'themes'],
})
const all = { loose: true, themes: true, withSource: true, blanks: 2, backs: true }

test('loose cards come first, then each theme before its subthemes, and blank ones last', () => {
  // A subtheme stands before its parent here, so keeping the order of the list would fail. No item
  // has the id 'gone', so it yields no card. The last two are each other's parents and can't be
  // reached from a top theme, so they follow at the end.
  const themes = [
    theme('under', ['b'], 'top'),
    theme('top', ['a', 'gone']),
    theme('empty', []),
    theme('hen', [], 'egg'),
    theme('egg', ['a'], 'hen'),
  ]
  const runs = cutRuns(map([card('a'), card('b'), card('c')], themes), all)
  const keys = runs.map(({ kind, groups }) => [
    kind,
    ...groups.map((group) => group.map(({ key }) => key)),
  ])
  // An item in two themes is printed twice, as top:a and egg:a, with keys that still differ.
  expect(keys).toEqual([
    ['loose', ['loose:c']],
    [
      ...['themes', ['lead:top', 'top:a'], ['lead:under', 'under:b'], ['lead:empty']],
      ...[['lead:hen'], ['lead:egg', 'egg:a'], ['blank:0', 'blank:1']],
    ],
  ])
})

test('where a card came from is on its back, or at its foot where nothing is printed behind it', () => {
  const back = { words: [{ text: 'Yes', source: 'Ada · L2' }], count: 5 }
  const code = { ...card('a'), back }
  const [cut] = cutRuns(map([code], []), all)[0]?.groups[0] ?? []
  // Five were counted and one is quoted, which leaves 5 - 1 = 4.
  expect(cut).toMatchObject({ back: { words: back.words, more: 4 } })
  expect(cut?.source).toBeUndefined()
  const [plain] = cutRuns(map([code], []), { ...all, backs: false })[0]?.groups[0] ?? []
  expect(plain).toMatchObject({ source: 'Ada · L2' })
  expect(plain?.back).toBeUndefined()
})

const group = (...keys: string[]) => keys.map((key) => ({ key, text: key }))
const layouts: [rule: string, groups: string[][], cols: number, rows: number, pages: string[]][] = [
  ['themes begin on rows of their own', [['a', 'b', 'c'], ['d']], 2, 3, ['ab c- d-']],
  ['an empty group takes no room', [[], ['a'], []], 1, 2, ['a -']],
  ['a theme never begins at the end of a page', [['a'], ['b', 'c']], 1, 2, ['a -', 'b c']],
  ['one that stands alone may', [['a'], ['b']], 1, 2, ['a b']],
  ['a full page is followed by another', [['a', 'b', 'c']], 1, 2, ['a b', 'c -']],
]
for (const [rule, groups, cols, rows, pages] of layouts) {
  test(rule, () => {
    const laid = layCells(
      groups.map((keys) => group(...keys)),
      { cols, rows },
      true,
    )
    // One string for a page, with a space between rows and '-' for an empty cell: 'ab c- d-' is
    // three rows of two.
    const text = laid.map((cells) =>
      cells.map((cell, at) => (at > 0 && at % cols === 0 ? ' ' : '') + (cell?.key ?? '-')).join(''),
    )
    expect(text).toEqual(pages)
  })
}

test('each back lies behind its front when the sheet is turned over its long edge', () => {
  const cells = [...group('a', 'b'), undefined, ...group('d')]
  // The two empty cells complete the second row. Without them the last card would have no mirrored
  // place to go to and would drop out.
  const mirrored = mirrorCells([...cells, undefined, undefined], 3)
  expect(mirrored.map((cell) => cell?.key)).toEqual([
    undefined,
    'b',
    'a',
    undefined,
    undefined,
    'd',
  ])
})
