/*
 * Drags nodes of a small map and checks where everybody ends up. Some tests drive the steps
 * themselves: create a drag, advance it, settle it and commit it to the bodies. Others go through
 * LinkedDragging on a scene, with move, goOn, release and finish. What hangs below the dragged
 * node should follow it, and what is merely related or stands above should be back in its place
 * afterwards.
 */
import { expect, test } from 'vitest'
import { makeMapNode } from '../../testing/makeMapNode'
import { advanceMapLinkedDrag } from './advanceMapLinkedDrag'
import { createMapLinkedDrag, type MapLinkedDrag } from './createMapLinkedDrag'
import { commitMapLinkedDrag, settleMapLinkedDrag } from './endMapLinkedDrag'
import { type MapBody, restingBody } from './MapBody'
import type { MapLink, MapPoint } from './MapGraph'
import { LinkedDragging } from './stage/LinkedDragging'
import { MapScene } from './stage/MapScene'

/**
 * The source is the one above. In linkedFamily, a tether takes its length from where the bodies
 * stand at the start, not from this 200.
 */
const hang = (source: string, target: string): MapLink => ({ source, target, length: 200 })
const relate = (source: string, target: string) => ({ ...hang(source, target), kind: 'relation' })
/**
 * Home and work are related in both directions, which linkedFamily turns into a single soft
 * tether.
 */
const links = [
  hang('home', 'cold'),
  hang('home', 'late'),
  hang('case:ana', 'home'),
  relate('home', 'work'),
  relate('work', 'home'),
]
/**
 * Cold and late stand 200 from home, and work 900. Nothing links to sea, so it shows whether a
 * drag touches strangers.
 */
const places = {
  'case:ana': { x: 0, y: -400 },
  home: { x: 0, y: 0 },
  cold: { x: 200, y: 0 },
  late: { x: 0, y: 200 },
  work: { x: -900, y: 0 },
  sea: { x: 0, y: 1500 },
}
type Id = keyof typeof places
const map = () => Object.entries(places).map(([id, { x, y }]) => restingBody(makeMapNode(id, x, y)))

const between = (one: MapPoint, other: MapPoint) => Math.hypot(other.x - one.x, other.y - one.y)

/** Takes a node along a way, lets go, and answers where everybody is then. */
function drag(id: Id, x: number, y: number, whileHeld: (drag: MapLinkedDrag) => void = () => {}) {
  const bodies = map()
  const drag = createMapLinkedDrag(bodies, links, id)
  // Taken from the drag rather than from the bodies above, which get the outcome through the
  // commit.
  const grabbed = drag.byId.get(id) as MapBody
  // Thirty frames of 1/60 make half a second, with the way split evenly so that the others can
  // follow.
  for (let frame = 0; frame < 30; frame++) {
    grabbed.x += x / 30
    grabbed.y += y / 30
    advanceMapLinkedDrag(drag, 1 / 60)
  }
  // Has to run before the release, since settling takes back what was only drawn along.
  whileHeld(drag)
  grabbed.held = false
  settleMapLinkedDrag(drag)
  commitMapLinkedDrag(drag, bodies)
  return Object.fromEntries(bodies.map((body) => [body.id, body])) as Record<Id, MapBody>
}

test('a theme takes its statements along, and draws what it is related to only while it is held', () => {
  const after = drag('home', 0, 600, ({ byId }) => {
    expect(between(byId.get('work') as MapBody, places.work)).toBeGreaterThan(1)
  })
  const { home, cold, late, work, sea } = after
  expect(between(cold, { x: home.x + 200, y: home.y })).toBeLessThan(3)
  expect(between(late, { x: home.x, y: home.y + 200 })).toBeLessThan(3)
  expect(between(work, places.work)).toBeLessThan(3)
  // Home hangs under this one, yet a drag doesn't pull upwards here: its place must be exactly the
  // old one.
  expect(after['case:ana']).toMatchObject(places['case:ana'])
  expect(sea).toMatchObject(places.sea)
  expect(home).toMatchObject({ held: false, homeX: home.x, homeY: home.y, vx: 0 })
})

