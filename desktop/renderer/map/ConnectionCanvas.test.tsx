/*
 * Drives the map in a real browser with presses, drags and keys, and checks what the user would
 * see, what the host is told and which places are stored. The tests render `Screen`, a host with
 * two themes and three statements, and override its props as they need. `stored` and `settled`
 * read the places under the storage key that `Screen` hands over, so a test can compare them
 * before and after a step. Local storage is emptied around each test, but not between two mounts
 * within one, which is how a restart is played.
 */
import { type ReactNode, useState } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { type Locator, page, userEvent } from 'vitest/browser'
import { makeMapNode } from '../../testing/makeMapNode'
import { clearPage, root } from '../../testing/pageRoot'
import '../frame/base.css'
import { installDragGuard } from '../frame/drags/installDragGuard'
import { ConnectionCanvas } from './ConnectionCanvas'
import type { MapGraph, MapPlaces } from './MapGraph'
import type { MapHost } from './MapHost'
import { loadMapPositions } from './mapPositions'

/**
 * Each statement names `home` as its parent, so that theme is the one it belongs to.
 */
const statement = (id: string, x: number, y: number) =>
  makeMapNode(id, x, y, { kind: 'es', parent: 'home', width: 90, height: 90 })
/**
 * Right of `home`, below it and left of it, each 250 away. With half widths of 80 and 45, 125
 * world pixels lie free between the outlines.
 */
const statements = [
  statement('cold', 250, 0),
  statement('late', 0, 250),
  statement('lost', -250, 0),
]
/**
 * `work` has no statements of its own, which makes it the plain target for links in the tests
 * below.
 */
const themes = [
  makeMapNode('home', 0, 0, { kind: 'pet', width: 160, height: 160 }),
  makeMapNode('work', 700, 0, { kind: 'pet', width: 160, height: 160 }),
]
const hang = (target: string) => ({ source: 'home', target, length: 200 })
/**
 * The order of the nodes matters: themes come first, so Tab goes from `home` to `work` and then to
 * `cold`.
 */
const open: MapGraph = {
  nodes: [...themes, ...statements],
  links: ['cold', 'late', 'lost'].map(hang),
}
/**
 * Only the statements and their links are gone; the themes are the same objects as in `open`.
 */
const folded: MapGraph = { nodes: themes, links: [] }

/**
 * Shared by the tests, so its calls have to be cleared between them: one test selects a node with
 * Enter, and a later one expects no call at all.
 */
const select = vi.fn()
const node = (name: string) => page.getByRole('button', { name, exact: true })
const press = (keys: string) => userEvent.keyboard(keys)
const stored = () => loadMapPositions('map', 40)

/**
 * `host` is spread last, so a test can replace any prop set here. A test that passes its own
 * `graph` thereby switches off what the Fold button does.
 */
function Screen(host: Partial<MapHost>) {
  const [isFolded, setFolded] = useState(false)
  return (
    <div style={{ height: 700, display: 'flex', flexDirection: 'column' }}>
      <button type="button" onClick={() => setFolded(!isFolded)}>
        Fold
      </button>
      <ConnectionCanvas
        graph={isFolded ? folded : open}
        storageKey="map"
        selected=""
        select={select}
        focusIds={[]}
        focusKey="study"
        label="Themes"
        {...host}
      />
    </div>
  )
}

beforeEach(() => localStorage.clear())
afterEach(() => localStorage.clear())

/**
 * The way from one place to the other in whole pixels: from (0, 0) to (250, 0) it is [250, 0]. A
 * place that is missing counts as (0, 0), so the tests first wait until the places are there.
 */
const wayFrom = (places: MapPlaces, one: string, other: string) => {
  const [from, to] = [places[one], places[other]]
  return [Math.round((to?.x ?? 0) - (from?.x ?? 0)), Math.round((to?.y ?? 0) - (from?.y ?? 0))]
}
/** Once the map has come to rest and its places are kept. */
const settled = async (isSo: (places: MapPlaces) => boolean) => {
  // Places are written some time after a step, so the storage is asked again and again. The
  // condition has to be one that was false before the step, or the old places would pass as the
  // new ones.
  await expect.poll(() => isSo(stored())).toBe(true)
  return stored()
}

