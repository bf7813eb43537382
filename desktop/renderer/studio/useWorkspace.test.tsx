import { afterEach, beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { FrameworkState } from '../../shared/framework/frameworkState'
import { api } from '../../testing/api'
import { makeFrameworkState } from '../../testing/makeFrameworkState'
import { root } from '../../testing/pageRoot'
import { api as asked } from '../frame/api'
import { createWorkspaces } from './createWorkspaces'
import { useDraft, useOpenWorkspace, useStudioRoad } from './useWorkspace'
import type { WorkspaceController } from './WorkspaceController'

const workspaces = createWorkspaces<FrameworkState>({
  read: (projectId) => asked.framework.read(projectId),
  save: (...save) => asked.framework.save(...save),
  defaultLabel: 'Write framework analysis',
  arrangeLabel: 'Arrange framework tree',
  exportRefusal: 'Save the pending framework draft before exporting.',
})

let file: FrameworkState
/** Labels of what can be undone and redone, the newest last. */
let steps: string[]
let undone: string[]

beforeEach(() => {
  file = makeFrameworkState()
  steps = []
  undone = []
  api.framework.read.mockImplementation(async () => file)
  api.framework.save.mockImplementation(async (_id, _expected, draft, label, joinsLast) => {
    if (label === 'Refused') throw new Error('Give this category a name.')
    if (!joinsLast) steps.push(label)
    undone = []
    file = { ...draft, revision: `${steps.length}` }
    return file
  })
  api.history.next.mockImplementation(async () => ({
    undo: steps.at(-1) ?? null,
    undoId: steps.length > 0 ? `${steps.length}` : undefined,
    redo: undone.at(-1) ?? null,
    redoId: undone.length > 0 ? `${steps.length + 1}` : undefined,
  }))
  api.history.undo.mockImplementation(async (_id, stepId) => {
    const label = !stepId || stepId === `${steps.length}` ? steps.pop() : undefined
    if (!label) return null
    undone.push(label)
    return { label, files: [] }
  })
})
afterEach(() => workspaces.drop('tides'))

function Studio() {
  const { value: controller } = useOpenWorkspace(workspaces, 'tides')
  return controller && <Work controller={controller} />
}

function Work({ controller }: { controller: WorkspaceController<FrameworkState> }) {
  const { act, edit, notice, error, undo, retry } = useStudioRoad('tides', controller)
  const findings = useDraft(controller, (draft) => draft.findings)
  const write = (text: string) => (draft: FrameworkState) => ({ ...draft, findings: text })
  return (
    <>
      <p>{findings}</p>
      <p role="status">{notice?.text}</p>
      <p role="alert">{error}</p>
      {notice?.action && (
        <button type="button" onClick={notice.action.onClick}>
          {notice.action.label}
        </button>
      )}
      <button type="button" onClick={() => act('Merge', write('merged'), { told: 'Merged.' })}>
        Merge
      </button>
      <button type="button" onClick={() => act('Refused', write('refused'))}>
        Refuse
      </button>
      <button
        type="button"
        onClick={() => {
          void act('Refused', write('refused'))
          void retry()
        }}
      >
        Refuse on the way
      </button>
      <button type="button" onClick={() => edit(write('typed'))}>
        Type
      </button>
      <button type="button" onClick={() => edit(write(''), { label: 'Refused' })}>
        Empty
      </button>
      {['First', 'Second'].map((name) => (
        <input key={name} aria-label={name} onChange={({ target }) => edit(write(target.value))} />
      ))}
      <button type="button" onClick={undo}>
        Undo last
      </button>
    </>
  )
}

const press = (name: string) => page.getByRole('button', { name, exact: true }).click()

test('a notice undoes its own change, and nothing that came later', async () => {
  root.render(<Studio />)
  await press('Merge')
  await expect.element(page.getByRole('button', { name: 'Undo', exact: true })).toBeVisible()
  await press('Type')
  await expect.element(page.getByText('typed')).toBeVisible()
  expect(page.getByRole('button', { name: 'Undo', exact: true }).elements()).toEqual([])
})

test('a refused action leaves the sentence and the words before it', async () => {
  root.render(<Studio />)
  await press('Type')
  await press('Refuse')
  await expect.element(page.getByRole('alert')).toHaveTextContent('Give this category a name.')
  await expect.element(page.getByText('typed')).toBeVisible()
  expect(file.findings).toBe('typed')
})

test('why an action was refused is still told when another stage was opened with it', async () => {
  root.render(<Studio />)
  await press('Refuse on the way')
  await expect.element(page.getByRole('alert')).toHaveTextContent('Give this category a name.')
  await new Promise(requestAnimationFrame)
  await expect.element(page.getByRole('alert')).toHaveTextContent('Give this category a name.')
})

test('what a job has changed shows in the open studio', async () => {
  root.render(<Studio />)
  await press('Type')
  await expect.poll(() => file.findings).toBe('typed')
  file = { ...file, findings: 'from a job', revision: 'later' }
  const ended = { jobId: 'job', status: 'succeeded', progress: 1 } as const
  for (const [hear] of api.job.onProgress.mock.calls) hear(ended)
  await expect.element(page.getByText('from a job')).toBeVisible()
})

test('an undo says what it took back, until something else is done', async () => {
  root.render(<Studio />)
  const status = page.getByRole('status')
  await press('Merge')
  await press('Undo last')
  await expect.element(status).toHaveTextContent('Undone: Merge')
  api.annotations.remove.mockImplementation(async () => {
    undone = []
    return { ok: true }
  })
  await asked.annotations.remove('tides', 'tea')
  await expect.element(status).toBeEmptyDOMElement()
})

test('without anything to undo, that is said', async () => {
  root.render(<Studio />)
  await press('Undo last')
  await expect.element(page.getByRole('status')).toHaveTextContent('No change to restore.')
})

test('each press of undo counts, also while the last one is at work', async () => {
  steps = ['Name', 'Split', 'Merge']
  root.render(<Studio />)
  const undo = page.getByRole('button', { name: 'Undo last' })
  await expect.element(undo).toBeVisible()
  for (const _ of ['Merge', 'Split']) (undo.element() as HTMLElement).click()
  await expect.element(page.getByRole('status')).toHaveTextContent('Undone: Split')
  expect(steps).toEqual(['Name'])
})

test('an undo held up by words that can’t be saved says so, until they can', async () => {
  root.render(<Studio />)
  await press('Merge')
  await press('Empty')
  const alert = page.getByRole('alert')
  await expect.element(alert).toHaveTextContent(/^Give this category a name.$/)
  await press('Undo last')
  await expect
    .element(alert)
    .toHaveTextContent(/^This has to wait until your latest words are saved. Give this category/)
  expect(steps).toEqual(['Merge'])
  await press('Type')
  await expect.element(alert).toBeEmptyDOMElement()
})

test('what is written in two fields in one go is undone field by field', async () => {
  root.render(<Studio />)
  await page.getByLabelText('First').click()
  await userEvent.keyboard('one{Tab}two')
  await expect.poll(() => file.findings).toBe('two')
  expect(steps).toHaveLength(2)
})
