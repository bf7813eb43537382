/*
 * Checks what planLayout decides when a request meets a shown map: where each body belongs,
 * whether the map is framed, what is revealed and what happens to undo. The tests spread a few
 * changed fields over one usual request and mostly start from the same restored map. A plan can be
 * landed and passed to the next call, so some of them follow a map through several layouts. Two
 * more cover places remembered by PlacesLeft, once through planLayout and once directly.
 */
import { expect, test } from 'vitest'
import { makeMapNode } from '../../testing/makeMapNode'
import { fly, land } from './flight'
import { placesOf } from './knownPlaces'
import { type LayoutRequest, NOTHING_SHOWN, type ShownMap } from './LayoutRecords'
import type { MapBody } from './MapBody'
import type { MapGraph, MapNode, MapPlaces } from './MapGraph'
import { mapTransfer } from './mapTransfer'
import { PlacesLeft } from './placesLeft'
import { type LayoutPlan, planLayout } from './planLayout'

const child = (id: string, x: number, y: number, parent = 'home') =>
  makeMapNode(id, x, y, { parent })
/**
 * Links follow from the parents, one from each parent to its child, so a graph built here can't
 * have the two disagree.
 */
const linked = (nodes: MapNode[]): MapGraph => ({
  nodes,
  links: nodes.flatMap(({ id, parent }) =>
    parent ? [{ source: parent, target: id, length: 200 }] : [],
  ),
})
/**
 * These seeds differ on purpose from the saved places below: home is seeded at 0, 0 but saved at
 * -300, 40. Homes therefore tell which of the two a layout went by.
 */
const [home, work] = [makeMapNode('home', 0, 0), makeMapNode('work', 900, 0)]
const cold = child('cold', 200, 0)
const late = child('late', 0, 200)
const graph = linked([home, work, cold])

const usual: LayoutRequest = {
  graph,
  storageKey: 'map',
  viewKey: 'map',
  spacing: 40,
  sizes: 'usual',
  tidied: 0,
  focusKey: '',
  selected: '',
  width: 900,
  height: 650,
  moves: true,
}
/**
 * Cold is saved 250 below home, though its seed is 200 to the right of it.
 */
const places: MapPlaces = {
  home: { x: -300, y: 40 },
  work: { x: 500, y: 40 },
  cold: { x: -300, y: 290, parent: 'home' },
}
const nothing = () => ({})

/** The map once everybody has arrived. */
function shownAfter({ last, drawn, layout }: LayoutPlan): ShownMap {
  // A plan without a layout would come out as an empty map here, so only plans that move somebody
  // can be passed on this way.
  const bodies = land(layout?.bodies ?? [])
  return {
    bodies,
    seen: new Map(bodies.map((body) => [body.id, body])),
    isFlying: false,
    drawn,
    last,
  }
}
/**
 * Built once and shared, so a planLayout that changed the bodies it is given would show up in
 * later tests.
 */
const restored = shownAfter(planLayout(usual, NOTHING_SHOWN, () => places))
/**
 * Reads the homes rather than x and y, since a body may start its flight somewhere else. Without a
 * layout it is empty.
 */
const homesOf = (plan: LayoutPlan) =>
  Object.fromEntries(
    (plan.layout?.bodies ?? []).map(({ id, homeX, homeY }) => [id, [homeX, homeY]]),
  )
const arranged = Object.fromEntries(Object.entries(places).map(([id, { x, y }]) => [id, [x, y]]))
const inRow = (nodes: readonly MapNode[]): MapPlaces =>
  Object.fromEntries(nodes.map(({ id }, at) => [id, { x: 300 * at, y: 0 }]))

/**
 * The first two rows differ only in what was saved. Sizes and spacing both come with an
 * arrangement in a row, but only the other spacing makes use of it: with other sizes everybody
 * keeps their place. Only spacing and tidying begin an undo, and only tidying frames the whole
 * map.
 */
