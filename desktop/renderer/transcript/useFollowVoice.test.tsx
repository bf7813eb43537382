/*
 * Runs the voice-following hook in a bare component and checks which turns it brings into view.
 * Rendering again with another id stands for the voice reaching that turn, while the audio
 * session, caught during render, lets a test seek and scrub. Whatever is revealed is logged in
 * `shown`, so a missing entry means the page was left alone.
 */
import { flushSync } from 'react-dom'
import { MemoryRouter } from 'react-router'
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { makeDocument } from '../../testing/makeTurn'
import { root } from '../../testing/pageRoot'
import { SharedAudioProvider } from '../audio/SharedAudioProvider'
import { useSharedAudio } from '../audio/useSharedAudio'
import { OwnWay } from './OwnWay'
import { useFollowVoice } from './useFollowVoice'

const src = 'kw-audio://tea/tape'
/**
 * Words lie 100 seconds apart: "And" at 30, "then" at 130, "rain" at 230.
 */
const words = ['And', 'then', 'rain'].map((text, at) => {
  const start = 30 + 100 * at
  return { id: text, text, start, end: start + 1 }
})
const long = { start: 30, end: 300, text: 'And then rain.', words }
const { segments } = makeDocument({ start: 0 }, { start: 10 }, { start: 20 }, long)
let ownWay: OwnWay
let shown: string[]
let session: ReturnType<typeof useSharedAudio>['session']

function Lines({ id, isStill }: { id: string; isStill: boolean }) {
  session = useSharedAudio().session
  useFollowVoice({
    getTurns: () => segments,
    src,
    heard: { id, playing: true },
    ownWay,
    isStill,
    // The number is a letter offset in the turn's text, not seconds: 4 for "then", 9 for "rain".
    // At the start of a turn no word is passed, and the id stands alone.
    reveal: (segmentId, word) => shown.push(`${segmentId}${word ? ` at ${word.start}` : ''}`),
  })
  return null
}

/** The voice comes to a turn. */
const hear = (id: string, isStill = false) =>
  flushSync(() =>
    root.render(
      <MemoryRouter>
        <SharedAudioProvider>
          <Lines id={id} isStill={isStill} />
        </SharedAudioProvider>
      </MemoryRouter>,
    ),
  )

beforeEach(() => {
  ownWay = new OwnWay()
  shown = []
  vi.useFakeTimers({ toFake: ['performance', 'setTimeout', 'clearTimeout'] })
})
afterEach(() => {
  vi.useRealTimers()
})

test('whoever turns the wheel is left where they are for seven seconds', () => {
  hear('turn-1')
  dispatchEvent(new WheelEvent('wheel'))
  vi.advanceTimersByTime(6900)
  hear('turn-2')
  expect(shown).toEqual(['turn-1'])
  // Now 7100 ms have passed since the wheel. Turn-2, reached during the hold, is not shown
  // afterwards.
  vi.advanceTimersByTime(200)
  hear('turn-3')
  expect(shown).toEqual(['turn-1', 'turn-3'])
})

test('a moment that is heard to get to know a speaker moves nothing', () => {
  hear('turn-1')
  hear('turn-3', true)
  expect(shown).toEqual(['turn-1'])
})

test('the page stays while a menu is open or words are chosen, and then goes on', () => {
  const menu = document.createElement('div')
  menu.role = 'menu'
  menu.textContent = 'Who says line 3?'
  onTestFinished(() => menu.remove())
  document.body.append(menu)
  hear('turn-1')
  menu.role = null
  getSelection()?.selectAllChildren(menu)
  hear('turn-2')
  getSelection()?.removeAllRanges()
  hear('turn-3')
  expect(shown).toEqual(['turn-3'])
})

test('a place chosen in the player is shown at once, also after the wheel', () => {
  hear('turn-1')
  dispatchEvent(new WheelEvent('wheel'))
  session.activate(src)
  session.scrub(12)
  // 22 falls in the turn that starts at 20; the turn at 12 is skipped, as the second scrub comes
  // before any time has passed.
  session.scrub(22)
  vi.advanceTimersByTime(70)
  expect(shown).toEqual(['turn-1', 'turn-3'])
})

test('a long answer is followed word by word, but not while the person scrolls by keys', () => {
  hear('turn-4')
  session.activate(src)
  session.seek(131, true, false)
  dispatchEvent(new KeyboardEvent('keydown', { key: 'PageDown' }))
  session.seek(231, true, false)
  expect(shown).toEqual(['turn-4', 'turn-4 at 4'])
  // A seek respects the hold that PageDown began, whereas a scrub ends it.
  session.scrub(232)
  vi.advanceTimersByTime(70)
  expect(shown.at(-1)).toBe('turn-4 at 9')
})

test('whoever starts the voice from a text hears it in view, until the next key there', () => {
  const field = document.createElement('textarea')
  onTestFinished(() => field.remove())
  document.body.append(field)
  field.focus()
  hear('turn-1')
  hear('turn-2')
  // This is no scrolling key: turn-3 stays away because the person is now writing.
  field.dispatchEvent(new KeyboardEvent('keydown', { key: 't', bubbles: true }))
  hear('turn-3')
  expect(shown).toEqual(['turn-1', 'turn-2'])
})
