import { expect, test } from 'vitest'
import { type NewIds, stepWithNewIds, withNewIds } from './withNewIds'

const ids: NewIds = {
  projectId: 'new study',
  interviews: new Map([
    ['ann', 'ann 2'],
    ['ben', 'ben 2'],
    ['dataset', 'never'],
  ]),
  files: new Map([['transcripts\\ann.json', 'transcripts/ann.json']]),
}

const rewritten: [file: string, content: unknown, expected: unknown][] = [
  [
    'analysis/annotations.json',
    [{ id: 'ann', project_id: 'study', transcript_id: 'ann', quote: '"transcript_id": "ann"' }],
    [
      {
        id: 'ann',
        project_id: 'new study',
        transcript_id: 'ann 2',
        quote: '"transcript_id": "ann"',
      },
    ],
  ],
  [
    'analysis/studio-notes.json',
    { ben: { text: 'ben' }, 'reflection:ben': {}, 'reflection:ipa:pets:ben': {}, other: {} },
    { 'ben 2': { text: 'ben' }, 'reflection:ben': {}, 'reflection:ipa:pets:ben 2': {}, other: {} },
  ],
  [
    'analysis/studio-notes.json',
    { drafts: { text: '{"passages":{"ann:note:turn":"Low"}}' } },
    { drafts: { text: '{"passages":{"ann 2:note:turn":"Low"}}' } },
  ],
  [
    'analysis/ipa.json',
    { pets: [{ name: 'ann', transcript_id: 'ann' }, { transcript_id: '' }], gets: [] },
    { pets: [{ name: 'ann', transcript_id: 'ann 2' }, { transcript_id: '' }], gets: [] },
  ],
  ['analysis/case-arrangements.json', [{ transcript_id: 'ben' }], [{ transcript_id: 'ben 2' }]],
  ['analysis/diary.json', [{ transcript_id: 'gone' }], [{ transcript_id: 'gone' }]],
  [
    'analysis/reflexive-ta.json',
    { familiarisation: { ann: { text: 'ann' }, dataset: {} } },
    { familiarisation: { 'ann 2': { text: 'ann' }, dataset: {} } },
  ],
  [
    'analysis/method-workspace.json',
    {
      accounts: [{ transcriptIds: ['ann', 'ben'] }],
      comparisons: [{ leftId: 'ann' }, { transcriptIds: ['ben'] }],
      familiarisation: { ben: {} },
    },
    {
      accounts: [{ transcriptIds: ['ann 2', 'ben 2'] }],
      comparisons: [{ leftId: 'ann' }, { transcriptIds: ['ben 2'] }],
      familiarisation: { 'ben 2': {} },
    },
  ],
  [
    'analysis/framework.json',
    {
      cells: { ann: { category: {} }, group: {} },
      comparisons: [{ caseIds: ['group', 'ann'] }],
      findingsSections: [{ cellLinks: [{ caseId: 'ben', categoryId: 'ben' }] }],
      caseGroups: [{ id: 'group', transcriptIds: ['ben'] }],
    },
    {
      cells: { 'ann 2': { category: {} }, group: {} },
      comparisons: [{ caseIds: ['group', 'ann 2'] }],
      findingsSections: [{ cellLinks: [{ caseId: 'ben 2', categoryId: 'ben' }] }],
      caseGroups: [{ id: 'group', transcriptIds: ['ben 2'] }],
    },
  ],
  [
    'transcripts/ann.json',
    { project_id: 'study', segments: [{ id: 'ann', text: 'ann' }] },
    { project_id: 'new study', segments: [{ id: 'ann', text: 'ann' }] },
  ],
  ['analysis/todos.json', { ann: 'ann' }, { ann: 'ann' }],
]
for (const [file, content, expected] of rewritten) {
  test(`${file} names the copy’s own interviews`, () => {
    const text = withNewIds(file, JSON.stringify(content, null, 2), ids)
    expect(JSON.parse(text)).toEqual(expected)
  })
}

test('a damaged file is carried as it is', () => {
  expect(withNewIds('analysis/framework.json', '{"cells": {"ann"', ids)).toBe('{"cells": {"ann"')
  expect(stepWithNewIds('{"id": "a"', ids)).toBeNull()
})

test('a step keeps its paths, and everything in it names the copy’s own interviews', () => {
  const diary = (id: string) => JSON.stringify([{ transcript_id: id }], null, 2)
  const step = {
    ...{ id: 'step', at: '2026-01-01', label: 'Edit' },
    files: [
      { rel: 'analysis/diary.json', before: diary('ann'), after: null },
      { rel: 'transcripts/ann.json', before: '{"project_id": "study"}' },
      { rel: 'transcripts\\ann.json', before: null },
    ],
    keys: [
      { rel: 'analysis/studio-notes.json', key: 'ben', merge: 'text', before: { text: 'ben' } },
    ],
    meta: { kind: 'identify-speakers', transcriptId: 'ann' },
  }
  const text = stepWithNewIds(JSON.stringify(step), ids)
  expect(text).toMatch(/^{"id":"step","at":"2026-01-01","label":"Edit",/)
  expect(JSON.parse(text ?? '')).toEqual({
    ...step,
    files: [
      { rel: 'analysis/diary.json', before: diary('ann 2'), after: null },
      { rel: 'transcripts/ann.json', before: '{"project_id": "new study"}' },
      { rel: 'transcripts/ann.json', before: null },
    ],
    keys: [{ ...step.keys[0], key: 'ben 2' }],
    meta: { kind: 'identify-speakers', transcriptId: 'ann 2' },
  })
})
