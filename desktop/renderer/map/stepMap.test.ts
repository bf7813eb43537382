/*
 * Runs the pull of links and the separation of bodies in turn, frame by frame, and checks where a
 * small map comes to rest and how soon a crowded one does.
 */
import { expect, test } from 'vitest'
import { makeMapNode } from '../../testing/makeMapNode'
import { restingBody } from './MapBody'
import type { MapLink } from './MapGraph'
import { separateMapBodies } from './separateMapBodies'
import { stepMap } from './stepMap'

const link = (source: string, target: string, length = 240): MapLink => ({ source, target, length })

/** Frames until the map has rested for 16 of them, as it would on the screen. */
function framesToRest(bodies: Parameters<typeof stepMap>[0], links: MapLink[]): number {
  for (let frame = 1, quiet = 0; frame < 420; frame++) {
    const moved = stepMap(bodies, links, 1)
    // Both steps run in every frame, and a frame is quiet only if neither moved a body by 0.06 or
    // more; one louder frame starts the count again.
    const isQuiet = Math.max(moved, separateMapBodies(bodies, 12)) < 0.06
    quiet = isQuiet ? quiet + 1 : 0
    if (quiet === 16) return frame
  }
  return Infinity
}

test('a link comes to its length, and a held end stays', () => {
  const bodies = [restingBody(makeMapNode('a')), restingBody(makeMapNode('b', 500, 0))]
  Object.assign(bodies[0] ?? {}, { held: true })
  // A link whose other end isn't on the map is passed over, so it neither pulls nor counts among
  // the links of its body.
  expect(framesToRest(bodies, [link('a', 'b'), link('a', 'gone')])).toBeLessThan(180)
  expect(bodies[0]?.x).toBe(0)
  expect(bodies[1]?.x).toBeCloseTo(240, 0)
})

test('a crowded map comes to rest within two seconds', () => {
  const themes = ['home', 'work', 'sea']
  // As 9 and 5 share no factor, the 45 codes get 45 different places, all within 240 by 160.
  const codes = Array.from({ length: 45 }, (_, at) =>
    makeMapNode(`${at}`, 30 * (at % 9), 40 * (at % 5)),
  )
  const bodies = [...themes.map((id, at) => makeMapNode(id, 200 * at, 90)), ...codes].map((node) =>
    restingBody(node),
  )
  const links = codes.flatMap(({ id }, at) => [
    link(themes[at % 3] as string, id),
    ...(at % 4 ? [] : [link(themes[(at + 1) % 3] as string, id)]),
  ])
  // Room has to be made first: with a `dt`, a body stops wherever its next place would touch
  // another one.
  separateMapBodies(bodies)
  expect(framesToRest(bodies, [...links, link('home', 'work', 300)])).toBeLessThan(120)
})
