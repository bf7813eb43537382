/*
 * Plays quotes from one interview through the real shared audio provider and follows what the hook
 * reports and what the session does. The steps build on each other in one mounted screen, so each
 * starts from the playback that the one before left behind.
 */
import { flushSync } from 'react-dom'
import { MemoryRouter } from 'react-router'
import { expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { makeSilence } from '../../testing/makeSilence'
import { makeDocument } from '../../testing/makeTurn'
import { root } from '../../testing/pageRoot'
import { SharedAudioProvider } from './SharedAudioProvider'
import { type MapAudition, useMapAudio } from './useMapAudio'
import { type SharedAudio, useSharedAudio } from './useSharedAudio'

/**
 * Hoisted because the mock factory below is moved above the imports and reads it. The source is
 * filled in before the first render.
 */
const tape = vi.hoisted(() => ({ src: '' }))
vi.mock('./recordingSource', () => ({ recordingSource: () => tape.src }))

let shared: SharedAudio
let audition: MapAudition

function Screen() {
  shared = useSharedAudio()
  audition = useMapAudio('tea')
  return null
}

const word = (text: string, start: number) => ({ id: text, text, start, end: start + 0.3 })
const interview = makeDocument({
  text: 'We waited long.',
  start: 2,
  end: 20,
  words: [word('We', 2), word('waited', 5), word('long', 9)],
})
/** What follows from a press follows at once, before any timer. */
const play = (quote: string) =>
  flushSync(() => audition.toggle(quote, interview, { segment_id: 'turn-1', quote }, 'tape'))
const heard = () => shared.session.getSnapshot()

test('only the quoted words are heard, unless somebody seeks meanwhile', async () => {
  tape.src = makeSilence(30)
  root.render(
    <MemoryRouter>
      <SharedAudioProvider>
        <Screen />
      </SharedAudioProvider>
    </MemoryRouter>,
  )
  await expect.poll(() => audition).toBeDefined()
  // Browsers may refuse to play sound until the page has been clicked.
  await userEvent.click(document.body)

  play('waited')
  await expect.poll(() => audition.playingId).toBe('waited')
  expect(heard().time).toBeGreaterThanOrEqual(4.8)
  // The clip ends 0.15 seconds after its last word, at about 5.45, well before the next word at 9.
  await expect.poll(() => audition.clipId).toBe('')
  expect(heard()).toMatchObject({ playing: false })
  expect(heard().time).toBeLessThan(7)

  // These letters are no word of the turn, so it is heard from its beginning.
  play('tea')
  await expect.poll(() => audition.message).toBe('Playing from the start of the passage.')
  play('long')
  await expect.poll(() => audition.playingId).toBe('long')
  // A seek from elsewhere raises the session's revision past the clip's. The clip is let go
  // without a pause, so the sound goes on.
  shared.session.seek(15, true)
  await expect.poll(() => audition.clipId).toBe('')
  expect(heard().playing).toBe(true)

  play('We waited long')
  await expect.poll(() => audition.playingId).toBe('We waited long')
  play('We waited long')
  await expect.poll(() => heard().playing).toBe(false)
})
