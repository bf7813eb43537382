/*
 * Runs the whole export screen in a real browser page, with the `api` mocked and everything
 * between the screen and that boundary left as it is. Before each test the replies are set and the
 * screen is drawn at the address of the study "tea"; a test then changes single replies, acts
 * through roles and visible words, and checks what is shown or what the `api` was asked. The
 * mocked pages differ with the request, so a switch to pseudonyms can be followed from the setting
 * to the words in the preview. Replies that are read on mounting have to be set before the part
 * that reads them appears.
 */
import { MemoryRouter, Route, Routes } from 'react-router'
import { beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { DocumentRequest } from '../../shared/paper/paper'
import { api } from '../../testing/api'
import { makeAnnotation } from '../../testing/makeAnnotation'
import { makePaperSource } from '../../testing/makePaperSource'
import { makeInterview, makeStudy } from '../../testing/makeProject'
import { makeDocument } from '../../testing/makeTurn'
import { root } from '../../testing/pageRoot'
import { SharedAudioProvider } from '../audio/SharedAudioProvider'
import '../frame/base.css'
import { ExportCentre } from './ExportCentre'
import { saveExportAnonymised } from './exportPreferences'

/** As the main process gives it: a name only where names are asked for. */
function pagesOf(request: DocumentRequest) {
  // A transcript asks by its option: 'clean_docx' gives the clean variant with "Ada left.",
  // 'anonymised_docx' the other with "Mia left.". Requests for the whole study get pseudonyms here
  // whatever their option.
  const anonymised = request.kind === 'study' || request.option === 'anonymised_docx'
  return makePaperSource([{ text: 'Ada left.', anonymised_text: 'Mia left.' }], {
    variant: anonymised ? 'anonymised' : 'clean',
  })
}

// The order matters: preferences and replies come first and the drawing last, because the screen
// calls the `api` as soon as it mounts.
beforeEach(() => {
  localStorage.clear()
  // A test before this one may have switched pseudonyms on; each starts with original names.
  saveExportAnonymised('tea', false)
  api.project.get.mockResolvedValue(
    makeStudy({ method_type: 'general', transcripts: [makeInterview()] }),
  )
  api.supervision.read.mockResolvedValue({ version: 1, meetings: [] })
  api.export.history.mockResolvedValue([])
  api.export.unlistedNames.mockResolvedValue([])
  api.transcript.load.mockResolvedValue(makeDocument())
  api.pseudonym.list.mockResolvedValue([])
  // Answers from the request itself, not with one fixed reply, so that the preview shows which
  // names were asked for.
  api.paper.source.mockImplementation(async (_project, request) => pagesOf(request))
  root.render(
    <MemoryRouter initialEntries={['/projects/tea/export']}>
      <SharedAudioProvider>
        <Routes>
          <Route path="projects/:projectId/export" element={<ExportCentre />} />
        </Routes>
      </SharedAudioProvider>
    </MemoryRouter>,
  )
})

/**
 * Locators look for their element anew at each use, so they can be made here, before anything is
 * drawn, and shared by the tests.
 */
const transcript = page.getByRole('article', { name: 'Transcript' })
const word = transcript.getByRole('button', { name: 'Word' })

test('one export runs at a time, and one that fails leaves the way to the last file', async () => {
  // Only a placeholder to satisfy the type. The function given to a Promise runs at once, so
  // `finish` is the real resolver as soon as the mock below is set up, and the test decides when
  // the export ends.
  let finish = (_reply: { output_path: string }) => {}
  api.export.run.mockReturnValueOnce(
    new Promise((resolve) => {
      finish = resolve
    }),
  )
  await expect.element(word).toBeVisible()
  // The element's own `click` fires twice in a row, before React can draw the button as disabled.
  // So the second click reaches `ExportRuns.run`, which has to drop it because `running` is
  // already set.
  const button = word.element() as HTMLElement
  button.click()
  button.click()
  const other = page.getByRole('article', { name: 'Saved quotations' })
  // Another card is checked because the cards share one ExportRuns: a run under any key disables
  // the buttons of them all.
  await expect.element(other.getByRole('button', { name: 'PDF' })).toBeDisabled()
  // A path with backslashes, which SavedAs has to cut down to "Ruth transcript.docx".
  finish({ output_path: 'C:\\Studies\\exports\\Ruth transcript.docx' })
  const saved = transcript.getByText('Saved as Ruth transcript.docx')
  await expect.element(saved).toBeVisible()
  expect(api.export.run).toHaveBeenCalledOnce()

  // The second run fails after the first has written a file. `run` carries the earlier `path` into
  // the failed outcome, so the alert and the way to the old file stand together.
  api.export.run.mockRejectedValueOnce(new Error('ENOSPC: no space left on device'))
  await word.click()
  await expect.element(transcript.getByRole('alert')).toHaveTextContent(/run out of space/)
  await expect.element(saved).toBeVisible()
})

test('with pseudonyms, names that the study’s writing still tells are said, with the way to the list', async () => {
  // In time although the screen is drawn already: UnlistedNames is mounted only while pseudonyms
  // are on, and they are switched on in the next line.
  api.export.unlistedNames.mockResolvedValue(['Ada Petrov', 'Ruth'])
  saveExportAnonymised('tea', true)
  const notice = page.getByText('“Ada Petrov” and “Ruth”')
  await expect.element(notice).toBeVisible()
  const way = page.getByRole('link', { name: 'Add to the list' })
  await expect.element(way).toHaveAttribute('href', '/projects/tea/pseudonyms')
  saveExportAnonymised('tea', false)
  await expect.element(notice).not.toBeInTheDocument()
})

/**
 * The ids of the interviews whose pictures went with the last request for pages. It is empty if
 * that request was not for a transcript or carried no pictures. Pictures are gathered
 * asynchronously, so a test has to poll this.
 */
function facesAskedFor() {
  const request = api.paper.source.mock.lastCall?.[1]
  const pictures = request?.kind === 'transcript' ? request.style.pictures : undefined
  return Object.keys(pictures?.participants ?? {})
}

test('pseudonyms switched on anywhere reach every document at once, and take pictures off', async () => {
  const words = transcript.getByRole('img', { name: /look: 2 pages/ })
  await expect.element(words).toHaveTextContent(/Ada left/)
  await page.getByRole('switch', { name: 'Include participant pictures' }).click()
  await expect.poll(facesAskedFor).toEqual(['ruth'])

  // Set through the stored preference, not the switch on the screen, as another screen would do
  // it.
  saveExportAnonymised('tea', true)
  // The old pages have to go before the new ones arrive. If they stayed up meanwhile, original
  // names would be on show under a setting that promises pseudonyms.
  await expect.element(transcript.getByText('Drawing the pages…')).toBeInTheDocument()
  expect(transcript.element().textContent).not.toContain('Ada')
  await expect.element(words).toHaveTextContent(/Mia left/)
  api.export.run.mockResolvedValue({ output_path: '/exports/Interview 1.docx' })
  await word.click()
  // Skips the project and the transcript id. `includePictures` was switched on above, so the false
  // expected below shows that choosing pseudonyms took it off again.
  const [, , option, style] = api.export.run.mock.lastCall ?? []
  expect([option, style?.anonymised, style?.includePictures]).toEqual([
    ...['anonymised_docx', true, false],
  ])
})

// Focus has to return to the button that opened the viewer; otherwise someone on the keyboard
// would lose their place among the cards.
test('the preview opens at the page that it shows, and Escape leads back to where one was', async () => {
  const every = transcript.getByRole('button', { name: 'See every page' })
  await every.click()
  const viewer = page.getByRole('dialog', { name: 'May transcript' })
  await expect.element(viewer).toHaveTextContent(/2 pages/)
  await userEvent.keyboard('{Escape}')
  await expect.element(viewer).not.toBeInTheDocument()
  await expect.element(every).toHaveFocus()
})

test('an export that a quotation stops leads to its source', async () => {
  const extract = makeAnnotation({ id: 'tide', transcript_id: 'ruth', quote: 'Low tide' })
  api.annotations.list.mockResolvedValue([extract])
  // The saved quotation reads "Low tide" and the transcript "The sea was out.", so the quotation
  // cannot be found in its source.
  api.transcript.load.mockResolvedValue(makeDocument({ text: 'The sea was out.' }))
  api.codebook.list.mockResolvedValue([])
  // The id travels as a field beside the message. `failureFacts` has to pick it up, since
  // ExportFailure offers a way out only where there is an `extractId` or `ways`.
  const refusal = Object.assign(new Error('It no longer matches.'), { extractId: 'tide' })
  // Rejects every time, not once, because the test exports from a data file and then from the
  // card.
  api.export.run.mockRejectedValue(refusal)
  await page.getByText(/^More formats/).click()
  await page.getByRole('button', { name: /^Export: Obsidian/ }).click()
  const dataFile = page.getByRole('listitem').filter({ hasText: 'Obsidian' })
  await expect.element(dataFile.getByRole('button', { name: 'Open source context' })).toBeVisible()

  await word.click()
  await transcript.getByRole('button', { name: 'Open source context' }).click()
  await expect.element(page.getByRole('dialog')).toHaveTextContent(/Saved quotation.*Low tide/)

  api.annotations.update.mockResolvedValue(extract)
  await page.getByRole('button', { name: 'Use this whole passage…' }).click()
  await page.getByRole('button', { name: 'Use this passage', exact: true }).click()
  await page.getByRole('button', { name: 'Close' }).click()
  // Mending calls `forgive`, which keeps the path and drops the failure, so the alert goes without
  // another export.
  await expect.element(transcript.getByRole('alert')).not.toBeInTheDocument()
  // The button that opened the dialog went with the alert, so focus cannot return to it and has to
  // land on Word instead.
  await expect.element(word).toHaveFocus()
})
