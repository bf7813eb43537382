/*
 * Follows one interview through the player that WorkspaceAudio shows: absent at first, present
 * with its mark while it plays, gone while another owner holds the audio, back again, then failing
 * to load. The steps share one session and build on each other, so their order matters.
 */
import { flushSync } from 'react-dom'
import { createRoot } from 'react-dom/client'
import { MemoryRouter } from 'react-router'
import { expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import { api } from '../../testing/api'
import { makeAnnotation } from '../../testing/makeAnnotation'
import { makeCode } from '../../testing/makeCode'
import { makeSilence } from '../../testing/makeSilence'
import { makeDocument } from '../../testing/makeTurn'
import { SharedAudioProvider } from './SharedAudioProvider'
import { type SharedAudio, useSharedAudio } from './useSharedAudio'
import { WorkspaceAudio } from './WorkspaceAudio'

// The page of a test has no recordings of its own.
const tape = vi.hoisted(() => ({ src: '' }))
// The address is read anew at each call, so a test can change it between steps. Mocks are lifted
// above the imports, which is why `tape` has to be hoisted as well.
vi.mock('./recordingSource', () => ({ recordingSource: () => tape.src }))

const project = {
  id: 'tea',
  transcripts: [{ id: 'ruth', title: 'Ruth', audio_file_id: 'tape' }],
} as ProjectDetail
let shared: SharedAudio

function Screen() {
  // Hands the shared audio out of React, so that the test can drive the session directly.
  shared = useSharedAudio()
  return <WorkspaceAudio project={project} />
}

test('an interview that plays stays in reach with its marks, unless a screen wants the audio', async () => {
  tape.src = makeSilence(60)
  api.transcript.load.mockResolvedValue(makeDocument({ text: 'The long drive home.', end: 50 }))
  api.codebook.list.mockResolvedValue([makeCode()])
  api.annotations.list.mockResolvedValue([
    makeAnnotation({ transcript_id: 'ruth', quote: 'drive', code_ids: ['home'] }),
  ])
  const root = createRoot(document.body.appendChild(document.createElement('div')))
  flushSync(() =>
    root.render(
      <MemoryRouter>
        <SharedAudioProvider>
          <Screen />
        </SharedAudioProvider>
      </MemoryRouter>,
    ),
  )
  const player = page.getByRole('region', { name: 'Interview audio' })
  expect(player.elements()).toEqual([])
  // A browser may refuse to start sound before the page has had a user's gesture.
  await userEvent.click(document.body)
  shared.session.activate(tape.src)
  shared.session.toggle()
  await expect.element(player.getByText('Ruth')).toBeVisible()
  await expect
    .element(player.getByRole('button', { name: /^Coded passage.*“drive”/ }))
    .toBeVisible()

  const leave = shared.register({ id: 'silence', src: '', passive: false })
  await expect.element(player).not.toBeInTheDocument()
  leave()
  await expect.element(player).toBeVisible()
  // Time has gone on and playback was not stopped while the player was out of sight.
  await expect.poll(() => shared.session.getSnapshot().time).toBeGreaterThan(0.5)
  expect(shared.session.getSnapshot().playing).toBe(true)

  const failure = page.getByText('The linked audio could not be opened.')
  expect(failure.elements()).toEqual([])
  // Both the address and the session's source change, so the interview still matches and the
  // message shows instead of nothing.
  tape.src = 'data:audio/wav;base64,AAAA'
  shared.session.activate(tape.src)
  await expect.element(failure).toBeVisible()
  root.unmount()
})