test('statements that are folded away go along with their theme, also after a restart', async () => {
  root.render(<Screen />)
  const first = await settled(({ cold }) => cold !== undefined)
  // The target position counts from the upper left corner of `home`. A y of -90 is above the card,
  // so the statement is let go beside its theme and not on it.
  await userEvent.dragAndDrop(node('ES: cold'), node('PET: home'), {
    targetPosition: { x: 80, y: -90 },
  })
  // `cold` began level with `home`, so a changed y tells that the drop has been stored.
  const arranged = await settled(({ cold }) => cold?.y !== first.cold?.y)
  const way = wayFrom(arranged, 'home', 'cold')

  await node('Fold').click()
  await expect.element(node('ES: cold')).not.toBeInTheDocument()
  node('PET: home').element().focus()
  // Alt stays down over all three arrow presses, which move the focused theme instead of the
  // focus.
  await press('{Alt>}{ArrowDown}{ArrowDown}{ArrowDown}{/Alt}')
  // Waits for more than 60 pixels, which is the sum of the steps, so that a place stored after the
  // first of them is not taken for the last.
  const moved = await settled(({ home }) => (home?.y ?? 0) > (arranged.home?.y ?? 0) + 60)
  // `cold` is not in the graph at this moment. Its stored place must have moved all the same, or
  // it would unfold where its theme used to be.
  expect(wayFrom(moved, 'home', 'cold')).toEqual(way)

  // Plays the restart: a fresh `Screen` starts unfolded and has only the storage to go by. The
  // second `clearPage` makes the check cover what the reopened map leaves behind, too.
  await clearPage()
  root.render(<Screen />)
  await expect.element(node('ES: cold')).toBeVisible()
  await clearPage()
  expect(wayFrom(stored(), 'home', 'cold')).toEqual(way)
})

test('the paper moves under the hand, and the next key still reaches a node', async () => {
  root.render(<Screen />)
  const map = page.getByRole('application')
  await expect.element(node('PET: home')).toBeVisible()
  const before = node('PET: home').element().getBoundingClientRect().x
  await userEvent.dragAndDrop(map, map, {
    sourcePosition: { x: 20, y: 20 },
    targetPosition: { x: 60, y: 20 },
  })
  // The drag went from x 20 to x 60 on empty paper, so every node has to be 40 further right, give
  // or take half a pixel.
  expect(node('PET: home').element().getBoundingClientRect().x).toBeCloseTo(before + 40, 0)
  expect(select).not.toHaveBeenCalled()
  // Panning may not leave the map deaf to keys: Enter on the focused node selects it, exactly
  // once.
  node('PET: home').element().focus()
  await press('{Enter}')
  expect(select).toHaveBeenCalledOnce()

  await node('Tidy').click()
  await expect.element(node('Undo layout')).toBeVisible()
  node('Undo layout').element().focus()
  await press('{Enter}')
  // The focus was on the button that undid the layout. It has to land on Tidy, or a keyboard user
  // would have to start over from the top of the page.
  await expect.element(node('Tidy')).toHaveFocus()
})

test('a map fits the room that its head leaves, and opens again as it was left', async () => {
  const boxOf = (item: Locator) => item.element().getBoundingClientRect()
  const head = <p style={{ height: 320 }}>2 themes</p>
  const show = (canvasContext?: ReactNode) =>
    root.render(<Screen viewKey="with a head" contextBand canvasContext={canvasContext} />)
  show()
  await expect.element(node('PET: home')).toBeVisible()
  // The head comes when the map is already open. As a band it stands above the viewport and takes
  // 320 of the 700 pixels, so the map has to fit itself again.
  show(head)
  const map = page.getByRole('application')
  // `late` is placed lowest, 250 below `home`, so room beneath it means that the map fits at the
  // bottom.
  await expect.poll(() => boxOf(map).bottom - boxOf(node('ES: late')).bottom).toBeGreaterThan(20)

  await node('Zoom in').click()
  const left = boxOf(node('PET: home'))
  await clearPage()
  show(head)
  await expect.poll(() => boxOf(node('PET: home'))).toEqual(left)
})

