/*
 * Tests the memo page in a real browser against a small disk made of a map, with the calls that
 * change it noted in `done`. Reading is held back until a test calls `read`, so that the time
 * before the text arrives can be looked at. The tests cover that early time, and a rename with
 * unsaved typing that is refused once and then goes through.
 */
import { beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { NoteIndexEntry } from '../../../shared/notes/notes'
import { api } from '../../../testing/api'
import { makeStudy } from '../../../testing/makeProject'
import { root } from '../../../testing/pageRoot'
import '../../frame/base.css'
import { PromptHost } from '../../frame/dialogs/PromptHost'
import { noteSaves } from '../../notes/noteSaves'
import { StudioDesk } from '../StudioDesk'
import { MemoPage } from './MemoPage'

const SEA = 'memos/Sea.md'
/** What is on the disk, and what was done to it. */
let files: Map<string, string>
let done: string[]
/** Lets the text of the memo come. */
let read: (() => void) | undefined

/**
 * Cuts the folder and the ending off the path: `memos/Sea.md` becomes `Sea`. It holds only for
 * paths in `memos/`.
 */
const entry = (rel_path: string): NoteIndexEntry => {
  const name = rel_path.slice('memos/'.length, -'.md'.length)
  return { rel_path, folder: 'memos', name, tags: [], links: [], modified_at: '' }
}

beforeEach(() => {
  files = new Map([[SEA, 'Low tide.']])
  done = []
  read = undefined
  // Looks at the map at each call, so the index has the new path after a rename.
  api.analysis.ensure.mockImplementation(async () => ({ notes: [...files.keys()].map(entry) }))
  api.analysis.read.mockImplementation(
    (_project, path) =>
      new Promise((answer) => {
        // The content is looked up when the test answers, not when the page asks.
        read = () => answer({ content: files.get(path) ?? '' })
      }),
  )
  api.analysis.write.mockImplementation(async (_project, path, text) => {
    done.push(`write ${path}`)
    files.set(path, text)
    return { ok: true }
  })
  api.analysis.rename.mockImplementation(async (_project, path, name) => {
    done.push(`rename ${path}`)
    const rel_path = `memos/${name}.md`
    files.set(rel_path, files.get(path) ?? '')
    files.delete(path)
    return { rel_path }
  })
  const desk = new StudioDesk(makeStudy())
  root.render(
    <>
      <MemoPage desk={desk} id={SEA} />
      <PromptHost />
    </>,
  )
  // Vitest runs the returned function after each test. `noteSaves` outlives the page, so text
  // still waiting there would reach into the next test.
  return async () => {
    for (const key of noteSaves.keys()) noteSaves.drop(key)
  }
})

const field = page.getByRole('textbox', { name: 'Note', exact: true })

test('nothing can be typed into a memo before its text is there', async () => {
  await expect.element(page.getByRole('heading', { name: 'Sea' }).first()).toBeVisible()
  // Typed while the text is held back; it must neither show up later nor cause a write.
  await userEvent.keyboard('High')
  await expect.element(field).not.toBeInTheDocument()
  read?.()
  await expect.element(field).toHaveValue('Low tide.')
  expect(done).toEqual([])
})

test('what was typed last goes along when a memo gets another name', async () => {
  // `read` is only set once the page has asked for the text, so calling it sooner would do
  // nothing.
  await expect.poll(() => read).toBeDefined()
  read?.()
  await field.click()
  await userEvent.keyboard('{Control>}{End}{/Control} Gulls.')
  await page.getByRole('button', { name: 'Rename' }).click()
  // Replaces the mock for one call, so the refused attempt leaves no `rename` in `done`.
  api.analysis.rename.mockRejectedValueOnce(new Error('A note called “Tide” already exists.'))
  const name = page.getByRole('textbox', { name: 'Memo name:' })
  await name.fill('Tide')
  await userEvent.keyboard('{Enter}')
  await expect.element(page.getByRole('alert')).toHaveTextContent('already exists')
  await expect.element(name).toHaveValue('Tide')
  await name.fill('Shore')
  await userEvent.keyboard('{Enter}')
  // The write has to come before the rename: the mock moves what the map holds at that moment, and
  // ` Gulls.` would be missing from the new file otherwise.
  await expect.poll(() => done).toEqual([`write ${SEA}`, `rename ${SEA}`])
  expect([...files]).toEqual([['memos/Shore.md', 'Low tide. Gulls.']])
})
