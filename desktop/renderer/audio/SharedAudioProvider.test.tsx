import { MemoryRouter, type NavigateFunction, useNavigate } from 'react-router'
import { beforeEach, expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { makeSilence } from '../../testing/makeSilence'
import { root } from '../../testing/pageRoot'
import { SharedAudioProvider } from './SharedAudioProvider'
import { ownerInFront, type SharedAudio, useSharedAudio } from './useSharedAudio'

const src = makeSilence(60)
let shared: SharedAudio
let navigate: NavigateFunction

function Screen() {
  shared = useSharedAudio()
  navigate = useNavigate()
  return null
}

beforeEach(async () => {
  root.render(
    <MemoryRouter initialEntries={['/projects/tea/transcript/ruth']}>
      <SharedAudioProvider>
        <Screen />
      </SharedAudioProvider>
    </MemoryRouter>,
  )
  await userEvent.click(document.body)
  await expect.poll(() => shared?.session.audio.isConnected).toBe(true)
})
const isPlaying = () => !shared.session.audio.paused
const owner = (id: string, passive = false) => ({ id, src, passive })
async function play() {
  shared.session.activate(src)
  shared.session.toggle()
  await expect.poll(isPlaying).toBe(true)
}

test('playback goes on between the screens of a project, and ends with it', async () => {
  shared.register(owner('editor'))
  await play()
  const { session } = shared
  await navigate('/projects/tea/studio')
  await expect.poll(() => session.getSnapshot().time).toBeGreaterThan(0.3)
  expect(isPlaying()).toBe(true)
  await navigate('/projects/coffee')
  await expect.poll(isPlaying).toBe(false)
  await play()
  await navigate('/settings')
  await expect.poll(isPlaying).toBe(false)
})

test('playback pauses when nobody is left to hear it, but not for a change of screens', async () => {
  const leave = shared.register(owner('editor'))
  await play()
  leave()
  const leaveAgain = shared.register(owner('studio', true))
  await expect.poll(() => shared.session.getSnapshot().time).toBeGreaterThan(0.3)
  expect(isPlaying()).toBe(true)
  leaveAgain()
  await expect.poll(isPlaying).toBe(false)
})

test('the newest owner that is not passive is in front, until it leaves', async () => {
  const inFront = () => ownerInFront(shared.owners)?.id
  shared.register(owner('editor'))
  const close = shared.register(owner('dialog'))
  shared.register(owner('workspace', true))
  await expect.poll(inFront).toBe('dialog')
  close()
  await expect.poll(inFront).toBe('editor')
  shared.register(owner('silent'))
  shared.register(owner('editor'))
  await expect
    .poll(() => shared.owners.map(({ id }) => id))
    .toEqual(['workspace', 'silent', 'editor'])
})
