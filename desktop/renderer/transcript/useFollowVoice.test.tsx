import { flushSync } from 'react-dom'
import { MemoryRouter } from 'react-router'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { makeDocument } from '../../testing/makeTurn'
import { root } from '../../testing/pageRoot'
import { SharedAudioProvider } from '../audio/SharedAudioProvider'
import { useSharedAudio } from '../audio/useSharedAudio'
import { OpenTranscript } from './OpenTranscript'
import { revealAudioPassage } from './revealAudioPassage'
import { useFollowVoice } from './useFollowVoice'

vi.mock('./revealAudioPassage')

const src = 'kw-audio://tea/tape'
const turns = [{ start: 0 }, { start: 10 }, { start: 20 }]
const transcript = new OpenTranscript('tea', 'ruth', makeDocument(...turns))
let session: ReturnType<typeof useSharedAudio>['session']

function Lines({ id, isMomentHeard }: { id: string; isMomentHeard: boolean }) {
  session = useSharedAudio().session
  useFollowVoice({ transcript, src, heard: { id, playing: true }, isMomentHeard })
  return transcript.getDocument().segments.map((turn) => <p key={turn.id} id={`seg-${turn.id}`} />)
}

/** The voice comes to a turn. */
const hear = (id: string, isMomentHeard = false) =>
  flushSync(() =>
    root.render(
      <MemoryRouter>
        <SharedAudioProvider>
          <Lines id={id} isMomentHeard={isMomentHeard} />
        </SharedAudioProvider>
      </MemoryRouter>,
    ),
  )
const shown = () => vi.mocked(revealAudioPassage).mock.calls.map(([line]) => line?.id)

beforeEach(() => {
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
  expect(shown()).toEqual(['seg-turn-1'])
  vi.advanceTimersByTime(200)
  hear('turn-3')
  expect(shown()).toEqual(['seg-turn-1', 'seg-turn-3'])
})

test('a moment that is heard to get to know a speaker moves nothing', () => {
  hear('turn-1')
  hear('turn-3', true)
  expect(shown()).toEqual(['seg-turn-1'])
})

test('a place chosen in the player is shown at once, also after the wheel', () => {
  hear('turn-1')
  dispatchEvent(new WheelEvent('wheel'))
  session.activate(src)
  session.scrub(12)
  session.scrub(22)
  vi.advanceTimersByTime(70)
  expect(shown()).toEqual(['seg-turn-1', 'seg-turn-3'])
})
