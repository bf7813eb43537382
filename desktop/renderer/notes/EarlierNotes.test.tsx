/*
 * Runs the notes screen in a real browser page against a small disk held in memory. Before each
 * test the api's mocks are pointed at the files map and the screen is rendered anew for the
 * project tea, so a test can act through the page and then check the map, or change the map behind
 * the screen's back. Saving goes through noteSaves, which is shared by the tests and emptied after
 * each one.
 */
import { MemoryRouter, Route, Routes } from 'react-router'
import { beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { NoteIndexEntry } from '../../shared/notes/notes'
import { api } from '../../testing/api'
import { root } from '../../testing/pageRoot'
import '../frame/base.css'
import { ConfirmHost } from '../frame/dialogs/ConfirmHost'
import { EarlierNotes } from './EarlierNotes'
import { noteSaves } from './noteSaves'

const SEA = 'memos/Sea.md'
const GRIEF = 'themes/Grief.md'
/** What is on the disk. */
let files: Map<string, string>
/**
 * Read at the moment of each write, so a test can lock and unlock the disk midway.
 */
let isLocked: boolean
const locked = new Error('EACCES: permission denied')

/**
 * Builds an index entry from the path and the current text. 'memos/Sea.md' becomes name 'Sea' in
 * folder 'memos'; 'codebook.md' has no slash, so its folder is ''. Reversing puts the name first
 * in both cases.
 */
const entry = (rel_path: string): NoteIndexEntry => {
  const [name = '', folder = ''] = rel_path.replace('.md', '').split('/').reverse()
  // Grief's text gives the links Sea and Sky, although no file for Sky exists at the start.
  const links = [...(files.get(rel_path) ?? '').matchAll(/\[\[(\w+)\]\]/g)]
  return {
    rel_path,
    folder,
    name,
    tags: [],
    links: links.map(([, to = '']) => to),
    modified_at: '',
  }
}

beforeEach(() => {
  files = new Map([
    ['codebook.md', '# Codebook'],
    [SEA, 'Low tide.'],
    [GRIEF, 'As in [[Sea]] and [[Sky]].'],
  ])
  // Lists the map anew on each call, so notes created or deleted during a test are reflected.
  api.analysis.ensure.mockImplementation(async () => ({ notes: [...files.keys()].map(entry) }))
  api.analysis.read.mockImplementation(async (_project, path) => ({
    content: files.get(path) ?? '',
  }))
  isLocked = false
  api.analysis.write.mockImplementation(async (_project, path, text) => {
    if (isLocked) throw locked
    files.set(path, text)
    return { ok: true }
  })
  api.analysis.remove.mockImplementation(async (_project, path) => {
    files.delete(path)
    return { ok: true }
  })
  // The heading and blank line written here are what a new memo opens with; the test of links
  // expects them before the typed words.
  api.analysis.create.mockImplementation(async (_project, folder, title) => {
    const rel_path = `${folder}/${title}.md`
    files.set(rel_path, `# ${title}\n\n`)
    return { rel_path }
  })
  root.render(
    <MemoryRouter initialEntries={['/projects/tea/memos']}>
      <Routes>
        <Route path="/projects/:projectId/memos" element={<EarlierNotes />} />
      </Routes>
      <ConfirmHost />
    </MemoryRouter>,
  )
  // Vitest runs the returned function after each test. Without it, words left unsaved by one test
  // could turn up in the next.
  return async () => {
    for (const key of noteSaves.keys()) noteSaves.drop(key)
  }
})

const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true })
const field = () => page.getByRole('textbox', { name: 'Note', exact: true })
const list = () => page.getByRole('navigation', { name: 'Notes' })

/**
 * Waits for the text as well as clicking, so that what follows doesn't type into the note shown
 * before.
 */
async function open(name: string, text: string) {
  await list().getByRole('button', { name }).click()
  await expect.element(field()).toHaveValue(text)
}

/**
 * A click may put the caret anywhere, so Control and End move it to the end, and the words are
 * always appended.
 */
async function type(words: string) {
  await field().click()
  await userEvent.keyboard(`{Control>}{End}{/Control}${words}`)
}

// Nothing waits for a save in between: opening Grief has to be enough to get Sea's last words
// written, and under Sea's path.
test('words typed just before another note is opened are in their own note', async () => {
  await open('Sea', 'Low tide.')
  await type(' Still.')
  await open('Grief', 'As in [[Sea]] and [[Sky]].')
  expect(files.get(SEA)).toBe('Low tide. Still.')
})

