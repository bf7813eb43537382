/*
 * Runs the whole application in a browser page, with the calls to its api answered by mocks, and
 * checks how navigation, screens and the keyboard focus behave together. A test first sets what
 * the mocks answer, then opens a route through the hash and works by the names a screen reader
 * would find. Answers held back by a promise let a test act while something is still being read or
 * copied. The tests of the floating sidebar begin with `readUndisturbed`, which leaves the focus
 * on a button in the screen, so that they can tell where the focus goes and whether it comes back.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { ProjectMeta } from '../../shared/study/projectRecords'
import { api } from '../../testing/api'
import { makeDeletion, makeListedProject, makeProject, makeStudy } from '../../testing/makeProject'
import { clearPage, root } from '../../testing/pageRoot'
import { App } from '../App'
import '../frame/base.css'
import { confirmDialog } from '../frame/dialogs/confirmDialog'
import { announceReadingFocus } from '../frame/readingFocus'
import { sayAloud } from '../frame/sayAloud'

const { project } = api

/**
 * Shared by the tests and by the mocked rename, which writes here so that the next `read` brings
 * the new title.
 */
const titles = new Map<string, string>()
const read = async (id: string) => makeStudy({ id, title: titles.get(id) ?? '' })

// Sets the answers anew because several tests replace them: a `get` that waits for a promise, or
// one that fails, would be wrong for the next test. Storage is emptied since the folded sidebar
// and the last project are remembered there.
beforeEach(() => {
  titles.set('tea', 'Tea').set('coffee', 'Coffee')
  project.get.mockImplementation(read)
  project.list.mockResolvedValue([])
  api.job.listActive.mockResolvedValue([])
  api.annotations.countsByTranscript.mockResolvedValue({})
  localStorage.clear()
})

/**
 * The hash comes first, so that the first render already finds its route. It may be given with or
 * without the leading #.
 */
function open(route: string) {
  location.hash = route
  root.render(<App />)
}

const keys = (text: string) => userEvent.keyboard(text)
/**
 * Exact, because names here begin alike: “Delete project…” is the entry of the menu and “Delete
 * project” the button that confirms it.
 */
const button = (name: string) => page.getByRole('button', { name, exact: true })
const link = (name: string) => page.getByRole('link', { name, exact: true })
const sidebar = () => page.getByRole('dialog', { name: 'Sidebar' })
/**
 * Looks in the navigation alone, as the screen may show the same title in its heading.
 */
const titleInSidebar = (title: string) =>
  page.getByRole('navigation').getByText(title, { exact: true })

test('whoever comes back to the library finds it where they left it, and from the welcome at its top', async () => {
  // Forty entries make the list far higher than the 700 pixels given to `main` below, so there is
  // something to scroll.
  const studies = Array.from({ length: 40 }, (_, index) =>
    makeListedProject({ id: `study-${index}`, title: `Study ${index}` }),
  )
  project.list.mockResolvedValue(studies)
  open('/projects')
  const last = page.getByRole('main').getByText('Study 39')
  await expect.element(last).toBeInTheDocument()
  const main = page.getByRole('main').element() as HTMLElement
  // As high as a window.
  main.style.maxHeight = '700px'
  const scrolled = () => main.scrollTop
  last.element().scrollIntoView()
  await expect.poll(scrolled).toBeGreaterThan(1000)
  // Kept as measured, for the exact offset depends on how high the entries are drawn.
  const left = scrolled()
  await last.click()
  await expect.element(titleInSidebar('Study 39')).not.toBeInTheDocument()
  // All screens scroll in the same `main` element, so the offset of the library would stay if it
  // were not set back for the project.
  await expect.poll(scrolled).toBe(0)
  await link('Projects').click()
  await expect.element(last).toBeInTheDocument()
  await expect.poll(scrolled).toBe(left)

  await link('Welcome').click()
  await expect.element(link('New project')).toBeVisible()
  await link('Projects').click()
  await expect.element(last).toBeInTheDocument()
  expect(scrolled()).toBe(0)
})