test('the keyboard brings what it comes to into view, and the next drop arrives where it is let go', async () => {
  const linkNodes = vi.fn()
  root.render(
    <Screen
      viewKey="by keyboard"
      canLinkNodes={(source, target) => source.kind === 'es' && target.kind === 'pet'}
      linkNodes={linkNodes}
    />,
  )
  const map = page.getByRole('application').element()
  // Compares the left and right edges only, which is enough here because `work` lies 700 to the
  // side of `home`.
  const isInView = (item: Locator) => {
    const [outer, inner] = [map, item.element()].map((part) => part.getBoundingClientRect())
    return inner && outer && inner.left >= outer.left && inner.right <= outer.right
  }
  await expect.element(node('PET: home')).toBeVisible()
  for (let step = 0; step < 5; step++) await node('Zoom in').click()
  expect(isInView(node('PET: work'))).toBe(false)
  node('PET: home').element().focus()
  await press('{Tab}')
  await expect.poll(() => isInView(node('PET: work'))).toBe(true)
  // The map has to move its own camera. If the browser scrolled the element to the focused node
  // instead, places worked out from the pointer would be off by that scroll.
  expect([map.scrollLeft, map.scrollTop]).toEqual([0, 0])

  await press('{Tab}')
  await expect.poll(() => isInView(node('ES: cold'))).toBe(true)
  await userEvent.dragAndDrop(node('ES: cold'), node('PET: home'))
  // One call, with the theme under the pointer: the camera's move was reckoned in for the drop.
  expect(linkNodes.mock.calls.map(([, target]) => target.id)).toEqual(['home'])
})

test('a map that was moved on stays so when another window was in front meanwhile', async () => {
  root.render(<Screen viewKey="left for another window" />)
  const left = () => Math.round(node('PET: home').element().getBoundingClientRect().left)
  await expect.element(node('PET: home')).toBeVisible()
  const { x, y } = node('PET: home').element().getBoundingClientRect()
  node('PET: home').element().focus()
  await press('{Shift}')
  const turn = { deltaX: 2000, clientX: x, clientY: y, bubbles: true, cancelable: true }
  page.getByRole('application').element().dispatchEvent(new WheelEvent('wheel', turn))
  await expect.poll(left).toBeLessThan(x - 1000)
  const moved = left()

  // Only the next question is answered with false, as if another window were in front when the
  // focus goes; after that the document answers for itself.
  vi.spyOn(document, 'hasFocus').mockReturnValueOnce(false)
  for (const heard of ['focusout', 'focusin']) {
    node('PET: home')
      .element()
      .dispatchEvent(new FocusEvent(heard, { bubbles: true }))
  }
  // A camera that went back to the focused node would need a few frames to show it. Checking at
  // once would pass too early.
  for (let frame = 0; frame < 5; frame++) await new Promise(requestAnimationFrame)
  expect(left()).toBe(moved)
})

test('a node put onto another one is linked, and one let go beside it tells how near that was', async () => {
  const [linkNodes, onMiss] = [vi.fn(), vi.fn()]
  root.render(
    <Screen
      canLinkNodes={(source, target) => source.kind === 'es' && target.id === 'work'}
      {...{ linkNodes, onMiss }}
    />,
  )
  await userEvent.dragAndDrop(node('ES: cold'), node('PET: work'))
  expect(linkNodes.mock.calls.map(([source, target]) => [source.id, target.id])).toEqual([
    ['cold', 'work'],
  ])
  // Ten pixels above the upper edge of `work`: not on it, but near enough to be named as the near
  // miss.
  await userEvent.dragAndDrop(node('ES: late'), node('PET: work'), {
    targetPosition: { x: 40, y: -10 },
  })
  // The corner of the paper is near no theme that may be linked, so `onMiss` gets no second node.
  await userEvent.dragAndDrop(node('ES: lost'), page.getByRole('application'), {
    targetPosition: { x: 20, y: 20 },
  })
  expect(onMiss.mock.calls.map(([source, near]) => [source.id, near?.id])).toEqual([
    ['late', 'work'],
    ['lost', undefined],
  ])
  expect(select).not.toHaveBeenCalled()
})

