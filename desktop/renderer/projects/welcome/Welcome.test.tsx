import { HashRouter } from 'react-router'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { api } from '../../../testing/api'
import { makeListedProject, makeProject } from '../../../testing/makeProject'
import { root } from '../../../testing/pageRoot'
import { api as requests } from '../../frame/api'
import '../../frame/base.css'
import { Welcome } from './Welcome'

const { project, demo } = api

beforeEach(() => {
  localStorage.clear()
})

afterEach(() => {
  vi.useRealTimers()
})

const study = (title: string, updated_at: string) =>
  makeListedProject({
    id: title.toLowerCase(),
    title,
    updated_at,
    created_at: updated_at,
    description: ' ',
    researcher_name: 'Ana',
    interview_count: 2,
  })

const open = () =>
  root.render(
    <HashRouter>
      <Welcome />
    </HashRouter>,
  )
const rows = () => page.getByRole('list').getByRole('button', { name: /interviews/ })

test('someone without a study, or whose studies can’t be read, is offered four ways to begin', async () => {
  project.list.mockRejectedValue(new Error('No.'))
  open()
  await expect.element(page.getByText('Welcome to Kelpwick.')).toBeVisible()
  expect(page.getByRole('listitem').elements()).toHaveLength(4)
  await page.getByRole('link', { name: /^Reflexive thematic analysis/ }).click()
  expect(location.hash).toBe('#/projects/new?method=reflexive_ta')
})

test('the five studies worked on last are listed, and the latest says how to go on', async () => {
  const days = [3, 9, 5, 7, 4, 8, 6]
  project.list.mockResolvedValue(days.map((day) => study(`Tea ${day}`, `2026-01-0${day}T10:00Z`)))
  localStorage.setItem('kw-last-project', 'tea 9')
  open()
  await expect.element(rows().first()).toHaveTextContent('Tea 9Last worked on by Ana')
  await expect.element(rows().first()).toHaveTextContent('Continue')
  const titles = rows()
    .elements()
    .map((row) => /Tea \d/.exec(row.textContent ?? '')?.[0])
  expect(titles).toEqual(['Tea 9', 'Tea 8', 'Tea 7', 'Tea 6', 'Tea 5'])
})

test('a copy that is ready only now joins the others', async () => {
  const tea = study('Tea', '2026-01-01T10:00Z')
  project.list.mockResolvedValue([tea])
  open()
  await expect.element(rows().first()).toHaveTextContent('Tea')
  project.list.mockResolvedValue([tea, study('Tea copy', '2026-01-02T10:00Z')])
  project.duplicate.mockResolvedValue(makeProject())
  await requests.project.duplicate('tea')
  await expect.element(rows().first()).toHaveTextContent('Tea copy')
})

test('a study is renamed where it stands, and keeps the focus', async () => {
  project.list.mockResolvedValue([study('Tea', '2026-01-01T10:00Z')])
  project.rename.mockImplementation(async (_id, title) => {
    project.list.mockResolvedValue([{ ...study('Tea', '2026-01-02T10:00Z'), title }])
    return { ok: true }
  })
  open()
  await page.getByRole('button', { name: 'Rename Tea' }).click()
  await userEvent.keyboard('  {Enter}')
  await expect.element(page.getByRole('button', { name: 'Rename Tea' })).toHaveFocus()
  expect(project.rename).not.toHaveBeenCalled()
  await userEvent.keyboard('{Enter}Coffee{Enter}')
  await expect.element(page.getByRole('button', { name: 'Rename Coffee' })).toHaveFocus()
  expect(project.rename.mock.calls).toEqual([['tea', 'Coffee']])
})

test('a worked example opens as soon as it is made', async () => {
  project.list.mockResolvedValue([])
  demo.create.mockResolvedValue({ projectId: 'demo' })
  open()
  await page.getByRole('button', { name: 'Explore a worked example' }).click()
  await expect.poll(() => location.hash).toBe('#/projects/demo')
})

test('the examples that could not be added are named, and the others are there at once', async () => {
  project.list.mockResolvedValue([])
  demo.createExamples.mockRejectedValueOnce(
    new Error(
      'The others were kept.\n- EXAMPLE | Narrative analysis: ENOSPC: no space left, write',
    ),
  )
  demo.createExamples.mockResolvedValue({ created: [], completed: [], unchanged: [] })
  open()
  const add = page.getByRole('button', { name: 'Add worked examples for every method' })
  await expect.element(add).toBeVisible()
  project.list.mockResolvedValue([study('Tea', '2026-01-01T10:00Z')])
  await add.click()
  await expect.element(rows().first()).toHaveTextContent('Tea')
  await expect
    .element(page.getByRole('alert'))
    .toHaveTextContent('- EXAMPLE | Narrative analysis: This Mac has run out of space.')
  await add.click()
  await expect.poll(() => location.hash).toBe('#/projects')
})

test('the headline counts as typed only once it has been typed to its end', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  project.list.mockResolvedValue([])
  open()
  const typed = () => document.querySelector('h1 > :last-child')?.textContent
  await expect.element(page.getByRole('heading', { level: 1 })).toBeVisible()
  vi.advanceTimersByTime(1500)
  await expect.poll(typed).toMatch(/^A calm/)
  expect(localStorage.getItem('kw-typed-intro')).toBeNull()
  vi.advanceTimersByTime(6000)
  await expect.poll(typed).toBe('A calmer workspace for qualitative analysis.')
  expect(localStorage.getItem('kw-typed-intro')).toBe('1')
})
