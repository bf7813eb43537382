/*
 * Runs displayGraph on one theme and one statement below it, changing a few preferences at a time,
 * and compares the place and size of the statement and the length of their link.
 */
import { expect, test } from 'vitest'
import { makeMapNode } from '../../testing/makeMapNode'
import { displayGraph } from './displayGraph'
import { loadMapPreferences, type MapPreferences } from './mapPreferences'

const usual = loadMapPreferences()
const round = { width: 100, height: 100 }
const graph = {
  nodes: [
    makeMapNode('home', 100, 50, { kind: 'pet' }),
    makeMapNode('cold', 200, 150, { kind: 'es', parent: 'home' }),
  ],
  links: [{ source: 'home', target: 'cold', length: 100 }],
}

/**
 * Spacing 100 multiplies by 1.42: 200 becomes 284, and the link 142. The second and third size
 * cases end at the limits 2 and 0.6. A card fans out from its parent: 100 + 100 × 1.5 = 250 and 50
 * + 100 × 0.85 = 135.
 */
const cases: [chosen: Partial<MapPreferences>, own: number, cold: object, length: number][] = [
  [{}, 100, { x: 200, y: 150, ...round }, 100],
  [{ spacing: 100 }, 100, { x: 284, y: 213, ...round }, 142],
  [{ bubbleSize: 130, statementSize: 140 }, 155, { width: 200, height: 200 }, 100],
  [{ bubbleSize: 85, statementSize: 70 }, 100, { width: 60, height: 60 }, 100],
  [{ themeSize: 140 }, 100, round, 100],
  [{ shape: 'cards' }, 100, { x: 250, y: 135, width: 220, height: 88 }, 100],
]
for (const [chosen, own, cold, length] of cases) {
  test(`a statement with ${JSON.stringify(chosen)} and its own size at ${own} %`, () => {
    const { nodes, links } = displayGraph(graph, { ...usual, ...chosen }, { cold: own })
    expect(nodes[1]).toMatchObject(cold)
    expect(links[0]?.length).toBeCloseTo(length, 6)
  })
}
