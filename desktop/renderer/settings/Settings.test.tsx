/*
 * Draws the settings screen in a browser against a mocked `api` and checks what its rows say. The
 * setup before each test gives a custom speech model, a failing speaker check and German as the
 * default language; a test replaces the answers it cares about before it calls `open`.
 */
import { MemoryRouter } from 'react-router'
import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { api } from '../../testing/api'
import { makeModelStatus } from '../../testing/makeModelStatus'
import { root } from '../../testing/pageRoot'
import { Settings } from './Settings'

const { settings, model, diarization } = api

beforeEach(() => {
  settings.set.mockResolvedValue({ ok: true })
  settings.get.mockResolvedValue({ default_language: 'de' })
  model.get.mockResolvedValue(makeModelStatus({ source: 'custom', name: 'mine' }))
  // A check that fails has to end as "Unavailable", which the first test looks for.
  diarization.status.mockRejectedValue(new Error('No folder.'))
})
const open = () =>
  root.render(
    <MemoryRouter>
      <Settings />
    </MemoryRouter>,
  )

test('says what is ready, and keeps the default language as soon as it is chosen', async () => {
  open()
  await expect.element(page.getByText('Ready · custom')).toBeVisible()
  await expect.element(page.getByText('Unavailable')).toBeVisible()
  const language = page.getByLabelText('Default language')
  await expect.element(language).toHaveValue('de')
  await language.selectOptions('Detect automatically')
  await expect.element(page.getByText('Saved.')).toBeVisible()
  // Set after the first choice went through, so just the next one is refused.
  settings.set.mockRejectedValue(new Error('The disk is full.'))
  await language.selectOptions('French')
  await expect.element(page.getByRole('alert')).toHaveTextContent('The disk is full.')
  // The refused language stays selected; the alert tells that it wasn't kept.
  await expect.element(language).toHaveValue('fr')
  expect(settings.set.mock.calls).toEqual([
    ['default_language', 'auto'],
    ['default_language', 'fr'],
  ])
})

test('the mock preview has all that it needs', async () => {
  settings.get.mockResolvedValue({ transcription_engine: 'mock' })
  open()
  // One badge for speech and one for speakers. Polled, because `elements()` takes what is there at
  // that moment and doesn't wait.
  await expect.poll(() => page.getByText(/^Ready/).elements()).toHaveLength(2)
})

test('calls nothing ready whose models are there but can’t be run yet', async () => {
  model.get.mockResolvedValue({ ...makeModelStatus(), missing: 'Speech needs a package.' })
  diarization.status.mockResolvedValue({ ready: true, missing: 'Voices need a package.' })
  open()
  await expect.element(page.getByText('Speech needs a package.')).toBeVisible()
  await expect.element(page.getByText('Voices need a package.')).toBeVisible()
  // Matches part of a text as well, so "Ready · custom" would fail this too.
  await expect.element(page.getByText('Ready')).not.toBeInTheDocument()
})
