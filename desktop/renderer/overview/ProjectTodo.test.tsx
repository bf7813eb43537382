/*
 * Tries out the list of next steps in a browser page, with the api mocked on top of three plain
 * variables. Reads answer from those variables, and writes to tasks and preferences replace them,
 * so a test fills them before it opens the screen and can look into them afterwards. Most checks
 * go through `named`, which reads the checkboxes in the order they are drawn, together with their
 * state.
 */
import { MemoryRouter, Route, Routes } from 'react-router'
import { beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { SupervisionMeeting } from '../../shared/records/supervision'
import { DEFAULT_TODO_PREFS, type Todo, type TodoPrefs } from '../../shared/records/todos'
import { api } from '../../testing/api'
import { clearPage, root } from '../../testing/pageRoot'
import '../frame/base.css'
import type { SuggestedStep } from './nextSteps'
import { ProjectTodo } from './ProjectTodo'

const listen: SuggestedStep = { key: 'listen-back-ada', text: 'Listen back to Ada', to: '/ada' }
const reflect: SuggestedStep = { key: 'first-reflection', text: 'Write it', to: '/diary' }

let todos: Todo[]
let prefs: TodoPrefs
let meetings: SupervisionMeeting[]

/**
 * The text is also the id, so two tasks in one test need different words.
 */
const todo = (text: string, hour: number, done = false): Todo => ({
  id: text,
  text,
  done,
  created_at: `2026-01-01T${hour}:00:00.000Z`,
})

/**
 * Each key becomes an agreed line and its value says whether that line is ticked; here too the
 * text is the id.
 */
const meeting = (id: string, lines: Record<string, boolean>): SupervisionMeeting => ({
  id,
  date: '2026-01-01',
  time: '',
  with: '',
  discussed: [],
  agreed: Object.entries(lines).map(([text, done]) => ({ id: text, text, done, created_at: '' })),
  created_at: '',
  updated_at: '',
})

// The variables and the mocks are set anew before each test, so a rejection set in one doesn't
// carry over to the next.
beforeEach(() => {
  todos = []
  prefs = DEFAULT_TODO_PREFS
  meetings = []
  api.history.next.mockResolvedValue({ undo: null, redo: null })
  api.supervision.read.mockImplementation(async () => ({ version: 1, meetings }))
  api.todos.list.mockImplementation(async () => todos)
  api.todos.prefs.get.mockImplementation(async () => prefs)
  api.todos.add.mockImplementation(async (_project, text) => {
    const added = todo(text, 12)
    todos = [...todos, added]
    return added
  })
  api.todos.update.mockImplementation(async (_project, id, patch) => {
    todos = todos.map((each) => (each.id === id ? { ...each, ...patch } : each))
    return todos.find((each) => each.id === id) as Todo
  })
  // The patch replaces whole fields: a `dismissed` list that is sent has to contain the earlier
  // keys as well, or they are lost.
  api.todos.prefs.set.mockImplementation(async (_project, patch) => {
    prefs = { ...prefs, ...patch }
    return prefs
  })
})

/**
 * Every address but the first leads to "Another screen", so following any link unmounts the list.
 */
const open = (...suggested: SuggestedStep[]) =>
  root.render(
    <MemoryRouter>
      <Routes>
        <Route path="/" element={<ProjectTodo projectId="tea" suggested={suggested} />} />
        <Route path="*" element="Another screen" />
      </Routes>
    </MemoryRouter>,
  )

/**
 * Exact, because a name otherwise also matches as part of a longer one.
 */
const button = (name: string) => page.getByRole('button', { name, exact: true })
const tick = (name: string) => page.getByRole('checkbox', { name })
const panel = page.getByRole('region', { name: 'Next steps' })
const named = () =>
  page
    .getByRole('checkbox')
    .elements()
    .map((each) => `${each.getAttribute('aria-label')} ${each.getAttribute('aria-checked')}`)

// The third meeting has no lines, so the second is the latest that counts and keeps its ticked
// "Thanked". Of the first only the open line is left. Own tasks go from 10 to 14 o'clock, with the
// done one last. Four of the six are open, and three once the suggestion is switched off.
test('what is open comes first, and of what was agreed the latest meeting stays whole', async () => {
  todos = [todo('Late', 14), todo('Read', 9, true), todo('Write', 10)]
  meetings = [
    meeting('first', { 'Sent early': true, 'Still to send': false }),
    meeting('second', { Thanked: true }),
    meeting('third', {}),
  ]
  open(listen)
  await expect
    .poll(named)
    .toEqual([
      'Listen back to Ada false',
      'Still to send false',
      'Thanked true',
      'Write false',
      'Late false',
      'Read true',
    ])
  await expect.element(panel).toHaveTextContent('Next steps4')
  await page.getByRole('switch', { name: 'Suggestions' }).click()
  await expect.element(panel).toHaveTextContent('Next steps3')
  expect(api.todos.prefs.set.mock.calls).toEqual([['tea', { show_suggestions: false }]])
})

// The line belongs to the earlier meeting, where ticked lines otherwise drop out. It has to stay
// after the tick, or there would be nothing left to undo.
test('a line agreed earlier that was ticked by mistake can be taken back', async () => {
  meetings = [meeting('first', { Send: false }), meeting('second', { Thanked: true })]
  api.supervision.tick.mockImplementation(async (_project, _meeting, _line, done) =>
    meeting('first', { Send: done === true }),
  )
  open()
  await tick('Send').click()
  await expect.poll(named).toEqual(['Send true', 'Thanked true'])
  await button('Undo').click()
  await expect.poll(named).toEqual(['Send false', 'Thanked true'])
  await expect.element(button('Undo')).not.toBeInTheDocument()
})

test('a task that was just written down is in sight below many others', async () => {
  // The fifth task is done, so the new one isn't simply the last row: open tasks are drawn above
  // it.
  todos = ['One', 'Two', 'Three', 'Four', 'Five'].map((text, at) => todo(text, 10, at === 4))
  open()
  await button('Add task').click()
  await userEvent.keyboard('Ring the archive{Enter}')
  await expect.element(tick('Ring the archive')).toBeInViewport({ ratio: 0.5 })
})

test('a task that is being written is still there after a visit to another screen', async () => {
  open(listen)
  await button('Add task').click()
  await userEvent.keyboard('Ring the arch')
  await page.getByRole('link', { name: listen.text }).click()
  await expect.element(page.getByText('Another screen')).toBeVisible()
  // The page is emptied and drawn afresh, so the half-written words can't come from the state of a
  // mounted component. "Ring the arch" and the "ive" typed at its end make the whole task.
  await clearPage()
  open()
  await page.getByLabelText('Add a task').click()
  await userEvent.keyboard('{End}ive{Enter}')
  await expect.element(tick('Ring the archive')).toBeVisible()
})

// Clicking the elements directly runs both clicks without a wait between them. The list is
// unmounted before the tick is drawn, and both the dismissal and the finished task must be stored
// all the same.
test('a suggestion that is ticked while one follows its link is done, and does not come back', async () => {
  open(listen)
  await expect.element(tick(listen.text)).toBeVisible()
  const link = page.getByRole('link', { name: listen.text }).element() as HTMLElement
  // In one breath: the tick isn't drawn yet.
  ;(tick(listen.text).element() as HTMLElement).click()
  link.click()
  await expect.element(page.getByText('Another screen')).toBeVisible()
  await expect.poll(() => prefs.dismissed).toEqual([listen.key])
  expect(todos).toMatchObject([{ text: listen.text, done: true }])
})

// The second click of the double click comes while the first may still be under way, and must not
// add a second task. The accepted suggestion moves below the one that is left, because own tasks
// follow suggestions.
test('a suggestion accepted twice is one task, and two dismissed at once are both gone', async () => {
  open(listen, reflect)
  await page.getByText(listen.text).hover()
  await button('Accept').first().dblClick()
  await expect.poll(named).toEqual(['Write it false', 'Listen back to Ada false'])
  expect(api.todos.add).toHaveBeenCalledOnce()

  todos = []
  prefs = DEFAULT_TODO_PREFS
  await clearPage()
  open(listen, reflect)
  await expect.element(tick('Write it')).toBeVisible()
  // Both clicks happen before anything is awaited. If the second list of dismissed keys were built
  // from the stored one, it would lack the first key.
  for (const dismiss of button('Dismiss').elements()) (dismiss as HTMLElement).click()
  await expect.element(panel).toHaveTextContent('Nothing to do yet.')
  await expect.poll(() => prefs.dismissed).toEqual([listen.key, reflect.key])
})

// All three kinds of change are refused, so each tick and the dismissed suggestion must return to
// what they were, with the message shown in a single alert.
test('what can’t be stored goes back, and the words of a task stay in their field', async () => {
  todos = [todo('Read', 9)]
  meetings = [meeting('first', { Send: false })]
  const full = new Error('This Mac has run out of space.')
  api.todos.update.mockRejectedValue(full)
  api.supervision.tick.mockRejectedValue(full)
  api.todos.prefs.set.mockRejectedValue(full)
  open(listen)
  await tick('Read').click()
  await tick('Send').click()
  await button('Dismiss').click({ force: true })
  await expect.element(page.getByRole('alert')).toHaveTextContent(full.message)
  await expect.poll(named).toEqual(['Listen back to Ada false', 'Send false', 'Read false'])

  // Refused only once: the first Enter leaves the words in the field, and the second sends the
  // same words and succeeds.
  api.todos.add.mockRejectedValueOnce(full)
  await button('Add task').click()
  await userEvent.keyboard('Ask Ruth{Enter}')
  const field = page.getByLabelText('Add a task')
  await expect.element(field).toHaveValue('Ask Ruth')
  await userEvent.keyboard('{Enter}')
  await expect.element(tick('Ask Ruth')).toBeVisible()
  await expect.element(field).toHaveFocus()
  // Leaving the field removes it, so the focus has to go back to the button that opened it.
  await userEvent.keyboard('{Escape}')
  await expect.element(button('Add task')).toHaveFocus()
})
