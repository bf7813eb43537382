/*
 * Checks the camera arithmetic in a viewport of 800 by 600: fitting boxes into it, zooming about a
 * pointer and panning to a body. The two tables make one test of each row.
 */
import { expect, test } from 'vitest'
import {
  fitMap,
  inWorld,
  type MapBox,
  type MapCamera,
  panToRevealMapBody,
  zoomMap,
} from './mapCamera'

const box = (x: number, y: number, width: number, height: number): MapBox => ({
  x,
  y,
  width,
  height,
})
const still: MapCamera = { x: 0, y: 0, scale: 1 }

/**
 * With margins of 36, the room is 728 by 528. The wide map gets 728 / 1456 = 0.5; the last one
 * stops at 0.15, and its left edge at -10,000 puts the camera at 36 + 1,500 = 1,536.
 */
const fits: [what: string, boxes: MapBox[], fromStart: boolean, camera: MapCamera][] = [
  ['nothing', [], false, still],
  ['one node, hardly enlarged', [box(10, 20, 166, 166)], false, { x: 389.5, y: 279, scale: 1.05 }],
  ['a wide map in the middle', [box(0, 0, 1456, 100)], false, { x: 400, y: 300, scale: 0.5 }],
  ['too much from its start on', [box(0, 0, 20_000, 100)], true, { x: 1536, y: 300, scale: 0.15 }],
]
for (const [what, boxes, fromStart, camera] of fits) {
  test(`fits ${what}`, () => {
    const { x, y, scale } = fitMap(boxes, 800, 600, undefined, fromStart)
    expect([x, y, scale].map((value) => +value.toFixed(6))).toEqual(Object.values(camera))
  })
}

test('zooming keeps the point under the pointer, and ends at its range', () => {
  const camera = { x: 30, y: -20, scale: 1 }
  const pointer = { x: 100, y: 100 }
  const closer = zoomMap(camera, 0.5, 100, 100)
  expect(closer.scale).toBe(0.5)
  expect(inWorld(pointer, closer)).toEqual(inWorld(pointer, camera))
  // Already at the maximum, so the ratio is 1 and the map mustn't slip sideways.
  const closest = { ...camera, scale: 2 }
  expect(zoomMap(closest, 1.5, 100, 100)).toEqual(closest)
})

/**
 * The second body spans 850 to 950 across and -30 to 70 down: 756 - 950 = -194, and 44 + 30 = 74.
 */
const reveals: [rule: string, body: MapBox, moved: [number, number]][] = [
  ['leaves what shows', box(400, 300, 100, 100), [0, 0]],
  ['goes just as far as it must', box(900, 20, 100, 100), [-194, 74]],
  ['shows the middle of what is too wide', box(500, 300, 800, 100), [-100, 0]],
]
for (const [rule, body, [x, y]] of reveals) {
  test(`revealing a body ${rule}`, () => {
    expect(panToRevealMapBody(still, body, 800, 600)).toEqual({ x, y, scale: 1 })
  })
}
