import { beforeEach, expect, test } from 'vitest'
import { requestStudioOpen, takeStudioRequest } from './studioRequest'
import { emptyPosition, loadStudioSession, saveStudioSession } from './studioSession'

beforeEach(() => localStorage.clear())

const defaults = loadStudioSession('new')

test('a session is found as it was left', () => {
  const positions = { one: { ...emptyPosition, line: 3, readingTop: 120.5 } }
  const session = { ...defaults, caseId: 'one', page: 'findings', positions } as const
  saveStudioSession('tea', session)
  expect(loadStudioSession('tea')).toEqual(session)
  expect(loadStudioSession('coffee')).toEqual(defaults)
})

const odd: [stored: unknown, read: object][] = [
  ['not a session', {}],
  [
    { page: 'write', viewMode: 'split', viewChosen: 1, columns: 'none', filter: 'x', caseId: 7 },
    {},
  ],
  [
    {
      viewMode: 'read',
      positions: {
        one: { line: 2.5, readingTop: -4, matrixTop: '9', picked: 'a'.repeat(300) },
        two: 'three',
      },
    },
    { viewMode: 'read', positions: { one: { ...emptyPosition, picked: 'a'.repeat(200) } } },
  ],
]
for (const [stored, changed] of odd) {
  test(`what is odd in ${JSON.stringify(stored).slice(0, 60)} starts afresh`, () => {
    localStorage.setItem('kw-studio-session-tea', JSON.stringify(stored))
    expect(loadStudioSession('tea')).toEqual({ ...defaults, ...changed })
  })
}

test('the view chosen before there were sessions is kept', () => {
  localStorage.setItem('kw-ipa-view-tea', 'split')
  expect(loadStudioSession('tea')).toEqual({ ...defaults, viewMode: 'read' })
})

test('a request is followed once', () => {
  requestStudioOpen('tea', { caseId: 'one', destination: 'notes' })
  expect(takeStudioRequest('tea')).toEqual({ caseId: 'one', destination: 'notes' })
  expect(takeStudioRequest('tea')).toBeUndefined()
})

const requests: [text: string, request: object | undefined][] = [
  ['__crosscase__', { caseId: '', destination: 'getbuilder' }],
  ['abc', { caseId: 'abc', destination: 'annotate' }],
  ['{"caseId":"abc","destination":"themes"}', undefined],
  ['{"caseId":', undefined],
]
for (const [text, request] of requests) {
  test(`a stored request ${text} is taken away whatever it says`, () => {
    localStorage.setItem('kw-studio-open-tea', text)
    expect(takeStudioRequest('tea')).toEqual(request)
    expect(localStorage).toHaveLength(0)
  })
}
