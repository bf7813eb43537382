/*
 * Tests how edits of a code are held and stored, with a mocked codebook that keeps one code and
 * merges each patch into it. The editor is drawn from the stored code, so a saved change comes
 * back to it as in the app. Labels wait until they are finished, memos are stored after a pause,
 * and what is unsaved lives outside the editor, which lets it outlast the component and be changed
 * from elsewhere.
 */
import { beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { Code } from '../../shared/coding/codes'
import { api } from '../../testing/api'
import { makeCode } from '../../testing/makeCode'
import { root } from '../../testing/pageRoot'
import '../frame/base.css'
import { saveBeforeExport } from '../frame/saving/unsavedWork'
import { useCode } from '../study/useStored'
import { CodeEditor } from './CodeEditor'
import { codeKey, queueCodeEdit, reflexiveCodeSaves } from './reflexiveCodeSaves'

let file: Code

beforeEach(() => {
  file = makeCode({ id: 'home', name: 'Home', memo: '' })
  api.codebook.list.mockImplementation(async () => [file])
  api.codebook.update.mockImplementation(async (_project, _id, patch) => {
    file = { ...file, ...patch }
    return file
  })
  api.history.next.mockResolvedValue({ undo: null, redo: null })
  root.render(<Row />)
})

/**
 * Draws nothing until the code has been loaded, so the editor never starts without one.
 */
function Row() {
  const code = useCode('tea', 'home')
  return code && <CodeEditor projectId="tea" code={code} about="memo" />
}

const label = page.getByLabelText('Code label')
const memo = page.getByLabelText('Code memo')
/**
 * The third argument of each update, in the order sent: just the fields that were written.
 */
const written = () => api.codebook.update.mock.calls.map(([, , patch]) => patch)

test('a label is stored whole, when its field is left or with Enter', async () => {
  await label.fill('Ho')
  // The half-typed label already counts as unsaved, although nothing may be sent for it yet.
  expect(reflexiveCodeSaves.getState(codeKey('tea', 'home'))).toBe('saving')
  // A pause that stores everything else.
  await new Promise((resolve) => setTimeout(resolve, 900))
  expect(written()).toEqual([])
  // The label is back to what is stored, so the next update is expected to hold the memo and no
  // name.
  await label.fill('Home')
  await memo.fill('Where the kettle is')
  await expect.poll(written).toEqual([{ memo: 'Where the kettle is' }])
  await label.fill('At home')
  await userEvent.keyboard('{Enter}')
  await expect.poll(() => written().at(-1)).toEqual({ name: 'At home' })
})

test('what one editor writes stays when another names the code', async () => {
  await label.fill('')
  await memo.fill('Where the kettle is')
  await expect
    .element(page.getByRole('alert'))
    .toHaveTextContent('Give this code a label. Your draft is kept. It was called “Home”.')
  // Goes past the field, as another editor of the same code would. It replaces the empty label but
  // must leave the waiting memo alone.
  queueCodeEdit({ projectId: 'tea', codeId: 'home', patch: { name: 'Kitchen' } })
  expect(await reflexiveCodeSaves.flush()).toBe(true)
  expect(file).toMatchObject({ name: 'Kitchen', memo: 'Where the kettle is' })
  await expect.element(label).toHaveValue('Kitchen')
  await expect.element(page.getByRole('alert')).not.toBeInTheDocument()
})

test('who exports is told which code has no label, and the way to it, where no code is shown', async () => {
  await label.fill('')
  root.render(<p>Exports</p>)
  await expect.element(page.getByText('Exports')).toBeVisible()
  // The refusal is caught as a value to look at. If the export were let through, the checks below
  // would fail.
  const refusal = await saveBeforeExport('tea').catch((failure) => failure)
  expect(refusal.message).toContain('“Home”')
  expect(refusal.ways).toEqual([{ label: 'Open the code', address: 'codebook?code=home' }])
  // The edit outlives the editor and the test, so it is dropped here to keep the empty label from
  // reaching a later one.
  reflexiveCodeSaves.drop(codeKey('tea', 'home'))
})