test('a theme that is moved and let go at once leaves no statement on the way', () => {
  const scene = new MapScene()
  scene.bodies = map()
  scene.links = links
  // Each press gets a single frame before it is finished, so followers have no time to catch up.
  // Anything they lacked would add up over ten presses; instead 10 × 60 = 600 must arrive in full.
  for (let press = 0; press < 10; press++) {
    const dragging = new LinkedDragging(scene, 'home')
    dragging.move({ x: 0, y: 60 })
    dragging.goOn(16)
    dragging.finish()
  }
  expect(scene.find('home')?.y).toBeCloseTo(600)
  expect(scene.find('cold')).toMatchObject({ x: expect.closeTo(200), y: expect.closeTo(600) })
  expect(scene.find('late')).toMatchObject({ x: expect.closeTo(0), y: expect.closeTo(800) })
})

test('a theme that leans over to a statement is back once another node is pressed', () => {
  const scene = new MapScene()
  scene.bodies = map()
  scene.links = links
  const dragging = new LinkedDragging(scene, 'cold')
  for (let frame = 0; frame < 20; frame++) {
    dragging.move({ x: 30, y: 0 })
    dragging.goOn(16)
  }
  expect(dragging.drag.byId.get('home')?.x).toBeGreaterThan(10)
  // Only one frame passes between release and finish, so finishing has to bring home all the way
  // back.
  dragging.release()
  dragging.goOn(16)
  dragging.finish()
  expect(scene.find('home')).toMatchObject(places.home)
  expect(scene.find('late')).toMatchObject(places.late)
})

test('a statement that a participant keeps from its theme does not leap over them in the end', () => {
  const scene = new MapScene()
  // The third body stands in the way: home goes 60 × 10 = 600 to the right, and cold, at its old
  // distance, would end at 800, beyond the 400 where that body is.
  scene.bodies = [
    restingBody(makeMapNode('home', 0, 0)),
    restingBody(makeMapNode('cold', 200, 0)),
    restingBody(makeMapNode('case:ben', 400, 0)),
  ]
  scene.links = links
  const dragging = new LinkedDragging(scene, 'home')
  for (let frame = 0; frame < 60; frame++) {
    dragging.move({ x: 10, y: 0 })
    dragging.goOn(16)
  }
  dragging.release()
  // The loop needs no body: goOn moves things along and answers whether there is more to do.
  while (dragging.goOn(16));
  dragging.finish()
  expect(scene.find('cold')?.x).toBeLessThan(400)
})

test('a statement comes to rest at its distance from its theme, which returns to its place', () => {
  // Cold is let go at -300, -150, about 335 from home, and must come back to 200, give or take 5,
  // on the left side to which it was taken.
  const { home, cold } = drag('cold', -500, -150)
  expect(between(home, places.home)).toBeLessThan(5)
  expect(between(home, cold)).toBeCloseTo(200, -1)
  expect(cold.x).toBeLessThan(0)
})

test('a drag goes on by the time that has passed, but never by a jump', () => {
  // An id that no body has gives an empty drag instead of an error.
  const nothing = createMapLinkedDrag(map(), links, 'gone')
  expect([nothing.tethers, nothing.following.size]).toEqual([[], 0])
  const drag = createMapLinkedDrag(map(), links, 'home')
  // Neither the one above home nor the one related to it counts as following.
  expect([...drag.following]).toEqual(['home', 'cold', 'late'])
  Object.assign(drag.byId.get('home') ?? {}, { x: 5000 })
  expect(advanceMapLinkedDrag(drag, 0)).toBe(0)
  // Home is suddenly 5000 away and ten seconds have passed, yet the step must stay below 71.
  expect(advanceMapLinkedDrag(drag, 10)).toBeLessThan(1400 * 0.05 + 1)
})

test('a theme that comes near does not push away what it is related to', () => {
  // This shortens the distance to work from 900 to 300. A soft tether may pull when it is
  // stretched, but must not push when it is slack.
  drag('home', -600, 0, ({ byId }) => {
    expect(between(byId.get('work') as MapBody, places.work)).toBeLessThan(1)
  })
})
