/*
 * Checks in a real browser page that an impatient double click on Start begins a single job.
 */
import { MemoryRouter } from 'react-router'
import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { api } from '../../testing/api'
import { makeDocument } from '../../testing/makeTurn'
import { root } from '../../testing/pageRoot'
import { IdentifyPanel } from './IdentifyPanel'
import { OpenTranscript } from './OpenTranscript'

test('a double click has the speakers identified once', async () => {
  // The start succeeds, so the panel goes on to navigate, which needs the MemoryRouter around it.
  // The second click must find the button already disabled.
  api.diarization.start.mockResolvedValue({ jobId: 'job' })
  root.render(
    <MemoryRouter>
      <IdentifyPanel
        transcript={new OpenTranscript('tea', 'ruth', makeDocument())}
        isRepeated={false}
        countRef={null}
        onCancel={() => undefined}
        onError={() => undefined}
      />
    </MemoryRouter>,
  )
  await userEvent.dblClick(page.getByRole('button', { name: 'Start' }))
  expect(api.diarization.start).toHaveBeenCalledOnce()
})
