/*
 * Pins the layout of one world in full figures, and the size of a cell for several heights.
 */
import { expect, test } from 'vitest'
import { worldLayout } from './worldLayout'

test('a world of 850 by 327 stands as it was composed', () => {
  const { flowers, posts, ...world } = worldLayout(850, 327)
  // Clouds, trees, tufts and hills aren't named here, so a change to them passes.
  expect(world).toMatchObject({
    cell: 5,
    groundY: 235,
    grassDeep: 50,
    hive: { x: 755, y: 160, width: 80, height: 80 },
    table: { x: 675, y: 200, width: 70, height: 40 },
    jar: { x: 686, y: 136, width: 48, height: 64, scale: 4 },
    sign: { x: 285, y: 30, width: 140, height: 45 },
    face: { x: 295, y: 40, width: 120, height: 25 },
    perch: { x: 795, y: 145 },
    beeScale: 5 / 7,
  })
  expect(posts).toEqual([310, 390].map((x) => ({ x, y: 75, width: 10, height: 170 })))
  expect(flowers.map(({ x, y, scale }) => [x, y, scale])).toEqual([
    [79, 208, 3],
    [264, 186, 3],
    [449, 235, 3],
  ])
  expect(world.waypoints.map(({ x, y }) => [x, y])).toEqual([
    [91, 217],
    [274.5, 195],
    [459.5, 244],
    [355, 105],
    [715, 170],
    [795, 215],
  ])
})

test('cells grow with the height, within bounds', () => {
  // 120 / 60 is 2, raised to 3; 330 / 60 is 5.5, rounded to 6; 4000 is held at 8.
  const cells = [120, 300, 330, 450, 4000].map((height) => worldLayout(800, height).cell)
  expect(cells).toEqual([3, 5, 6, 8, 8])
})
