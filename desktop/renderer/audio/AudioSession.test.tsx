/*
 * Runs the audio session against a real audio element with generated silence, and checks its
 * snapshot beside the element's own state. Each test gets a new element and session, so positions,
 * speed and counts start afresh. The cases turn on timing: until a recording's metadata has
 * arrived, seeks and plays are held, and answers to an earlier load must not touch the next. What
 * the element does later is awaited by polling, while what the session publishes itself is read at
 * once.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { makeSilence } from '../../testing/makeSilence'
import { type AudioSession, createAudioSession } from './AudioSession'

const long = makeSilence(300)
const short = makeSilence(60)
const missing = `${location.origin}/no-such-recording.wav`
let session: AudioSession

beforeAll(async () => {
  // The browser plays nothing to someone who has touched nothing yet.
  await userEvent.click(document.body)
})
beforeEach(() => {
  session = createAudioSession(new Audio())
})
afterEach(() => {
  session.dispose()
  vi.restoreAllMocks()
})

const now = () => session.getSnapshot()
async function open(src: string) {
  session.activate(src)
  // `activate` sets the duration back to 0, so a value above that belongs to the recording just
  // opened.
  await expect.poll(() => now().duration).toBeGreaterThan(0)
}

test('each recording is found again where it was left, and only one plays', async () => {
  await open(long)
  session.seek(40, true)
  await expect.poll(() => now().time).toBeGreaterThan(40.1)
  const left = now().time
  await open(short)
  expect(now()).toMatchObject({ src: short, time: 0, playing: false })
  expect(session.audio.paused).toBe(true)
  expect(session.position(long)).toBe(left)
  await open(long)
  // Polled because the duration can be published before the metadata event, which is what moves
  // the element to the held place.
  await expect.poll(() => session.audio.currentTime).toBeCloseTo(left)
  expect(now()).toMatchObject({ time: left, playing: false })
})

test('a seek made too early is shown at once, held, and lands when it can', async () => {
  session.activate(long)
  session.seek(500, false)
  expect(now()).toMatchObject({ time: 500, seekRevision: 1, duration: 0 })
  // The element still stands at 0. While a seek is held its reports are ignored, or this one would
  // overwrite the 500.
  session.audio.dispatchEvent(new Event('timeupdate'))
  expect(now().time).toBe(500)
  // The held 500 is cut to the duration less 0.01, so 300 gives 299.99.
  await expect.poll(() => now().time).toBe(299.99)
  expect(session.audio.currentTime).toBe(299.99)
  expect(session.position(long)).toBe(299.99)
})

test('play pressed while a recording loads plays it then, unless pressed again', async () => {
  session.activate(long)
  session.toggle()
  await expect.poll(() => now().playing).toBe(true)
  session.activate(short)
  session.toggle()
  // The first press marks the held seek to play, the second takes that back, so it lands without
  // playing.
  session.toggle()
  await expect.poll(() => now().duration).toBe(60)
  expect([now().playing, session.audio.paused]).toEqual([false, true])
})

test('what was asked of an earlier recording does no harm to the next', async () => {
  await open(long)
  const refusals: ((reason: DOMException) => void)[] = []
  // Keeps each `play` unanswered, so that the test can refuse them later and in the order it
  // wants.
  vi.spyOn(session.audio, 'play').mockImplementation(
    () => new Promise((_resolve, reject) => refusals.push(reject)),
  )
  session.toggle()
  await open(short)
  session.toggle()
  const [earlier, later] = refusals
  // Opening the second recording raised the generation, so this refusal, though a real one, is
  // dropped.
  earlier?.(new DOMException('', 'NotAllowedError'))
  await Promise.resolve()
  expect(now().error).toBe(false)
  // This one belongs to the present recording, but an interruption doesn't count as a failure.
  later?.(new DOMException('', 'AbortError'))
  await Promise.resolve()
  expect(now().error).toBe(false)
  session.toggle()
  refusals[2]?.(new DOMException('', 'NotAllowedError'))
  await expect.poll(() => now().error).toBe(true)
})

test('a recording that failed is loaded again when it is asked for again', async () => {
  session.activate(missing)
  await expect.poll(() => now().error).toBe(true)
  const load = vi.spyOn(session.audio, 'load')
  session.activate(missing)
  expect([load.mock.calls.length, now().error]).toEqual([1, false])
  // The error was cleared by the call before, so the recording counts as loading and isn't loaded
  // again.
  session.activate(missing)
  expect(load).toHaveBeenCalledOnce()
  await expect.poll(() => now().error).toBe(true)
})

test('the speed is one of the list, and stays for the next recording', async () => {
  await open(long)
  // 3 isn't among the speeds, so the call changes nothing.
  session.setRate(3)
  expect(now().rate).toBe(1)
  session.setRate(0.75)
  await open(short)
  // Loading sets an element's speed back to its default, so the session has to apply 0.75 again
  // once the metadata is there.
  expect([now().rate, session.audio.playbackRate]).toEqual([0.75, 0.75])
})

test('seeks stay inside the recording, and only deliberate ones are announced', async () => {
  const heard = vi.fn()
  session.onSeek(heard)
  // Nothing is loaded yet, so there is no recording to move in. The negative and the NaN seek
  // below are dropped too, without being counted.
  session.seek(5, false)
  await open(short)
  session.seek(-1, false)
  session.seek(Number.NaN, false)
  expect([now().seekRevision, heard.mock.calls]).toEqual([0, []])
  // Not deliberate: it moves and is counted, but listeners don't hear of it.
  session.seek(5, false, false)
  expect([now().seekRevision, heard.mock.calls]).toEqual([1, []])
  session.scrub(-1)
  expect(now().time).toBe(0)
  session.scrub(10_000)
  expect(now().time).toBe(59.99)
  // Listeners get the place that was asked for, 60, while the snapshot shows where it landed,
  // 59.99.
  expect(heard.mock.calls).toEqual([
    [short, 0],
    [short, 60],
  ])
})

test('a recording heard to its end is left there', async () => {
  await open(short)
  session.seek(59.8, true)
  await expect.poll(() => session.audio.ended).toBe(true)
  await expect.poll(() => now()).toMatchObject({ playing: false, time: 60 })
  await open(long)
  await open(short)
  // The end was remembered as 60, but coming back lands 0.01 before it, as any seek to the end
  // does.
  await expect.poll(() => now().time).toBe(59.99)
})
