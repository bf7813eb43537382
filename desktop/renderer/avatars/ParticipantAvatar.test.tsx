/*
 * Renders avatars into the document and checks that they show either initials or a canvas whose
 * eyes follow the pointer. Each test mounts through `show`, sends made-up pointer events and polls
 * the state found at `__kwEyes`, because the eyes take time to arrive. The root is made anew at a
 * fixed place for each test, so pointer positions can be written as plain numbers.
 */
import { flushSync } from 'react-dom'
import { createRoot, type Root } from 'react-dom/client'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import '../frame/base.css'
import { ParticipantAvatar } from './ParticipantAvatar'

/**
 * In these tests `dx` is -0.5 with the pointer to the left, 0 when looking ahead and 0.5 with it
 * to the right. `loop` is expected to be false once the eyes rest.
 */
type Eyes = {
  dx: number
  dy: number
  blink: boolean
  dizzy: boolean
  hovered: boolean
  loop: boolean
}

const cat = 'cat:1;kind=grey'
let root: Root

beforeEach(() => {
  const place = document.body.appendChild(document.createElement('div'))
  // From 300, an avatar of 82 pixels reaches to 382 and has its middle at 341, the height used for
  // most pointer moves below.
  Object.assign(place.style, { position: 'fixed', left: '300px', top: '300px' })
  root = createRoot(place)
})
afterEach(() => {
  root.unmount()
  vi.restoreAllMocks()
})

const avatar = () => document.querySelector<HTMLElement>('[data-avatar-id]')
const canvas = () => document.querySelector('canvas')
const eyes = () => (canvas() as unknown as { __kwEyes: { get(): Eyes } }).__kwEyes.get()

async function show(picture: React.ReactNode) {
  // With its effects: the pointer moves only once.
  flushSync(() => root.render(picture))
  await expect.poll(avatar).not.toBeNull()
}

function movePointer(x: number, y: number) {
  const init = { clientX: x, clientY: y, bubbles: true }
  // The target is the body wherever the pointer is meant to be, so only the coordinates tell what
  // it is over.
  document.body.dispatchEvent(new PointerEvent('pointermove', init))
}

/**
 * The first and the last word count, a full stop parts words too, and a name without letters
 * leaves a dot.
 */
const names: [name: string, shown: string][] = [
  ['speaker.two', 'ST'],
  ['Ana Maria de Souza', 'AS'],
  ['amina', 'A'],
  [' - ', '·'],
]
for (const [name, shown] of names) {
  test(`“${name}” without a token shows ${shown}`, async () => {
    await show(<ParticipantAvatar name={name} avatarId="participant-avatar-17" />)
    expect(avatar()?.textContent).toBe(shown)
    expect(avatar()?.dataset.avatarId).toBe('participant-avatar-17')
    expect(canvas()).toBeNull()
  })
}

test('the eyes turn to the pointer, rest there, and turn back when it leaves', async () => {
  await show(<ParticipantAvatar name="" avatarId={cat} size={82} />)
  movePointer(375, 341)
  await expect.poll(eyes).toMatchObject({ dx: 0.5, dy: 0, hovered: true, loop: false })
  // 600 lies well beyond the right edge at 382, so the hover ends.
  movePointer(600, 341)
  await expect.poll(eyes).toMatchObject({ dx: 0, dy: 0, hovered: false, loop: false })
})

test('the whole row around a token draws its eyes', async () => {
  await show(
    <div data-inline-root="" style={{ width: 400 }}>
      <ParticipantAvatar name="" avatarId={cat} />
    </div>,
  )
  // The avatar itself ends at 340, but the row is 400 wide and reaches to 700, so 650 still counts
  // as over it.
  movePointer(650, 310)
  await expect.poll(eyes).toMatchObject({ dx: 0.5, hovered: true })
})

test('the eyes turn back when the pointer leaves the window', async () => {
  await show(<ParticipantAvatar name="" avatarId={cat} size={82} eyes="near" />)
  movePointer(250, 341)
  await expect.poll(eyes).toMatchObject({ dx: -0.5, loop: false })
  // `pointerleave` doesn't bubble by nature, so it is sent to the root element itself.
  document.documentElement.dispatchEvent(new PointerEvent('pointerleave'))
  await expect.poll(eyes).toMatchObject({ dx: 0, hovered: false, loop: false })
})

test('the eyes turn back and stay still once the computer is asked for less motion', async () => {
  await show(<ParticipantAvatar name="" avatarId={cat} size={82} eyes="anywhere" />)
  movePointer(375, 341)
  await expect.poll(eyes).toMatchObject({ dx: 0.5, loop: false })
  // Changed only after the eyes have turned once: a setting read just at the start would not pass.
  vi.spyOn(window, 'matchMedia').mockReturnValue({ matches: true } as MediaQueryList)
  movePointer(250, 341)
  await expect.poll(eyes).toMatchObject({ dx: 0, loop: false })
})

test('a token whose eyes are off looks ahead', async () => {
  await show(
    <>
      <ParticipantAvatar name="" avatarId={cat} eyes="off" />
      <ParticipantAvatar name="" avatarId={cat} eyes="anywhere" />
    </>,
  )
  movePointer(700, 320)
  // Functions, not values, so that each call reads afresh. The second pair of eyes is awaited
  // first, which shows that the move was handled before the first pair is checked for having
  // stayed at 0.
  const [still, following] = [...document.querySelectorAll('canvas')].map(
    (one) => () => (one as unknown as { __kwEyes: { get(): Eyes } }).__kwEyes.get(),
  )
  await expect.poll(() => following?.().dx).toBe(0.5)
  expect(still?.().dx).toBe(0)
})