test('the project menu never acts on the project shown before', async () => {
  project.remove.mockResolvedValue(makeDeletion('Coffee'))
  open('/projects/tea')
  await expect.element(titleInSidebar('Tea')).toBeVisible()
  // A promise runs its executor at once, so `release` is already the real resolver when the test
  // calls it. The empty function only gives the variable a first value.
  let release = () => {}
  const held = new Promise<void>((resolve) => {
    release = resolve
  })
  // From here every read waits, so the route names Coffee while its project is still unknown.
  project.get.mockImplementation((id: string) => held.then(() => read(id)))
  location.hash = '/projects/coffee'
  await expect.element(titleInSidebar('This project')).toBeVisible()
  await button('Project options').click()
  // The entry is disabled while no project is known. `force` clicks without waiting for it to be
  // enabled, and no question may come of it.
  await button('Delete project…').click({ force: true })
  expect(page.getByRole('alertdialog').elements()).toHaveLength(0)

  release()
  await button('Delete project…').click()
  await expect.element(page.getByRole('alertdialog')).toHaveAccessibleName('Delete “Coffee”?')
  await button('Delete project').click()
  await expect.poll(() => location.hash).toBe('#/projects')
  // One call, with the id of the project now shown: the press made too early left nothing behind
  // for Tea.
  expect(project.remove.mock.calls).toEqual([['coffee']])
})

test('an answer for the project before comes too late to take the place of the one that is shown', async () => {
  let release = () => {}
  const held = new Promise<void>((resolve) => {
    release = resolve
  })
  // Only Tea is held back. Coffee is read at once, so the answers arrive in the opposite order to
  // the visits.
  project.get.mockImplementation((id: string) =>
    id === 'tea' ? held.then(() => read(id)) : read(id),
  )
  open('/projects/tea')
  await expect.element(titleInSidebar('This project')).toBeVisible()
  location.hash = '/projects/coffee'
  await expect.element(titleInSidebar('Coffee')).toBeVisible()
  release()
  // Nothing on the screen tells that a late answer was dropped, so a wrong one gets 50
  // milliseconds to be drawn before the check.
  await new Promise((drawn) => setTimeout(drawn, 50))
  expect(titleInSidebar('Coffee').elements()).toHaveLength(1)
})

test('a copy opens for those who wait for it, and calls nobody back who went on', async () => {
  let finish = (_copy: ProjectMeta) => {}
  // Each call leaves its promise open and puts its own resolver into `finish`, so the test decides
  // when the copy is ready.
  project.duplicate.mockImplementation(() => new Promise((resolve) => (finish = resolve)))
  const duplicate = async () => {
    await button('Project options').click()
    await button('Duplicate project').click()
    await button('Duplicate').click()
    await expect.element(page.getByText(/^Duplicating “/)).toBeVisible()
  }
  open('/projects/tea')
  await duplicate()
  // Still on Tea when the copy is ready, so the application goes to the copy, whose id is
  // “coffee”.
  finish(makeProject({ id: 'coffee' }))
  await expect.element(titleInSidebar('Coffee')).toBeVisible()
  await duplicate()
  // Leaves while the second copy is being made. Its end may take the notice away but must not
  // change the route.
  await link('Interviews').click()
  finish(makeProject())
  await expect.element(page.getByText(/^Duplicating “/)).not.toBeInTheDocument()
  expect(location.hash).toBe('#/projects/coffee/transcripts')
})

test('a new title stands in the sidebar and on the screen', async () => {
  project.rename.mockImplementation(async (id, title) => {
    titles.set(id, title)
    return { ok: true }
  })
  open('/projects/tea')
  await button('Project options').click()
  await button('Rename project…').click()
  await page.getByRole('textbox', { name: 'Project name:' }).fill('  Green tea ')
  await keys('{Enter}')
  await expect.element(titleInSidebar('Green tea')).toBeVisible()
  await expect.element(page.getByRole('heading', { name: 'Green tea' })).toBeVisible()
  // The spaces around the typed name are gone before it is sent: “  Green tea ” arrives as “Green
  // tea”.
  expect(project.rename.mock.calls).toEqual([['tea', 'Green tea']])
  await expect.element(button('Project options')).toHaveFocus()
})

