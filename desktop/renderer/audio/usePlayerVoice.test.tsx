/*
 * Renders the hook in a bare component and reads the voice that its latest render returned. The
 * profile and the loudness come from mocked calls and arrive after the first render, so results
 * are polled for. The cases cover how the sources are combined, how announced names take effect,
 * and when no voice is given.
 */
import { createRoot, type Root } from 'react-dom/client'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { NamedInterview, ProjectDetail } from '../../shared/study/projectRecords'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { api } from '../../testing/api'
import { makeDocument } from '../../testing/makeTurn'
import { announceProfile } from '../avatars/interviewerProfile'
import type { PlayerVoice } from './PlayerVoice'
import { usePlayerVoice } from './usePlayerVoice'

let root: Root
let voice: PlayerVoice | undefined

interface HearProps {
  project: ProjectDetail
  doc: TranscriptDocument | null
}
function Hear({ project, doc }: HearProps) {
  voice = usePlayerVoice({ project, transcriptId: 'ruth', doc })
  return null
}

const interview = {
  id: 'ruth',
  title: 'Interview 01',
  participant: 'Ruth',
  audio_file_id: 'tape',
  color: null,
}
const study = {
  id: 'tea',
  researcher_name: 'Sam Lee',
  interviewer_name: null,
  transcripts: [interview as NamedInterview],
} as ProjectDetail
const doc = {
  ...makeDocument(
    { speaker: 'Sam', start: 0, end: 2, text: 'Why was that?' },
    { speaker: 'Ruth', start: 8, end: 20, text: 'It was the long drive home.' },
    { speaker: 'Sam', start: 26, end: 28, text: 'I see.' },
  ),
  participant_pseudonym: 'Participant',
}

beforeEach(() => {
  api.profile.get.mockResolvedValue({ name: 'Sam Lee', avatarId: null })
  // Loud from 20 seconds on.
  const levels = String.fromCharCode(...Array.from({ length: 30 }, (_, at) => (at < 20 ? 0 : 255)))
  // There is one level a second, so the gap from 2 to 8 falls on zeros and stays a silence, while
  // the gap from 20 to 26 falls on full levels and is left out.
  api.audio.waveform.mockResolvedValue({ rate: 1, duration: 30, levels: btoa(levels) })
  root = createRoot(document.createElement('div'))
})
// Clearing `voice` keeps one test's result from satisfying the next one's polls, and clearing the
// mocks resets the call count that the last test reads.
afterEach(() => {
  root.unmount()
  vi.clearAllMocks()
  voice = undefined
})

test('an interview’s voice is found in its words, its sound and its study', async () => {
  root.render(<Hear project={study} doc={doc} />)
  await expect
    .poll(() => [voice?.silences, voice?.sentences])
    .toEqual([[{ start: 2, end: 8 }], [0, 8, 26]])
  expect(voice).toMatchObject({
    name: 'Ruth',
    rate: 1,
    asker: { name: 'Sam Lee', other: false, label: 'Sam' },
    turns: [{ voice: 'interviewer' }, { voice: 'participant' }, { voice: 'interviewer' }],
  })
  // A correction that changes words but no times or speakers has to keep the very same arrays, so
  // that whatever depends on their identity isn't worked out again. The idle wait gives postponed
  // work its chance to replace them.
  const { turns, sentences } = voice ?? {}
  const [first, ...others] = doc.segments
  const corrected = { ...doc, segments: [{ ...first, text: 'Why?' } as never, ...others] }
  root.render(<Hear project={study} doc={corrected} />)
  await new Promise((settled) => requestIdleCallback(settled))
  expect([voice?.turns === turns, voice?.sentences === sentences]).toEqual([true, true])
})

test('another name for whoever asks reaches the player at once, and only in its own study', async () => {
  root.render(<Hear project={study} doc={doc} />)
  // The fetched profile has to be in before anything is announced: both set the same state, and a
  // late answer would bring the old name back.
  await expect.poll(() => voice?.asker?.name).toBe('Sam Lee')
  // This study isn't the one shown, so its name is passed over and the profile's still counts.
  announceProfile({ study: { projectId: 'coffee', name: 'Rosa', avatarId: null } })
  announceProfile({ profile: { name: 'Sam L.', avatarId: null } })
  await expect.poll(() => voice?.asker).toMatchObject({ name: 'Sam L.', other: false })
  announceProfile({ study: { projectId: 'tea', name: 'Rosa', avatarId: null } })
  await expect.poll(() => voice?.asker).toMatchObject({ name: 'Rosa', other: true })
})

test('without a recording, or before the words are there, there is no voice', async () => {
  root.render(<Hear project={study} doc={null} />)
  // `voice` starts out undefined, so the check would pass before any render. The request for
  // loudness goes out even without a document, which shows that the hook has run.
  await expect.poll(() => api.audio.waveform.mock.calls.length).toBeGreaterThan(0)
  expect(voice).toBeUndefined()
  const silent = { ...interview, audio_file_id: null } as NamedInterview
  root.render(<Hear project={{ ...study, transcripts: [silent] }} doc={doc} />)
  await new Promise((settled) => requestIdleCallback(settled))
  expect(voice).toBeUndefined()
})
