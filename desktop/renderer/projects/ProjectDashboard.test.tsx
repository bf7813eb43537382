/*
 * Runs the project library in a real browser page against a mocked api, with the confirm dialog's
 * host beside it. The list is mocked before the page is drawn, and tests then work through the row
 * menus as a user would. They cover a deletion that succeeds, is refused or is declined, and a
 * stored list that shows while a newer one is on its way.
 */
import { MemoryRouter } from 'react-router'
import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { api } from '../../testing/api'
import { makeDeletion, makeListedProject } from '../../testing/makeProject'
import { root } from '../../testing/pageRoot'
import '../frame/base.css'
import { ConfirmHost } from '../frame/dialogs/ConfirmHost'
import { JobsContext } from '../jobs/useJobs'
import { useProjects } from '../study/useStored'
import { ProjectDashboard } from './ProjectDashboard'

/**
 * Id and title are the same word, so a test can find a row by its title and expect that word as
 * the id.
 */
const projects = ['Tea', 'Tides', 'Night shift'].map((title) =>
  makeListedProject({ id: title, title }),
)
const forget = vi.fn()

/** What stands beside the library. It knows the studies as they were. */
function Sidebar() {
  useProjects()
  return null
}

/**
 * Draws into the same root again, so open(false) takes away just the dashboard while the sidebar
 * and the dialog host stay mounted.
 */
function open(isLibrary = true) {
  root.render(
    <MemoryRouter>
      <Sidebar />
      <JobsContext value={{ jobs: [], dismiss() {}, clearInactive() {}, forget }}>
        {isLibrary && <ProjectDashboard />}
        <ConfirmHost />
      </JobsContext>
    </MemoryRouter>,
  )
}

beforeEach(() => {
  api.project.list.mockResolvedValue(projects)
  open()
})
const button = (name: string) => page.getByRole('button', { name, exact: true })

/**
 * The menu item and the dialog's button share the name “Delete project”, so the last click is
 * looked up inside the alertdialog.
 */
async function remove(title: string) {
  await button(`Options for ${title}`).click()
  await button('Delete project').click()
  await page.getByRole('alertdialog').getByRole('button', { name: 'Delete project' }).click()
}

test('a deleted study takes its jobs and all that the page kept of it along, and leaves the focus to the next', async () => {
  localStorage.setItem('kw-studio-Tides', 'line 12')
  // An answer never comes in the same turn as the question.
  api.project.remove.mockImplementation(
    () => new Promise((resolve) => setTimeout(resolve, 0, makeDeletion('Tides'))),
  )
  await remove('Tides')
  const notice = page.getByRole('status')
  await expect.element(notice).toHaveTextContent('“Tides” was deleted from this computer.')
  await expect.element(button('Options for Night shift')).toHaveFocus()
  expect(forget.mock.calls).toEqual([['Tides']])
  expect(localStorage.getItem('kw-studio-Tides')).toBeNull()
})

test('the library reads its list again when it opens, and shows the one it has meanwhile', async () => {
  await expect.element(button('Options for Tea')).toBeVisible()
  open(false)
  await expect.element(button('Options for Tea')).not.toBeInTheDocument()
  // Keeps the promise's resolver, so the second reading stays pending until the test calls answer.
  // Tea can therefore only come from the list read before.
  let answer = (_: typeof projects) => {}
  api.project.list.mockReturnValue(new Promise((resolve) => (answer = resolve)))
  open()
  await expect.element(button('Options for Tea')).toBeVisible()
  answer([makeListedProject({ id: 'new', title: 'Harbour' })])
  await expect.element(button('Options for Harbour')).toBeVisible()
})

test('a study that could not be deleted stays listed, and a declined question deletes nothing', async () => {
  api.project.remove.mockRejectedValue(new Error('A transcription is still running.'))
  await remove('Tea')
  await expect.element(page.getByRole('alert')).toHaveTextContent('still running')
  await expect.element(button('Options for Tea')).toBeVisible()
  expect(forget).not.toHaveBeenCalled()

  await button('Options for Tides').click()
  await button('Delete project').click()
  await userEvent.keyboard('{Escape}')
  // The one call is Tea's refused deletion; Escape on the question for Tides adds none.
  expect(api.project.remove).toHaveBeenCalledTimes(1)
  // Declining returns before the messages are cleared, so the earlier error still stands.
  await expect.element(page.getByRole('alert')).toHaveTextContent('still running')
})