test('a statement that is put onto another theme leaves its own theme where it stands', async () => {
  root.render(
    <Screen
      elasticLinking
      canLinkNodes={(source, target) => source.kind === 'es' && target.id === 'work'}
    />,
  )
  const before = await settled(({ work }) => work !== undefined)
  await userEvent.dragAndDrop(node('ES: cold'), node('PET: work'))
  await clearPage()
  // All stored places are compared, so neither the theme nor the dropped statement may have been
  // shifted. They are read without waiting, so they have to be right as soon as the map is gone.
  expect(stored()).toEqual(before)
})

test('what quick hands drop while the last change is stored comes after it, unless it is undone before', async () => {
  const linked: string[] = []
  const show = (host: Partial<MapHost>) =>
    root.render(
      <Screen
        canLinkNodes={(source, target) => source.kind === 'es' && target.id === 'work'}
        linkNodes={({ id }) => linked.push(id)}
        {...host}
      />,
    )
  show({ isBusy: true })
  await userEvent.dragAndDrop(node('ES: cold'), node('PET: work'))
  await userEvent.dragAndDrop(node('ES: lost'), node('PET: work'))
  // Takes back the drop of `lost`, which is still waiting, and leaves that of `cold` in the queue.
  await press('{Control>}z{/Control}')
  const [late, work] = [node('ES: late').element(), node('PET: work').element()]
  // Single pointer events instead of `dragAndDrop`, because the host has to change while the drag
  // is under way.
  const send = (type: string, over: Element) => {
    const { x, y } = over.getBoundingClientRect()
    const place = { clientX: x + 40, clientY: y + 40, pointerId: 1, bubbles: true }
    late.dispatchEvent(new PointerEvent(type, place))
  }
  send('pointerdown', late)
  send('pointermove', work)
  expect(linked).toEqual([])
  // Without `isBusy` the waiting drop may go ahead, and the new node changes the graph under the
  // running drag, which has to survive that.
  show({ graph: { ...open, nodes: [...open.nodes, makeMapNode('sea', 700, 300)] } })
  await expect.element(node('Code: sea')).toBeVisible()
  send('pointerup', work)
  await expect.poll(() => linked).toEqual(['cold', 'late'])
})

test('what was dropped last is carried out after the map is left, or holds the window no longer', async () => {
  const linked: string[] = []
  // In the first round the write of `cold` has begun and `lost` waits for it; in the second the
  // host is busy, so neither is begun.
  for (const isBusy of [false, true]) {
    let store = () => {}
    const linkNodes = async ({ id }: { id: string }) => {
      linked.push(id)
      await new Promise<void>((done) => {
        store = done
      })
    }
    root.render(
      <Screen {...{ isBusy, linkNodes }} canLinkNodes={(_one, { id }) => id === 'work'} />,
    )
    await userEvent.dragAndDrop(node('ES: cold'), node('PET: work'))
    await userEvent.dragAndDrop(node('ES: lost'), node('PET: work'))
    await clearPage()
    if (!isBusy) {
      // Ends the write of `cold`, which lets `lost` begin and put its own function into `store`.
      // The second call below ends that one.
      store()
      await expect.poll(() => linked).toEqual(['cold', 'lost'])
      store()
    }
    const writes: Promise<unknown>[] = []
    // Listeners run while the event is dispatched and add their promises to `detail`, so the list
    // can be awaited right after.
    dispatchEvent(new CustomEvent('lastwrites', { detail: writes }))
    expect(await Promise.all(writes)).toEqual([true])
  }
  // Still the two of the first round: what waited for the busy host was let go, and the promise
  // was kept from hanging.
  expect(linked).toEqual(['cold', 'lost'])
})

test('a theme card that was put onto another one goes back, and Control starts no drag', async () => {
  const linkNodes = vi.fn()
  const isTheme = (node: { kind: string }) => node.kind === 'pet'
  root.render(
    <Screen
      claims
      elasticLinking={isTheme}
      canLinkNodes={(source, target) => isTheme(source) && isTheme(target)}
      linkNodes={linkNodes}
    />,
  )
  const before = await settled(({ work }) => work !== undefined)
  // Control is held down over the whole drag and released after it; the same drag without it then
  // links once.
  await press('{Control>}')
  await userEvent.dragAndDrop(node('PET: home'), node('PET: work'))
  await press('{/Control}')
  expect(linkNodes).not.toHaveBeenCalled()
  await userEvent.dragAndDrop(node('PET: home'), node('PET: work'))
  expect(linkNodes).toHaveBeenCalledOnce()
  await clearPage()
  expect(wayFrom(stored(), 'home', 'work')).toEqual(wayFrom(before, 'home', 'work'))
})