const layouts: [
  kind: string,
  request: Partial<LayoutRequest>,
  map: ShownMap,
  saved: MapPlaces,
  keepsPlaces: boolean,
  isStable: boolean,
  frames: false | 'focus' | 'all',
  undo: LayoutPlan['undo'],
][] = [
  ['a first one', {}, NOTHING_SHOWN, {}, false, false, 'focus', 'ends'],
  ['a restored one', {}, NOTHING_SHOWN, places, true, true, 'focus', 'ends'],
  [
    'one with a newcomer',
    { graph: linked([home, work, cold, late]) },
    restored,
    {},
    true,
    true,
    false,
    'ends',
  ],
  ['the screen’s own', { arrangement: inRow }, NOTHING_SHOWN, {}, false, true, 'focus', 'ends'],
  ['other sizes', { sizes: 'larger', arrangement: inRow }, restored, {}, true, true, false, 'ends'],
  [
    'another spacing',
    { spacing: 60, arrangement: inRow },
    restored,
    places,
    false,
    true,
    false,
    'begins',
  ],
  ['a tidied one', { tidied: 1 }, restored, places, false, true, 'all', 'begins'],
  ['a new level', { storageKey: 'other' }, restored, {}, false, false, 'focus', 'ends'],
  [
    'another view',
    { viewKey: 'other', sizes: 'its own' },
    restored,
    {},
    false,
    false,
    'focus',
    'ends',
  ],
]
for (const [kind, request, map, saved, keepsPlaces, isStable, frames, undo] of layouts) {
  test(`a layout: ${kind}`, () => {
    const plan = planLayout({ ...usual, ...request }, map, () => saved)
    // A match allows for more bodies than the arranged three, so the newcomer's row passes as
    // well. The negated one passes as soon as a single home differs.
    if (keepsPlaces) expect(homesOf(plan)).toMatchObject(arranged)
    else expect(homesOf(plan)).not.toMatchObject(arranged)
    // This also fails if there is no layout at all, which the negated match above would let
    // through.
    expect(plan).toMatchObject({ undo, layout: { isStable, camera: { frames } } })
  })
}

// Work is missing from the saved places of the other level, so it keeps the home it had on the map
// shown before, at 500, 40.
test('a level that was arranged before stays so, and who is new on it comes near where they were shown', () => {
  const own: MapPlaces = { home: { x: 0, y: 900 }, cold: { x: 0, y: 1100, parent: 'home' } }
  const homes = homesOf(planLayout({ ...usual, storageKey: 'other' }, restored, () => own))
  expect(homes).toMatchObject({ home: [0, 900], cold: [0, 1100], work: arranged.work })
})

test('other words and seeds move nobody', () => {
  // Even a seed moved by 50 asks for no layout, yet the drawn graph has to carry the new words.
  const renamed = graph.nodes.map((node) => ({ ...node, label: 'Sea', badge: '3', x: node.x + 50 }))
  const plan = planLayout({ ...usual, graph: { ...graph, nodes: renamed } }, restored, nothing)
  expect(plan.layout).toBeUndefined()
  expect([plan.undo, plan.drawn.nodes]).toEqual(['stays', renamed])
})

test('who comes grows out of its theme, and who goes flies back into it', () => {
  const plan = planLayout({ ...usual, graph: linked([home, work, late]) }, restored, nothing)
  const { bodies = [], flight } = plan.layout ?? {}
  // Arranged bodies come first, in the order of the graph, and those who leave follow them. So
  // late is third and cold is last.
  const [first, , added, leaving] = bodies
  expect(first).toMatchObject({ x: -300, y: 40, scale: 1 })
  // Late starts where home stands, a little smaller than its full size.
  expect(added).toMatchObject({ id: 'late', x: -300, y: 40, scale: 0.82 })
  expect(leaving).toMatchObject({
    id: 'cold',
    x: -300,
    y: 290,
    homeX: -300,
    homeY: 40,
    retiring: true,
  })
  // Cold is still drawn while it flies, and so is its link from home, next to the new one to late.
  expect(plan.drawn.nodes.map(({ id }) => id)).toEqual(['home', 'work', 'late', 'cold'])
  expect(plan.drawn.links).toHaveLength(2)

  // The flight moves these same bodies in place, so added and leaving can be read again once it is
  // over. If there were no flight, both lines would fail, as undefined is neither true nor false.
  expect(flight && fly(bodies, flight, 100)).toBe(true)
  expect(flight && fly(bodies, flight, 450)).toBe(false)
  expect(added).toMatchObject({ x: added?.homeX, y: added?.homeY, scale: 1 })
  expect(leaving?.scale).toBe(0)
})