test('what can’t be saved is there when its note is opened again, and is saved then', async () => {
  await open('Sea', 'Low tide.')
  isLocked = true
  await type(' Still.')
  await open('Codebook', '# Codebook')
  await expect.element(list().getByText('Not saved')).toBeVisible()
  // The file still holds 'Low tide.' here, so the longer text can only come from what was kept in
  // memory.
  await open('Sea Not saved', 'Low tide. Still.')
  await expect.element(page.getByRole('alert')).toHaveTextContent(/What you wrote stays here/)
  // Unlocked before the retry, as the mock would otherwise throw again.
  isLocked = false
  await button('Try again').click()
  await expect.element(page.getByText('Saved', { exact: true })).toBeVisible()
  expect(files.get(SEA)).toBe('Low tide. Still.')
})

test('a deleted note doesn’t return, and one that can’t be deleted keeps its last words', async () => {
  await open('Sea', 'Low tide.')
  async function remove() {
    await type(' Still.')
    await button('Delete').click()
    await button('Delete note').click()
  }
  // Fails only once: the second removal reaches the ordinary mock and deletes the file.
  api.analysis.remove.mockRejectedValueOnce(locked)
  await remove()
  await expect.element(page.getByRole('alert')).toBeVisible()
  // The words may still be waiting or be written already; either will do, as long as they aren't
  // lost.
  expect(noteSaves.peek(`tea:${SEA}`)?.text ?? files.get(SEA)).toBe('Low tide. Still.')
  await remove()
  await expect.element(field()).toHaveValue('# Codebook')
  // No save may be left over for the deleted note, since a later write would put its file back
  // into the map.
  expect([noteSaves.keys(), files.has(SEA)]).toEqual([[], false])
})

test('what another program wrote shows when the window is back, but never over newer words', async () => {
  await open('Sea', 'Low tide.')
  // Changes the disk directly, without the write mock, as another program would.
  files.set(SEA, 'High tide.')
  dispatchEvent(new Event('focus'))
  await expect.element(field()).toHaveValue('High tide.')

  // Replaced as soon as the promise below is constructed, so the test decides when that one read
  // is answered.
  let answer = (_text: string) => {}
  api.analysis.read.mockReturnValueOnce(
    new Promise((resolve) => {
      answer = (content) => resolve({ content })
    }),
  )
  // This read is left hanging while newer words are typed and flushed. Its late answer, 'Older.',
  // must then not replace them.
  dispatchEvent(new Event('focus'))
  await type(' Still.')
  await noteSaves.flush()
  answer('Older.')
  await expect.element(page.getByText('Saved', { exact: true })).toBeVisible()
  await expect.element(field()).toHaveValue('High tide. Still.')
})

test('links lead to notes, and to new ones', async () => {
  await open('Grief', 'As in [[Sea]] and [[Sky]].')
  await button('Preview').click()
  // Sky is linked but has no file, so following the link offers to create it.
  await page.getByRole('link', { name: 'Sky' }).click()
  await button('Create memo').click()
  await expect.element(field()).toHaveFocus()
  await userEvent.keyboard('Clouds.')
  await expect.element(field()).toHaveValue('# Sky\n\nClouds.')
  const backlinks = page.getByRole('complementary', { name: 'About this note' })
  // Grief is a backlink of the new note because its text already named Sky.
  await backlinks.getByRole('button', { name: 'Grief' }).click()
  await button('Preview').click()
  await page.getByRole('link', { name: 'Sea' }).click()
  await expect.element(page.getByRole('heading', { name: 'Sea' })).toBeVisible()
})

test('a mark goes around the chosen words, and can be undone', async () => {
  await open('Sea', 'Low tide.')
  // Five steps to the left from the end select 'tide.', full stop included, which is why the
  // result ends in 'ebb**' without one.
  await type('{Shift>}{ArrowLeft}{ArrowLeft}{ArrowLeft}{ArrowLeft}{ArrowLeft}{/Shift}')
  await button('Bold').click()
  await userEvent.keyboard('ebb')
  await expect.element(field()).toHaveValue('Low **ebb**')
  // Control stays down for two presses of z, which together must take back both the typing and the
  // mark.
  await userEvent.keyboard('{Control>}zz{/Control}')
  await expect.element(field()).toHaveValue('Low tide.')
})

test('a refused export of the notes leads to what is in its way', async () => {
  const ways = [{ label: 'Open Pseudonyms', address: 'pseudonyms' }]
  // The error carries its ways as an extra property, from which the screen is expected to make a
  // link beside the message.
  api.analysis.exportVault.mockRejectedValueOnce(
    Object.assign(new Error('No names yet.'), { ways }),
  )
  await button(/^Export/).click()
  await expect.element(page.getByRole('alert')).toHaveTextContent(/No names yet/)
  await expect.element(page.getByRole('link', { name: 'Open Pseudonyms' })).toBeVisible()
})
