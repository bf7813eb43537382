/*
 * Plays passages through the real audio provider while the test decides when each transcript
 * arrives. Loads are held open in `answers` and resolved out of order, which shows that a late
 * answer neither replaces the passage asked for last nor starts one after a stop. `Screen` hands
 * the hook's newest value out to the test through `audio`.
 */
import { MemoryRouter } from 'react-router'
import { expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import type { TranscriptDocument } from '../../../shared/transcript/transcriptDocument'
import { api } from '../../../testing/api'
import { makeAnnotation } from '../../../testing/makeAnnotation'
import { makeInterview, makeStudy } from '../../../testing/makeProject'
import { makeSilence } from '../../../testing/makeSilence'
import { makeDocument } from '../../../testing/makeTurn'
import { root } from '../../../testing/pageRoot'
import { SharedAudioProvider } from '../../audio/SharedAudioProvider'
import { type PassageAudio, usePassageAudio } from './usePassageAudio'

/**
 * `vi.mock` is lifted above the imports, so its factory can only use what is hoisted with it.
 * `src` is read at each call and can be filled in later.
 */
const tape = vi.hoisted(() => ({ src: '' }))
vi.mock('../../audio/recordingSource', () => ({ recordingSource: () => tape.src }))

const project = makeStudy({
  transcripts: [
    makeInterview({ id: 'Ann', audio_file_id: 'tape' }),
    makeInterview({ id: 'Ben', audio_file_id: 'tape' }),
    makeInterview({ id: 'Silent', audio_file_id: null }),
  ],
})
const passage = (id: string) =>
  makeAnnotation({ id, transcript_id: id, segment_id: 'turn-1', quote: 'We waited.' })
const opened = vi.fn(async () => undefined)
/**
 * Written anew at each render, so the polls below must read it through a function.
 */
let audio: PassageAudio

function Screen() {
  audio = usePassageAudio(project, opened, () => undefined)
  return null
}

test('of the passages that are asked for, the last one is heard, and none after one has left', async () => {
  tape.src = makeSilence(20)
  const answers = new Map<string, () => void>()
  const answer = (id: string) => answers.get(id)?.()
  api.transcript.load.mockImplementation(
    (_projectId, id) =>
      new Promise<TranscriptDocument>((resolve) => {
        answers.set(id, () => resolve(makeDocument({ text: 'We waited.', end: 9 })))
      }),
  )
  root.render(
    <MemoryRouter>
      <SharedAudioProvider>
        <Screen />
      </SharedAudioProvider>
    </MemoryRouter>,
  )
  await expect.poll(() => audio).toBeDefined()
  // Browsers may refuse to play sound before the page has had a user gesture.
  await userEvent.click(document.body)

  void audio.toggle(passage('Ann'))
  void audio.toggle(passage('Ben'))
  await expect.poll(() => answers.size).toBe(2)
  answer('Ben')
  await expect.poll(() => audio.playingId).toBe('Ben')
  answer('Ann')
  // Silent has no recording: asking for it pauses Ben at once, and its answer leads to `opened`
  // instead of to playback.
  void audio.toggle(passage('Silent'))
  await expect.poll(() => answers.size).toBe(3)
  expect(audio.playingId).toBe('')
  answer('Silent')
  await expect.poll(() => opened.mock.calls).toEqual([[passage('Silent'), { autoPlay: false }]])

  void audio.toggle(passage('Ann'))
  // Ann was loaded before, so `answers` stays at three entries and its size can't tell that the
  // new load has begun.
  await expect.poll(() => audio.loadingId).toBe('Ann')
  audio.stop()
  answer('Ann')
  await expect.poll(() => audio.loadingId).toBe('')
  expect(audio.playingId).toBe('')
})
