/*
 * Runs the requests for to-dos, their preferences and the study context on a new study in a
 * temporary data folder. The tests follow what is stored over several requests: older files are
 * taken up, fields that a patch leaves out survive, and bad values are refused or passed over.
 */
import { writeFileSync } from 'node:fs'
import { beforeEach, expect, test } from 'vitest'
import type { StudyContext } from '../../../shared/records/studyContext'
import type { Todo, TodoPrefs } from '../../../shared/records/todos'
import { temporaryDataFolder } from '../../../testing/temporaryDataFolder'
import type { RequestContext } from '../../requests/handlers'
import { ensureAnalysis, todosPath } from '../../store/analysisFolder'
import { readJson } from '../../store/jsonFiles'
import { createProject } from '../../store/projects'
import { studyContextRequests } from './studyContextRequests'
import { todosRequests as requests } from './todosRequests'

temporaryDataFolder()

const request = {} as RequestContext

let project: string
beforeEach(() => {
  project = createProject({ title: 'Tides' }).id
})

test('an older list of tasks gets its preferences with the next change', () => {
  // Written to disk directly, since the requests themselves no longer produce a bare list.
  const old = { id: 'old', text: 'Call Ann', done: false, created_at: '' }
  ensureAnalysis(project)
  writeFileSync(todosPath(project), JSON.stringify([old]))
  expect(requests.list(request, project)).toEqual([old])
  const prefs = { show_suggestions: true, dismissed: [] }
  // The preferences are answered from the defaults while the file still holds the list alone.
  expect(requests.prefs.get(request, project)).toEqual(prefs)
  const added = requests.add(request, project, ' Read on ')
  // Looks at the file itself: adding one task has stored both tasks along with the preferences.
  expect(readJson(todosPath(project), null)).toEqual({ items: [old, added], ...prefs })
})

test('a task keeps what a change leaves out', () => {
  const { id } = requests.add(request, project, ' Read on ') as Todo
  // The undefined text must not wipe out 'Read on'.
  requests.update(request, project, id, { text: undefined, done: true, color: '#5f7457' })
  expect(requests.list(request, project)).toMatchObject([
    { id, text: 'Read on', done: true, color: '#5f7457' },
  ])
  expect(() => requests.add(request, project, ' ')).toThrow('The to-do needs some text.')
  expect(() => requests.update(request, project, 'gone', {})).toThrow('To-do not found.')
  // Removing an unknown task passes without an error, unlike updating one.
  requests.remove(request, project, 'gone')
  requests.remove(request, project, id)
  expect(requests.list(request, project)).toEqual([])
})

test('dismissed suggestions are kept once', () => {
  const set = (patch: object) => requests.prefs.set(request, project, patch) as TodoPrefs
  expect(set({ dismissed: ['a', 'b', 'a'] })).toEqual({
    show_suggestions: true,
    dismissed: ['a', 'b'],
  })
  const refused: [patch: object, sentence: string][] = [
    [{ show_suggestions: 'false', dismissed: 1 }, 'show_suggestions must be a boolean.'],
    [{ dismissed: ['a', 1] }, 'dismissed must be a list of strings.'],
    [{ dismissed: Array(201).fill('a') }, 'That is too many dismissed suggestions to store'],
  ]
  for (const [patch, sentence] of refused) expect(() => set(patch)).toThrow(sentence)
  // None of the refused patches left a trace: the dismissed keys are those of the first call.
  expect(set({ show_suggestions: false })).toEqual({
    show_suggestions: false,
    dismissed: ['a', 'b'],
  })
})

test('the study context takes texts alone', () => {
  const set = (patch: object) => studyContextRequests.set(request, project, patch) as StudyContext
  set({ research_question: 'Why wait?', sample: 'Six fishers' })
  // Neither undefined nor a number replaces a stored text.
  const context = set({ research_question: undefined, sample: 6, updated_at: 'never' })
  expect(context).toMatchObject({
    research_question: 'Why wait?',
    sample: 'Six fishers',
    ethics_notes: '',
  })
  // 'never' would parse to NaN and fail here, so the time was not taken from the patch.
  expect(Date.parse(context.updated_at)).toBeGreaterThan(0)
  expect(studyContextRequests.get(request, project)).toEqual(context)
})
