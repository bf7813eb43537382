/*
 * Puts small records into localStorage and checks what the map modules make of them when they read
 * them back: preferences, node sizes, places and paper snapshots. Storage is emptied before each
 * test, so a test depends only on what it writes itself. The tests cover values out of range,
 * needless writes, and a full storage.
 */
import { beforeEach, expect, test } from 'vitest'
import { makeMapNode } from '../../testing/makeMapNode'
import { keys, read, safeWrite } from '../frame/pageStorage'
import { restingBody } from './MapBody'
import { loadMapPositions, saveMapPositions } from './mapPositions'
import { loadMapPreferences, saveMapPreferences } from './mapPreferences'
import { bubbleScale, loadNodeSizes } from './nodeSizes'
import {
  loadPaperSnapshot,
  paperSnapshotKey,
  savePaperSnapshot,
  takePaperSnapshot,
} from './paperSnapshots'

beforeEach(() => localStorage.clear())

const keep = (key: string, value: unknown) => localStorage.setItem(key, JSON.stringify(value))
/**
 * Read while the module loads, before a test stores anything, so the rows below only need to name
 * what differs from it.
 */
const usual = loadMapPreferences()

/**
 * A spacing of 250 comes back as 100, while '90' and null fall back to the usual values. Motion 60
 * is read as 0 without a version, but stays 60 beside version 7.
 */
const preferences: [stored: unknown, read: object][] = [
  [[], {}],
  [{ spacing: 250, bubbleSize: '90', lineWeight: null }, { spacing: 100 }],
  [
    { motion: 60, shape: 'Cards' },
    { motion: 0, shape: 'circles' },
  ],
  [
    { motion: 60, version: 7, shape: 'cards' },
    { motion: 60, shape: 'cards' },
  ],
]
for (const [stored, difference] of preferences) {
  test(`the feel of maps is read from ${JSON.stringify(stored)}`, () => {
    keep('kw-map-feel', stored)
    const preferences = loadMapPreferences()
    expect(preferences).toEqual({ ...usual, ...difference })
    // What was corrected on reading must survive a second round unchanged.
    saveMapPreferences(preferences, 'other')
    expect(loadMapPreferences('other')).toEqual(preferences)
  })
}

test('only sizes that a node can have are taken over', () => {
  keep('kw-map-node-sizes:one', {
    a: 84,
    b: 85,
    c: 155,
    d: 160,
    e: '100',
    [`${'x'.repeat(250)}`]: 100,
  })
  // 84 and 160 fall just outside, the text '100' is not converted, and the last entry fails by its
  // long id although its size would do.
  expect(loadNodeSizes('one')).toEqual({ b: 85, c: 155 })
  // Two extremes don't simply multiply: 1.3 × 1.55 would be 2.015, and 0.85 × 0.85 would be
  // 0.7225.
  expect([bubbleScale(130, 155), bubbleScale(85, 85), bubbleScale(120)]).toEqual([1.65, 0.85, 1.2])
})

test('places follow the spacing, and those too far off are dropped', () => {
  saveMapPositions('map', 0, { tea: { x: 72, y: -72 }, sea: { x: 20_000, y: 0 } })
  const { tea, ...others } = loadMapPositions('map', 100)
  expect([tea?.x, tea?.y].map((value) => value?.toFixed(6))).toEqual(['142.000000', '-142.000000'])
  expect(others).toEqual({})
  // This key names its spacing, so loading at 40 leaves 1 and 2 unscaled; the place without a y is
  // dropped.
  keep('old:spacing-40', { tea: { x: 1, y: 2 }, sea: { x: 1, y: null } })
  expect(loadMapPositions('old', 40)).toEqual({ tea: { x: 1, y: 2 } })
})

const nodes = [makeMapNode('a', 1.234, 5), makeMapNode('b')]
const graph = { nodes, links: [{ source: 'a', target: 'b', length: 10 }] }
/**
 * Only the first node gets a body, so the second one and the link to it are missing from the
 * picture.
 */
const snapshot = (x = 0) =>
  takePaperSnapshot(graph, [restingBody(nodes[0] ?? makeMapNode('a'), { x, y: 5 })], 'circles')

test('a map that was only taken again is not written again, and an empty one never', () => {
  const key = paperSnapshotKey('study', 'ipa-group', 'ana')
  expect(key).toBe('kw-map-paper:study:ipa-group')
  savePaperSnapshot(key, snapshot())
  // The raw text is compared, because a second write would show there as 'later'.
  const first = read(key)
  savePaperSnapshot(key, { ...snapshot(), taken: 'later' })
  savePaperSnapshot(key, { ...snapshot(), nodes: [] })
  expect(read(key)).toBe(first)
  expect(loadPaperSnapshot(key)).toMatchObject({ nodes: [{ id: 'a', w: 100 }], links: [] })
  savePaperSnapshot(key, snapshot(7))
  expect(loadPaperSnapshot(key)?.nodes[0]?.x).toBe(7)
})

test('when the storage is full, the oldest pictures of maps give way to what is chosen', () => {
  // Stored out of order, so that giving up the first one written would remove 2003 instead of
  // 2001.
  for (const year of [2003, 2001, 2002]) {
    const picture = { ...snapshot(), taken: `${year}`, filling: 'x'.repeat(1_000_000) }
    safeWrite(paperSnapshotKey(`${year}`, 'reflexive'), JSON.stringify(picture))
  }
  // Each size is written until the storage throws, then halved, which leaves hardly a character
  // free. The growing number of keys gives each filling a new name.
  for (let size = 1_000_000; size > 1; size = Math.floor(size / 2)) {
    try {
      for (;;) localStorage.setItem(`filling-${keys().length}`, 'x'.repeat(size))
    } catch {}
  }
  saveMapPreferences({ ...usual, spacing: 70 })
  expect(loadMapPreferences().spacing).toBe(70)
  const left = keys().filter((key) => key.startsWith('kw-map-paper:'))
  expect(left.sort()).toEqual(['kw-map-paper:2002:reflexive', 'kw-map-paper:2003:reflexive'])
})