test('the words beside the pointer follow Alt at once, and Escape ends the drag', async () => {
  const linkNodes = vi.fn()
  root.render(
    <Screen
      claims
      canLinkNodes={(source, target) => source.kind === 'es' && target.id === 'work'}
      dropText={(_target, _source, keys) => (keys?.alt ? 'Add' : 'Move')}
      linkNodes={linkNodes}
    />,
  )
  await expect.element(node('ES: cold')).toBeVisible()
  const [cold, work] = [node('ES: cold').element(), node('PET: work').element()]
  const send = (type: string, over: Element) => {
    const { x, y } = over.getBoundingClientRect()
    const place = { clientX: x + 40, clientY: y + 40, pointerId: 1, bubbles: true }
    cold.dispatchEvent(new PointerEvent(type, place))
  }
  send('pointerdown', cold)
  send('pointermove', work)
  const words = page.getByRole('status')
  await expect.element(words).toHaveTextContent('Move')
  // The pointer does not move here, so the words have to follow the key itself.
  await press('{Alt>}')
  await expect.element(words).toHaveTextContent('Add')
  await press('{/Alt}')
  await expect.element(words).toHaveTextContent('Move')
  // Pointer events made by hand do not move the focus, and the map hears Escape only from within.
  cold.focus()
  await press('{Escape}')
  // Lets go over a valid target, which would link if the drag were still alive.
  send('pointerup', work)
  await expect.element(words).not.toBeInTheDocument()
  expect(linkNodes).not.toHaveBeenCalled()
})

test('after a drag that another window took away, the next press counts', async () => {
  const onClick = vi.fn()
  root.render(<Screen nodeAction={({ id }) => ({ label: `Fold ${id}`, icon: 'plus', onClick })} />)
  await expect.element(node('PET: work')).toBeVisible()
  const work = node('PET: work').element()
  const { x, y } = work.getBoundingClientRect()
  for (const [type, way] of [
    ['pointerdown', 40],
    ['pointermove', 60],
  ] as const) {
    const place = { clientX: x + way, clientY: y + 40, pointerId: 1, bubbles: true }
    work.dispatchEvent(new PointerEvent(type, place))
  }
  // The window loses the front and no `pointerup` ever comes, so the map has to end the drag by
  // itself.
  dispatchEvent(new Event('blur'))
  await settled((places) => places.work !== undefined)
  await node('Fold work').click()
  expect(onClick).toHaveBeenCalledOnce()
})

test('statements from elsewhere on the screen can be dropped on a personal theme, and nowhere else', async () => {
  const stop = installDragGuard()
  const dropOnNode = vi.fn()
  root.render(
    <>
      <button
        type="button"
        draggable
        onDragStart={({ dataTransfer }) =>
          dataTransfer.setData('application/x-kelpwick-map-statements', '[]')
        }
      >
        Said
      </button>
      <Screen
        canDropOnNode={({ id }) => id === 'work'}
        dropOnNode={dropOnNode}
        dropText={({ label }) => `Move to “${label}”`}
      />
    </>,
  )
  const said = page.getByText('Said')
  await expect.element(node('PET: work')).toBeVisible()
  // Both drops must be refused: `home` by `canDropOnNode`, and the empty paper because there is no
  // node under the pointer.
  await userEvent.dragAndDrop(said, node('PET: home'))
  await userEvent.dragAndDrop(said, page.getByRole('application'), {
    targetPosition: { x: 20, y: 20 },
  })
  expect(dropOnNode).not.toHaveBeenCalled()
  await userEvent.dragAndDrop(said, node('PET: work'))
  expect(dropOnNode.mock.calls.map(([{ id }]) => id)).toEqual(['work'])
  // The marks for a running drag and for its target must be gone from the page after the last
  // drop.
  expect(document.querySelector('[data-map-dragging], [data-map-drop-target]')).toBeNull()
  stop()
})
