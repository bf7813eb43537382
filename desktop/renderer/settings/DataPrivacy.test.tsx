/*
 * Renders the data and privacy screen against a mocked data API and checks its words, its disabled
 * buttons and its order of confirmation. Each test sets the answers it needs before acting, and
 * the job states passed to open decide whether deletion is allowed. The confirmation host is
 * rendered beside the screen, because the questions appear there.
 */
import { MemoryRouter } from 'react-router'
import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { api } from '../../testing/api'
import { makeStorage } from '../../testing/makeStorage'
import { root } from '../../testing/pageRoot'
import { ConfirmHost } from '../frame/dialogs/ConfirmHost'
import { JobsContext } from '../jobs/useJobs'
import { DataPrivacy } from './DataPrivacy'
import { FILE_MANAGER } from './thisComputer'

const { data } = api

const MB = 1024 ** 2

beforeEach(() => {
  data.storage.mockResolvedValue(makeStorage())
})
/**
 * Each state becomes a job with nothing but a status, which is all the screen reads from it. With
 * no arguments no job exists.
 */
function open(...states: string[]) {
  const jobs = states.map((status) => ({ status })) as never
  root.render(
    <MemoryRouter>
      <JobsContext value={{ jobs, dismiss() {}, clearInactive() {}, forget() {} }}>
        <DataPrivacy />
        <ConfirmHost />
      </JobsContext>
    </MemoryRouter>,
  )
}
const button = (name: string) => page.getByRole('button', { name, exact: true })
const seen = (text: string) => expect.element(page.getByText(text)).toBeVisible()

test('says where the data is, how much there is, and what an interrupted deletion left', async () => {
  data.storage.mockResolvedValue(makeStorage({ leftoverFolders: 1 }))
  data.revealDataFolder.mockRejectedValue(new Error('No file manager.'))
  // A finished job does not hold deletion back, as the last line of this test checks.
  open('succeeded')
  await seen('/home/ada/Kelpwick Lantern')
  await seen('1 project · 1.20 GB')
  await seen('Includes 1 folder left behind by an interrupted deletion.')
  await expect.element(page.getByText('About 3.0 MB')).toBeVisible()
  await button(`Reveal in ${FILE_MANAGER}`).click()
  await expect.element(page.getByRole('alert')).toHaveTextContent('No file manager.')
  await expect.element(button('Delete all local Kelpwick data…')).toBeEnabled()
})

test('clearing says what went, and what has to wait for the next start', async () => {
  // From 3 MB before to 2 MB after, 1.0 MB counts as cleared. The 2 MB left is reported apart, as
  // waiting for the next start.
  data.clearTemporary.mockResolvedValue({
    ...{ bytesBefore: 3 * MB, bytesAfter: 2 * MB, strayFilesRemoved: 3, deferredBytes: 2 * MB },
  })
  open('queued')
  await seen('Leftover files are skipped while a transcription or export is running.')
  await expect.element(button('Delete all local Kelpwick data…')).toBeDisabled()
  await button('Clear temporary data').click()
  await seen(
    'Cleared 1.0 MB and removed 3 leftover files. 2.0 MB of caches still in use will be removed the next time Kelpwick starts.',
  )
  // Once on opening and once more after clearing, so the figures shown are measured anew.
  expect(data.storage).toHaveBeenCalledTimes(2)
})

test('everything is deleted only after two answers, and a failure leaves the screen usable', async () => {
  open()
  const ask = async () => {
    await button('Delete all local Kelpwick data…').click()
    await button('Continue').click()
  }
  // The first answer alone deletes nothing: cancelling at the typed confirmation must leave the
  // API uncalled.
  await ask()
  await button('Cancel').click()
  expect(data.deleteAll).not.toHaveBeenCalled()

  data.deleteAll.mockRejectedValueOnce(new Error('Some project files could not be removed.'))
  await ask()
  // The word is matched with its capitals, so the lower-case one leaves the button disabled.
  await page.getByLabelText('Type DELETE to confirm').fill('delete')
  await expect.element(button('Delete all local data')).toBeDisabled()
  await page.getByLabelText('Type DELETE to confirm').fill('DELETE')
  await button('Delete all local data').click()
  await expect.element(page.getByRole('alert')).toHaveTextContent('could not be removed')
  // The button is near the end of a long page and the failure is shown at its top, so the whole
  // alert has to be brought into view.
  await expect.element(page.getByRole('alert')).toBeInViewport({ ratio: 1 })

  data.deleteAll.mockResolvedValueOnce({
    ok: true,
    relaunching: true,
    projectsRemoved: 1,
    bytesFreed: MB,
  })
  await ask()
  await page.getByLabelText('Type DELETE to confirm').fill('DELETE')
  await button('Delete all local data').click()
  await seen('Your local Kelpwick data has been removed.')
  // Success does not free the button again, since the app is about to restart.
  await expect.element(button('Deleting…')).toBeDisabled()
})
