/*
 * Drives the game's sound with fake clips, so that what would be heard can be read from their
 * paused flags. Before each test a factory collects the clips as they are made, and a spy takes
 * the report of a failure. The tests switch sound and phase, send cues, and compare the names of
 * the unpaused clips. No clip exists until the sound is first enabled, so each test begins with
 * that call.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { RunnerSound } from './RunnerSound'

/**
 * The name is cut from the address of the file. Playing and pausing only flip the flag, so a fake
 * never ends by itself.
 */
const makeClip = (address: string) => ({
  name: /([a-z-]+)\.wav/.exec(address)?.[1] ?? '',
  paused: true,
  currentTime: 0,
  volume: 1,
  loop: false,
  play: vi.fn(async function (this: { paused: boolean }) {
    this.paused = false
  }),
  pause: vi.fn(function (this: { paused: boolean }) {
    this.paused = true
  }),
  removeAttribute: vi.fn(),
  load: vi.fn(),
})

let clips: ReturnType<typeof makeClip>[]
let sound: RunnerSound
const failed = vi.fn()

beforeEach(() => {
  clips = []
  failed.mockReset()
  sound = new RunnerSound((address) => {
    const clip = makeClip(address)
    clips.push(clip)
    return clip
  }, failed)
})

const clip = (name: string) => {
  const found = clips.find((each) => each.name === name)
  if (!found) throw new Error(`There is no ${name}.`)
  return found
}
const heard = () => clips.filter(({ paused }) => !paused).map(({ name }) => name)

test('music goes with the run, and begins anew with a new one', () => {
  sound.setEnabled(true)
  expect(heard()).toEqual([])
  sound.setPhase('running')
  expect(heard()).toEqual(['little-library'])
  clip('little-library').currentTime = 9
  sound.setPhase('paused')
  expect(heard()).toEqual([])
  sound.setPhase('running')
  expect(clip('little-library').currentTime).toBe(9)
  sound.setMusicEnabled(false)
  expect(heard()).toEqual([])
  sound.setMusicEnabled(true)
  sound.setPhase('losing')
  sound.cue('hit')
  expect(heard()).toEqual(['hit'])
  sound.setPhase('over')
  sound.cue('score')
  expect(heard()).toEqual([])
  sound.setPhase('running')
  expect(clip('little-library').currentTime).toBe(0)
})

test('what starts too late is silenced, and what is interrupted is no failure', async () => {
  sound.setEnabled(true)
  sound.setPhase('running')
  let start = () => undefined as undefined
  // This play stays pending until the test calls start, which unpauses the clip after the sound
  // was switched off. Only the check that RunnerSound makes after its wait can pause it again.
  clip('score').play.mockImplementationOnce(function (this: { paused: boolean }) {
    return new Promise<void>((resolve) => {
      start = () => {
        this.paused = false
        resolve()
      }
    })
  })
  sound.cue('score')
  sound.setEnabled(false)
  start()
  await vi.waitFor(() => expect(heard()).toEqual([]))

  sound.setEnabled(true)
  clip('jump').play.mockRejectedValueOnce(new DOMException('Paused meanwhile.', 'AbortError'))
  sound.cue('jump')
  await Promise.resolve()
  expect(heard()).toEqual(['little-library'])
  expect(failed).not.toHaveBeenCalled()
})

test('without sound the game is told once, and goes on in silence', async () => {
  sound.setEnabled(true)
  sound.setPhase('running')
  clip('jump').play.mockRejectedValue(new DOMException('No device.', 'NotSupportedError'))
  // Both plays begin before either rejection is handled. The first to be handled switches the
  // sound off, so the second isn't reported.
  sound.cue('jump')
  sound.cue('jump')
  await vi.waitFor(() => expect(failed).toHaveBeenCalledTimes(1))
  expect(heard()).toEqual([])
})

test('a closed game lets go of its media', () => {
  sound.setEnabled(true)
  const all = [...clips]
  sound.dispose()
  sound.setEnabled(true)
  for (const each of all) {
    expect(each.removeAttribute).toHaveBeenCalledWith('src')
    expect(each.load).toHaveBeenCalled()
  }
  // One tune and four effects: enabling after dispose made no new ones.
  expect(clips).toHaveLength(5)
})