test('beside the focus timer the project open last stays at hand, unless it is gone', async () => {
  // The route /focus names no project, so the sidebar can know of Tea only through this entry.
  localStorage.setItem('kw-last-project', 'tea')
  project.list.mockResolvedValue([makeListedProject({ id: 'tea' })])
  open('/focus')
  await expect.element(titleInSidebar('Tea')).toBeVisible()
  await expect.element(link('Exports')).toBeVisible()

  // Now the project is neither listed nor readable. The way through Help makes /focus a new visit.
  project.list.mockResolvedValue([])
  project.get.mockRejectedValue(new Error('Project not found.'))
  await link('Help').click()
  await expect.element(page.getByRole('heading', { name: 'Help' })).toBeVisible()
  location.hash = '/focus'
  await expect.element(button('Start harvesting')).toBeVisible()
  await expect.element(link('Exports')).not.toBeInTheDocument()
})

test('a cover chosen on the overview is worn in the sidebar too', async () => {
  // One variable behind all three mocks: what `setCover` stores is what the next read or list
  // answers with.
  let cover_id = 'sea/dots'
  project.get.mockImplementation(async (id: string) => ({ ...(await read(id)), cover_id }))
  project.list.mockImplementation(async () => [makeListedProject({ cover_id })])
  project.setCover.mockImplementation(async (_id, chosen) => {
    cover_id = chosen ?? ''
    return { ok: true }
  })
  open('/projects/tea')
  await button('Change cover for Tea').click()
  await button('Plum').click()
  const spine = () => titleInSidebar('Tea').element().previousElementSibling as HTMLElement
  await expect.poll(() => spine().style.background).toContain('rgb(108, 66, 100)')
})

test('the rail is still there after a restart, and the way back keeps the focus', async () => {
  open('/projects/tea')
  await button('Hide the sidebar').click()
  await expect.element(button('Show the sidebar (⌘B)')).toHaveFocus()
  // Stands for the restart: the page is taken down and built again, and what was remembered has to
  // come from storage.
  await clearPage()
  project.list.mockResolvedValue([makeListedProject({ id: 'tea' })])
  open('/focus')
  await expect.element(link('Interviews')).toHaveAttribute('href', '#/projects/tea/transcripts')
  await keys('{Control>}b{/Control}')
  await expect.element(button('Hide the sidebar')).toBeVisible()
  // With Shift it is another shortcut, so the sidebar has to stay as it is.
  await keys('{Control>}{Shift>}b{/Shift}{/Control}')
  await expect.element(button('Hide the sidebar')).toBeVisible()
})

/** Opens a screen whose reader has the window, with the focus on a control of its own. */
const ESCAPE = { key: 'Escape', bubbles: true, cancelable: true }

/**
 * The heading is awaited first, since `main` has to be there to take the button. The button has
 * the focus before reading is announced, so the focus is not in the navigation when that steps
 * aside. The edge tab shows that the shell has followed.
 */
async function readUndisturbed(route: string) {
  open(route)
  const reader = document.createElement('button')
  reader.textContent = 'Reader'
  await expect.element(page.getByRole('heading', { level: 1 })).toBeVisible()
  document.querySelector('main')?.append(reader)
  reader.focus()
  announceReadingFocus(true)
  await expect.element(button('Show the sidebar')).toBeInTheDocument()
}

