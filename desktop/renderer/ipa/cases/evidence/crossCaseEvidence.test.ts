import { expect, test } from 'vitest'
import type { GroupTheme } from '../../../../shared/ipa/ipaThemes'
import { makeAnnotation } from '../../../../testing/makeAnnotation'
import { makePersonalTheme } from '../../../../testing/makePersonalTheme'
import { makeInterview } from '../../../../testing/makeProject'
import { crossCaseEvidence, evidenceSummary, resolveEvidence } from './crossCaseEvidence'

const date = { created_at: '', updated_at: '' }
const pet = (name: string, get = '', transcript_id = '') =>
  makePersonalTheme(name, { get, transcript_id })
const get = (name: string, pet_names: string[] = []): GroupTheme => ({
  ...{ ...date, id: name, name, memo: '', convergence_notes: '', divergence_notes: '' },
  subthemes: [{ id: 'strand', name: 'Strand', divergent: false, pet_names }],
})
const said = (id: string, transcript_id: string, links: { pet?: string; get?: string }) =>
  makeAnnotation({ id, transcript_id, transcript_title: '', ...links })

const annotations = [
  said('1', 'bo', { pet: 'Tea' }),
  said('2', 'ann', { pet: 'Tea' }),
  said('3', 'bo', { pet: 'Tea', get: 'Home' }),
  said('4', 'gone', { get: 'Home' }),
]
const model = crossCaseEvidence(
  { transcripts: [] },
  {
    pets: [pet('Tea', 'Home'), pet('Sea', 'Lost'), pet('tea')],
    gets: [get('Home', ['Tea', 'Sea'])],
  },
  annotations,
)
const ids = (passages: readonly { id: string }[]) => passages.map(({ id }) => id).join('')

test('a personal theme counts in one interview, and a group theme with all that leads to it, once', () => {
  expect(model.pets.map((one) => [one.caseId, ids(one.annotations)])).toEqual([
    ['bo', '13'],
    ['', ''],
    ['', ''],
  ])
  expect(model.ungrouped.map(({ theme }) => theme.name)).toEqual(['Sea', 'tea'])
  expect(model.gets[0]).toMatchObject({ caseIds: ['bo', 'gone'] })
  expect(ids(model.gets[0]?.annotations ?? [])).toBe('134')
  expect(model.caseLabel('')).toBe('Case not assigned')
})

test('evidence is found by theme, subtheme and interview, and none for a theme that is gone', () => {
  const find = (selection: Parameters<typeof resolveEvidence>[0]) => {
    const { title, pets, annotations } = resolveEvidence(selection, model)
    return [title, pets.length, ids(annotations)]
  }
  expect(find({ kind: 'get', id: 'Home' })).toEqual(['Home', 1, '134'])
  expect(find({ kind: 'get', id: 'Home', caseId: 'gone' })).toEqual(['Home', 0, '4'])
  expect(find({ kind: 'get', id: 'Home', writeup: true })).toEqual(['Home', 0, ''])
  expect(find({ kind: 'subtheme', id: 'strand', getId: 'Home' })).toEqual(['Strand', 1, '13'])
  expect(find({ kind: 'pet', id: 'Rain' })).toEqual([undefined, 0, ''])
  expect(evidenceSummary([...annotations, ...annotations]).items).toBe(4)
})

test('cases are called by their participant, and by their titles where that is the same one', () => {
  const interview = (id: string, participant: string, title: string) =>
    makeInterview({ id, participant, title })
  const transcripts = [
    interview('1', 'Ana', 'before the operation'),
    interview('2', 'Ben', 'at home'),
    interview('3', 'Ana', 'after the operation'),
    interview('4', '', 'Interview 04'),
  ]
  const { cases } = crossCaseEvidence({ transcripts }, { pets: [], gets: [] }, [])
  const called = ['before the operation', 'Ben', 'after the operation', 'Interview 04']
  expect(cases.map(({ label }) => label)).toEqual(called)
})