test('a layout that comes into a flight starts from what is seen, and keeps the places flown to', () => {
  const tidied = planLayout({ ...usual, tidied: 1 }, restored, nothing)
  const { bodies = [], flight } = tidied.layout ?? {}
  if (flight) fly(bodies, flight, 100)
  // Copied, because flying changes the bodies themselves.
  const seen = new Map(bodies.map(({ id, x, y }) => [id, { x, y }]))
  const halfWay = { bodies, seen, isFlying: true, drawn: tidied.drawn, last: tidied.last }
  // Tidied stays at 1, as in the last layout, so that the newcomer is the only change.
  const next = planLayout(
    { ...usual, tidied: 1, graph: linked([home, work, cold, late]) },
    halfWay,
    nothing,
  )
  expect(homesOf(next)).toMatchObject(homesOf(tidied))
  expect(next.layout?.bodies[0]).toMatchObject(seen.get('home') ?? {})
})

test('under reduced motion everybody is at home at once', () => {
  const plan = planLayout(
    { ...usual, moves: false, graph: linked([home, late]) },
    restored,
    nothing,
  )
  expect(plan.layout?.flight).toBeUndefined()
  // Work and cold are gone at once: without a flight nobody is kept as leaving.
  expect(plan.layout?.bodies.map(({ id }) => id)).toEqual(['home', 'late'])
  expect(plan.layout?.bodies.every((body: MapBody) => body.x === body.homeX)).toBe(true)
})

test('a transfer waits for its focus and its nodes, and is shown once', () => {
  const transfer = mapTransfer(['new'], 'work', { x: 5, y: 5 }, { new: 'cold' }, true)
  const moved = linked([home, work, child('new', 0, 0, 'work')])
  const origin = { x: 700, y: 700 }
  const request = { ...usual, transfer, origin, graph: moved }
  // The node is there but work is not in focus yet, so the transfer is not counted as shown.
  expect(planLayout(request, restored, nothing).last.transferId).toBe(0)
  // Now the focus is right but the node is missing. The focus is already noted as framed, while
  // the transfer goes on waiting.
  const early = planLayout({ ...request, graph, focusKey: 'work' }, restored, nothing)
  expect(early.last).toMatchObject({ transferId: 0, framedFocus: 'work' })
  expect(early.layout).toBeUndefined()

  const plan = planLayout({ ...request, focusKey: 'work' }, restored, nothing)
  // It starts at the origin in full size, instead of growing out of its parent like other
  // newcomers.
  expect(plan.layout?.bodies[2]).toMatchObject({ id: 'new', ...origin, scale: 1 })
  // Cold is no longer in the graph, but here it does not fly off as a fourth body.
  expect(plan.layout?.bodies).toHaveLength(3)
  expect(plan.layout).toMatchObject({ flashes: 'work', camera: { reveals: [['new']] } })
  // The landed map remembers the id of the transfer, so the same request asks for nothing more.
  const again = planLayout({ ...request, focusKey: 'work' }, shownAfter(plan), nothing)
  expect(again.layout).toBeUndefined()
})