test('the floating sidebar takes the focus, keeps it and gives it back', async () => {
  await readUndisturbed('/projects/tea/diary')
  await keys('{Meta>}b{/Meta}')
  await expect.element(sidebar()).toBeVisible()
  await expect.element(link('Reflexive diary')).toHaveFocus()
  // Settings is the last stop in the sidebar and the button that hides it the first, so Tab and
  // Shift+Tab have to go round from one to the other.
  await link('Settings').element().focus()
  await keys('{Tab}')
  await expect.element(button('Hide the sidebar')).toHaveFocus()
  await keys('{Shift>}{Tab}{/Shift}')
  await expect.element(link('Settings')).toHaveFocus()
  await keys('{Meta>}b{/Meta}')
  await expect.element(sidebar()).not.toBeInTheDocument()
  await expect.element(button('Reader')).toHaveFocus()
})

test('Escape closes what lies over the floating sidebar before the sidebar itself', async () => {
  await readUndisturbed('/projects/tea/diary')
  await keys('{Meta>}b{/Meta}')
  for (const [opener, inside] of [
    ['Appearance', 'Close appearance'],
    ['Project options', 'Delete project…'],
  ] as const) {
    await button(opener).click()
    await expect.element(button(inside)).toBeVisible()
    // Help lies in the sidebar but outside the open panel. Escape pressed there must still close
    // the panel and not the sidebar beneath it.
    const help = link('Help').element() as HTMLElement
    help.focus()
    // At once: a panel that has lost the focus goes by itself.
    help.dispatchEvent(new KeyboardEvent('keydown', ESCAPE))
    await expect.element(button(inside)).not.toBeInTheDocument()
    await expect.element(button(opener)).toHaveFocus()
  }
  await button('Project options').click()
  await button('Delete project…').click()
  await keys('{Escape}')
  await expect.element(page.getByRole('alertdialog')).not.toBeInTheDocument()
  await expect.element(sidebar()).toBeVisible()
  await expect.element(button('Project options')).toHaveFocus()
  // The first Escape went to the question alone; only this second one reaches the sidebar.
  await keys('{Escape}')
  await expect.element(sidebar()).not.toBeInTheDocument()
  await expect.element(button('Reader')).toHaveFocus()
})

test('a question keeps the focus when the sidebar is called', async () => {
  await readUndisturbed('/projects/tea/diary')
  // Not awaited, as the promise stays open until the question is answered, which this test never
  // does.
  void confirmDialog({ title: 'Stop here?', confirmLabel: 'Stop' })
  const question = page.getByRole('alertdialog')
  await expect.element(question).toHaveFocus()
  await keys('{Meta>}b{/Meta}')
  await expect.element(sidebar()).toBeInTheDocument()
  await expect.element(question).toHaveFocus()
})

test('a sidebar that steps aside for a reader leaves the focus on the screen', async () => {
  open('/projects/tea/diary')
  // The click leaves the focus on a link of the navigation, which is about to go. `main` has to
  // take it over.
  await link('Reflexive diary').click()
  announceReadingFocus(true)
  await expect.element(page.getByRole('main')).toHaveFocus()
})

test('a sidebar that folds to the rail after reading leaves the focus on the screen', async () => {
  // The sidebar counts as folded, so the end of reading brings the rail in place of the floating
  // sidebar, and the link that had the focus is gone.
  localStorage.setItem('kw-nav-collapsed', '1')
  await readUndisturbed('/projects/tea/diary')
  await keys('{Meta>}b{/Meta}')
  await expect.element(link('Reflexive diary')).toHaveFocus()
  announceReadingFocus(false)
  await expect.element(button('Show the sidebar (⌘B)')).toBeVisible()
  await expect.element(page.getByRole('main')).toHaveFocus()
})

test('a press on the page puts the floating sidebar away and leaves the focus there', async () => {
  await readUndisturbed('/projects/tea/diary')
  await keys('{Meta>}b{/Meta}')
  const heading = page.getByRole('heading', { level: 1 })
  // The heading takes no focus itself, so the press gives it to `main`, the nearest element around
  // it that can have it.
  await userEvent.click(heading, { position: { x: 200, y: 10 } })
  await expect.element(sidebar()).not.toBeInTheDocument()
  await expect.element(page.getByRole('main')).toHaveFocus()
})

