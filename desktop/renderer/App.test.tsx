import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { DRAFTS_KEY, type StudioNote } from '../shared/notes/notes'
import { api } from '../testing/api'
import { makeDeletion, makeListedProject, makeStudy } from '../testing/makeProject'
import { root } from '../testing/pageRoot'
import { App } from './App'
import './frame/base.css'

const { project } = api

beforeEach(() => {
  project.list.mockResolvedValue([makeListedProject({ interview_count: 1 })])
  project.get.mockImplementation(async (id) => makeStudy({ id }))
  api.job.listActive.mockResolvedValue([])
  api.annotations.countsByTranscript.mockResolvedValue({})
})

function open(route: string) {
  location.hash = route
  root.render(<App />)
}

const heading = (name: string) => page.getByRole('heading', { level: 1, name })

/** Until the answer is called, nobody knows what was being written in a study. */
function holdDrafts(): () => void {
  let answer = (_note: StudioNote) => {}
  api.studioNotes.get.mockReturnValue(new Promise((resolve) => (answer = resolve)))
  return () => answer({ transcript_id: '', text: '', updated_at: '' })
}

const press = (name: string) => page.getByRole('button', { name }).click()

const redirects: [from: string, to: string][] = [
  ['/projects/tea/analysis?phase=2', '#/projects/tea/studio'],
  ['/settings/nothing', '#/'],
  ['/projects/tea/nothing', '#/'],
]
for (const [from, to] of redirects) {
  test(`${from} leads to ${to}`, async () => {
    open(from)
    await expect.poll(() => location.hash).toBe(to)
  })
}

test('a new project opens at its own address', async () => {
  project.create.mockResolvedValue(makeStudy({ id: 'coffee' }))
  open('/projects')
  await page.getByRole('link', { name: 'New project' }).click()
  await press('Create project')
  await expect.element(page.getByRole('alert')).toHaveTextContent('Choose a method')
  await page.getByRole('radio', { name: 'Narrative analysis' }).click()
  await press('Create project')
  await expect.element(page.getByRole('alert')).toHaveTextContent('Give the study a title.')
  await page.getByLabelText('Study title').fill(' Coffee ')
  await userEvent.keyboard('{Enter}')
  await expect.element(heading('Tea')).toBeVisible()
  expect(location.hash).toBe('#/projects/coffee')
  expect(project.create.mock.calls).toMatchObject([
    [{ title: 'Coffee', method_type: 'narrative', study_title: '' }],
  ])
})

test('each screen is called after its heading', async () => {
  const addresses = [
    ['/projects', 'Projects'],
    ['/projects/tea/diary', 'Reflexive diary'],
    ['/projects/tea/transcripts', 'Interviews'],
    ['/settings', 'Settings'],
  ]
  open('/')
  for (const [address = '', name = ''] of addresses) {
    location.hash = address
    await expect.element(page.getByRole('main', { name, exact: true })).toBeVisible()
    await expect.element(heading(name)).toBeVisible()
  }
})

test('nothing of a study stands under the address of the next one', async () => {
  project.get.mockImplementation(async (id) => makeStudy({ id, title: id }))
  open('/projects/juniper')
  await expect.element(heading('juniper')).toBeVisible()
  const answer = holdDrafts()
  location.hash = '/projects/sorrel'
  await expect.element(heading('juniper')).not.toBeInTheDocument()
  answer()
  await expect.element(heading('sorrel')).toBeVisible()
})

test('the list of studies stays until the chosen one can open, or that is said to take a while', async () => {
  project.get.mockImplementation(async (id) => makeStudy({ id, title: id }))
  open('/projects')
  await expect.element(heading('Projects')).toBeVisible()
  const answer = holdDrafts()
  const main = page.getByRole('main').element()
  const isBlank = vi.fn(() => !main.textContent)
  const observer = new MutationObserver(isBlank)
  observer.observe(main, { childList: true, subtree: true })
  location.hash = '/projects/rowan'
  await expect.poll(() => api.studioNotes.get.mock.calls).toContainEqual(['rowan', DRAFTS_KEY])
  await expect.element(page.getByText('Opening project…')).toBeVisible()
  answer()
  await expect.element(heading('rowan')).toBeVisible()
  observer.disconnect()
  expect(isBlank).not.toHaveReturnedWith(true)
})

test('a method chosen ahead leaves only the title to type', async () => {
  open('/projects/new?method=framework')
  await expect.element(page.getByLabelText('Study title')).toHaveFocus()
  await expect.element(page.getByRole('radio', { name: 'Framework analysis' })).toBeChecked()
})

test('a refused deletion keeps the project and says why', async () => {
  project.remove.mockRejectedValue(new Error('A transcription is still running.'))
  open('/projects')
  await press('Options for Tea')
  await press('Delete project')
  await page.getByRole('alertdialog').getByRole('button', { name: 'Delete project' }).click()
  await expect.element(page.getByRole('alert')).toHaveTextContent('still running')
  await expect.element(page.getByRole('link', { name: 'Tea' })).toBeVisible()
})

test('a deleted project leaves the list, and nothing of it in page storage', async () => {
  project.remove.mockResolvedValue(makeDeletion('Tea'))
  localStorage.setItem('kw-studio-tea', '1')
  open('/projects')
  await press('Options for Tea')
  await press('Delete project')
  await page.getByRole('alertdialog').getByRole('button', { name: 'Delete project' }).click()
  await expect.element(page.getByText('“Tea” was deleted from this computer.')).toBeVisible()
  await expect.element(heading('Projects')).toBeVisible()
  await expect.element(page.getByText('Your next study starts here')).toBeVisible()
  expect(localStorage.getItem('kw-studio-tea')).toBeNull()
})
