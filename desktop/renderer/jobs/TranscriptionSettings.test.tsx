/*
 * Drives the settings screen in a real browser page against a mocked api. Each test adjusts the
 * answers first, then opens the screen through its route, since the ids come from the address.
 * What counts is the words shown, whether the start button can be used, and the exact arguments
 * that reach the transcription call.
 */
import { HashRouter, Route, Routes } from 'react-router'
import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { NO_PROJECT } from '../../shared/study/projectRecords'
import { api } from '../../testing/api'
import { makeModelStatus, noModel } from '../../testing/makeModelStatus'
import { makeRecording, makeStudy } from '../../testing/makeProject'
import { clearPage, root } from '../../testing/pageRoot'
import { TranscriptionSettings } from './TranscriptionSettings'
import '../frame/base.css'

// The ordinary case: a recording, a usable model, no saved settings and voices that can be told
// apart. A test overrides single answers, which works because the screen asks for them only after
// it has been opened.
beforeEach(() => {
  // 1800 seconds are what the first test reads as 30:00.
  const recording = makeRecording({ original_filename: 'Kitchen.m4a', duration_seconds: 1800 })
  api.project.get.mockResolvedValue(makeStudy({ audioFiles: [recording] }))
  api.model.get.mockResolvedValue(makeModelStatus())
  api.settings.get.mockResolvedValue({})
  api.diarization.status.mockResolvedValue({ ready: true, missing: null })
})

function open() {
  // Set before rendering, so that the router finds the address at its first look. The catch-all
  // route below takes in whatever the screen navigates to.
  location.hash = '/projects/tea/transcribe/tape'
  root.render(
    <HashRouter>
      <Routes>
        <Route
          path="projects/:projectId/transcribe/:audioFileId"
          element={<TranscriptionSettings />}
        />
        <Route path="*" element="Elsewhere" />
      </Routes>
    </HashRouter>,
  )
}

/**
 * A function rather than a constant, so it reads as a fresh query wherever the button is needed.
 */
const start = () => page.getByRole('button', { name: 'Start transcription' })
const list = (name: string) => page.getByRole('combobox', { name })

test('the plan is told in words before it is carried out', async () => {
  api.transcription.start.mockResolvedValue({ jobId: 'job' })
  open()
  await expect.element(page.getByText('Kitchen.m4a · 30:00')).toBeVisible()
  // Both ranges depend on the 30 minutes of the recording and on identification being ticked,
  // which it is from the start.
  const time = 'Estimated time: 2–15 minutes (+ 1–3 minutes for speaker labels). Processed on'
  await expect.element(page.getByText(time)).toBeVisible()
  await list('Number of speakers').selectOptions('3')
  await list('Interview language').selectOptions('Other…')
  await list('Choose language').selectOptions('Japanese')
  const words = 'Transcribing with the built-in model, 3 speakers identified, in Japanese.'
  await expect.element(page.getByText(words)).toBeVisible()
  await start().click()
  await expect.poll(() => location.hash).toBe('#/projects/tea/processing/job')
  // A chosen count goes out as the exact number, with the lower and upper bounds left null.
  const speakers = { num_speakers: 3, min_speakers: null, max_speakers: null }
  expect(api.transcription.start.mock.calls).toEqual([
    ['tea', 'tape', { language: 'ja', diarize: true, speakers }],
  ])
})

test('a refused start says why and can be tried again', async () => {
  // The saved language must show without being touched, and must also be the one that is sent.
  api.settings.get.mockResolvedValue({ default_language: 'fr' })
  api.transcription.start.mockRejectedValue(new Error('Audio file not found in this project.'))
  open()
  await expect.element(list('Choose language')).toHaveValue('fr')
  // Identification starts ticked, so this click turns it off, and the expected options carry no
  // speaker count.
  await page.getByRole('checkbox').click()
  await start().click()
  await expect.element(page.getByRole('alert')).toHaveTextContent('Audio file not found')
  // After a refusal the button has to come back, or the second try would need a reload.
  await expect.element(start()).toBeEnabled()
  expect(api.transcription.start.mock.calls).toEqual([
    ['tea', 'tape', { language: 'fr', diarize: false }],
  ])
})

// A study without the recording and a study that can't be read take different branches of the
// screen, hence the two different ways back.
test.each([
  ['recording', () => api.project.get.mockResolvedValue(makeStudy()), 'Back to Interviews'],
  ['study', () => api.project.get.mockRejectedValue(new Error(NO_PROJECT)), 'Back to Projects'],
])('an address whose %s is gone offers a way on and nothing to start', async (_, lose, way) => {
  lose()
  open()
  // The start button is on the page while the study is being read, so the link is awaited first as
  // the sign that reading has ended.
  await expect.element(page.getByRole('link', { name: way })).toBeVisible()
  await expect.element(start()).not.toBeInTheDocument()
})

test('a model alone starts nothing while its package is missing', async () => {
  // The model is there, yet the missing part alone must keep the button disabled.
  api.model.get.mockResolvedValue({ ...makeModelStatus(), missing: 'It still needs a package.' })
  open()
  await expect.element(page.getByRole('alert')).toHaveTextContent('Connect it to the internet')
  await expect.element(start()).toBeDisabled()
})

test('no speakers are promised where voices can’t be told apart', async () => {
  api.diarization.status.mockResolvedValue({ ready: false, missing: 'It still needs a model.' })
  api.transcription.start.mockResolvedValue({ jobId: 'job' })
  open()
  const speakers = page.getByRole('checkbox')
  await expect.element(speakers).toBeDisabled()
  await expect.element(speakers).not.toBeChecked()
  await expect.element(page.getByText('Part of speaker identification isn’t')).toBeVisible()
  await start().click()
  // The click handler calls the api before its first await, so the call is recorded once the click
  // has been handled. With no saved language, "auto" is sent.
  expect(api.transcription.start.mock.calls).toEqual([
    ['tea', 'tape', { language: 'auto', diarize: false }],
  ])
})

test('without a model nothing starts, but for the mock preview', async () => {
  api.model.get.mockResolvedValue(noModel)
  open()
  await expect.element(page.getByRole('alert')).toHaveTextContent('Connect it to the internet')
  await expect.element(start()).toBeDisabled()
  // The first screen is taken away so that the second one asks for the settings anew. The model is
  // still missing then, and only the mock engine makes starting possible.
  await clearPage()
  api.settings.get.mockResolvedValue({ transcription_engine: 'mock' })
  open()
  await expect.element(start()).toBeEnabled()
  await expect.element(page.getByRole('alert')).not.toBeInTheDocument()
})