test('whoever comes to be related to a neighbour steps back until there is room for the words', () => {
  const near = { ...home, x: 720 }
  const relate = (label: string): MapGraph => ({
    nodes: [near, work],
    links: [{ source: 'home', target: 'work', length: 200, label }],
  })
  const apart = (plan: LayoutPlan) => {
    // Homes are pairs of x and y, and only x counts here, as both nodes stand in one row.
    const { home: [x = 0] = [], work: [other = 0] = [] } = homesOf(plan)
    return other - x
  }
  // They start 180 apart, at 720 and 900, with no link between them.
  const before = shownAfter(
    planLayout({ ...usual, graph: linked([near, work]) }, NOTHING_SHOWN, () =>
      placesOf([near, work]),
    ),
  )
  const related = planLayout({ ...usual, graph: relate('ends') }, before, nothing)
  expect(apart(related)).toBeGreaterThan(180 + 20)
  const renamed = planLayout(
    { ...usual, graph: relate('comes long before') },
    shownAfter(related),
    nothing,
  )
  // Longer words need more room, so a new label on the same link moves them again.
  expect(apart(renamed)).toBeGreaterThan(apart(related) + 20)
  // The same words a second time move nobody, or the two would drift further apart with each
  // layout.
  expect(
    planLayout({ ...usual, graph: relate('comes long before') }, shownAfter(renamed), nothing)
      .layout,
  ).toBeUndefined()
})

test('a node that is back with its parent finds the place that it had there', () => {
  const left = new PlacesLeft()
  // Cold is about to go to work, so its way from home is kept: -170, 90.
  left.remember(placesOf([home, { ...cold, x: -170, y: 90 }]), [{ ...cold, parent: 'work' }])
  const away = shownAfter(
    planLayout(
      { ...usual, graph: linked([home, work, child('cold', 700, 0, 'work')]) },
      NOTHING_SHOWN,
      () => places,
    ),
  )
  const back = planLayout({ ...usual, left }, away, nothing)
  // The way is added to where home stands now: -300 - 170 is -470, and 40 + 90 is 130.
  expect(homesOf(back)).toMatchObject({ home: [-300, 40], cold: [-470, 130] })
})

// The order of the calls matters, since the step remembers whether its link has been there.
test('a code that stepped beside a category goes back and forth with their link, unless it was moved', () => {
  const left = new PlacesLeft()
  const code = makeMapNode('code', 300, 0)
  const ways = [{ id: 'code', from: { x: 0, y: 500 }, to: { x: 300, y: 0 } }]
  left.rememberStep({ id: 'code', hostId: 'home', ways })
  const place = (node: MapNode, links: MapGraph['links']) =>
    left.complete(placesOf([home, node]), { nodes: [home, node], links }).code
  // The link has not come yet, so the step is not taken back.
  expect(place(code, [])).toMatchObject({ x: 300, y: 0 })
  const link = { source: 'home', target: 'code', length: 200 }
  // With the link it would go forth from 0, 500, but it already stands at its end and stays.
  expect(place(code, [link])).toMatchObject({ x: 300 })
  // The link is gone again, but at 340 the code is 40 away from where the step had put it, so it
  // counts as moved by hand.
  expect(place({ ...code, x: 340 }, [])).toMatchObject({ x: 340, y: 0 })
  expect(place(code, [])).toMatchObject({ x: 0, y: 500 })
  // Back at its start, it is taken beside the category once more when the link returns.
  expect(place(makeMapNode('code', 0, 500), [link])).toMatchObject({ x: 300, y: 0 })
})

test('a chosen node that moved, and new themes of an arranged map, are brought into view', () => {
  const moved = {
    ...usual,
    selected: 'cold',
    graph: linked([home, work, { ...cold, parent: 'work' }]),
  }
  // Its parent changed from home to work, which is what makes a selected node worth revealing.
  expect(planLayout(moved, restored, nothing).layout?.camera.reveals).toEqual([['cold']])
  const loose = makeMapNode('loose', 0, 0, { kind: 'loose' })
  const graph = linked([home, work, cold, makeMapNode('sea'), child('calm', 0, 0, 'sea'), loose])
  const added = planLayout({ ...usual, arrangement: inRow, graph }, restored, nothing)
  // Calm is new too but hangs under sea, and loose codes are left out by their kind.
  expect(added.layout?.camera.reveals).toEqual([['sea']])
})