test('a link of the floating sidebar leads on, and the focus goes with it', async () => {
  await readUndisturbed('/projects/tea/diary')
  await keys('{Meta>}b{/Meta}')
  await link('Exports').click()
  await expect.element(page.getByRole('heading', { level: 1, name: 'Exports' })).toBeVisible()
  await expect.element(sidebar()).not.toBeInTheDocument()
  await expect.element(page.getByRole('main')).toHaveFocus()
})

/**
 * Kept before the spy takes its place, or the mock would call itself. It is bound because the
 * browser's function needs `window` as its receiver.
 */
const ask = window.matchMedia.bind(window)
/**
 * Swaps only the part “(hover: none)”: with `hovers` true it becomes “not all”, which never
 * matches, and with false “all”, which does on any device. Other queries reach the browser
 * unchanged.
 */
const whereSomethingHovers = (hovers: boolean) =>
  vi
    .spyOn(window, 'matchMedia')
    .mockImplementation((query) => ask(query.replace('(hover: none)', hovers ? 'not all' : 'all')))
const pointAt = (x: number, y: number) => userEvent.hover(document.body, { position: { x, y } })

test('a pointer that rests at the window’s edge brings the sidebar, which goes with it', async () => {
  whereSomethingHovers(true)
  await readUndisturbed('/projects/tea/diary')
  await expect.element(button('Show the sidebar')).toHaveStyle({ opacity: '0' })
  // 20 pixels from the edge is near enough to show the tab but opens nothing. At 3 pixels the
  // pointer rests at the edge, and the sidebar comes.
  await pointAt(20, 180)
  await expect.element(button('Show the sidebar')).toHaveStyle({ opacity: '1' })
  await pointAt(3, 400)
  await expect.element(sidebar()).toBeVisible()
  // Unlike the key or a click, the pointer moves no focus: whoever is reading can go on typing.
  await expect.element(button('Reader')).toHaveFocus()
  await pointAt(700, 400)
  await expect.element(sidebar()).not.toBeInTheDocument()
  await expect.element(button('Reader')).toHaveFocus()
})

test('where nothing hovers, the way back to the sidebar stays in view', async () => {
  whereSomethingHovers(false)
  await readUndisturbed('/projects/tea/diary')
  // A finger that leaves the page must not hide the tab as a departing mouse might.
  document.dispatchEvent(new PointerEvent('pointerout', { pointerType: 'touch' }))
  await expect.element(button('Show the sidebar')).toHaveStyle({ opacity: '1' })
  await button('Show the sidebar').click()
  await expect.element(link('Reflexive diary')).toHaveFocus()
  await button('Hide the sidebar').click()
  await expect.element(button('Show the sidebar')).toHaveFocus()
})

test('a screen that cannot draw what it was given leaves the way to the others', async () => {
  // React reports the error of the failed screen to the console, which is expected here.
  vi.spyOn(console, 'error').mockImplementation(() => undefined)
  // A null among the projects makes the library fail while it is drawn, not while it is read. The
  // cast gets it past the types.
  project.list.mockResolvedValue([null as never])
  open('#/projects')
  await expect.element(page.getByRole('alert')).toHaveTextContent('could not be shown')
  project.list.mockResolvedValue([])
  await link('Help').click()
  await expect.element(page.getByRole('heading', { name: 'Help' })).toBeVisible()
  // Back on the route that failed: a new visit has to try the screen again and not keep the
  // message.
  await link('Projects').click()
  await expect.element(page.getByRole('heading', { name: 'Projects' })).toBeVisible()
})

test('the window doesn’t scroll for what is only said aloud', async () => {
  open('/projects')
  await expect.element(page.getByRole('main')).toBeInTheDocument()
  const place = page.getByRole('main').element().closest('body > div') as HTMLElement
  // As in the application, where the page is as high as its window.
  place.style.height = '100%'
  sayAloud('Line split.')
  // Equal heights mean that the spoken text adds nothing below the window that could be scrolled
  // to.
  expect(document.documentElement.scrollHeight).toBe(document.documentElement.clientHeight)
})
