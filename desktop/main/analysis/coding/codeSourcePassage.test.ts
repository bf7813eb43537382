import { beforeEach, expect, test } from 'vitest'
import type { Annotation, PassageCodeInput } from '../../../shared/coding/annotations'
import { addInterview } from '../../../testing/addInterview'
import { makeDocument } from '../../../testing/makeTurn'
import { temporaryDataFolder } from '../../../testing/temporaryDataFolder'
import type { RequestContext } from '../../requests/handlers'
import { listHistory } from '../../store/history'
import { createProject } from '../../store/projects'
import { saveTranscript } from '../../store/transcriptDocuments'
import { type ChangingStudy, withoutUndo } from '../../store/writeRecords'
import { analyticRequests } from '../analytic/analyticRequests'
import { frameworkRequests } from '../framework/frameworkRequests'
import { reflexiveRequests } from '../reflexive/reflexiveRequests'
import { listAnnotations } from './annotations'
import { addCode, listCodes } from './codes'

temporaryDataFolder()

const request = {} as RequestContext
const TURN = { id: 'turn', text: 'With  hope  again.' }
const HOPE = { start: 4, end: 12 }

let project: ChangingStudy
beforeEach(() => {
  project = withoutUndo(createProject({ title: 'Tides', method_type: 'reflexive_ta' }).id)
  addInterview(project, 'Ann', makeDocument(TURN))
})

function code(input: Partial<PassageCodeInput>): Annotation {
  const place = { ...HOPE, ...input }
  const words = TURN.text.slice(place.start, place.end)
  const selected = { transcriptId: 'Ann', segmentId: 'turn', words, ...place }
  return reflexiveRequests.code(request, project, selected) as Annotation
}
const labels = () => listHistory(project).entries.map(({ label }) => label)

test('the selected words become an extract with a new code', () => {
  const coded = code({ name: ' Hope ', color: '#ABCDEF' })
  const [made] = listCodes(project)
  expect(made).toMatchObject({ name: 'Hope', color: '#ABCDEF' })
  expect(coded).toMatchObject({
    quote: 'hope',
    quote_start: 6,
    quote_end: 10,
    segment_id: 'turn',
    code_ids: [made?.id],
    note_kind: 'none',
  })
  code({ name: 'Loss', color: 'red', words: undefined })
  expect(listCodes(project)[1]?.color).toBe('#7a6428')
})

test('the same words keep one extract, also when their turn has moved', () => {
  const first = code({ name: 'Hope' })
  saveTranscript(project, 'Ann', makeDocument({ id: 'new' }, TURN))
  expect(code({ name: 'HOPE', start: 6, end: 10 })).toEqual(first)
  const { id } = addCode(project, { name: 'Again' })
  expect(code({ codeId: id }).code_ids).toEqual([...first.code_ids, id])
  expect(listAnnotations(project)).toHaveLength(1)
  expect(labels()).toEqual(['Code source passage', 'Code source passage'])
})

test('words that a correction has moved in their turn keep one extract', () => {
  code({ name: 'Hope' })
  const corrected = 'And with hope again.'
  saveTranscript(project, 'Ann', makeDocument({ ...TURN, text: corrected }))
  const words = { words: 'hope', start: 9, end: 13 }
  const again = [code({ ...words, name: 'Hope' }), code({ ...words, name: 'Future' })]
  expect(again).toMatchObject([words, words].map(({ start }) => ({ quote_start: start })))
  expect(listAnnotations(project)).toEqual([again[1]])
})

test('a voice mark stands beside the codes, and its note can be changed', () => {
  code({ name: 'Hope' })
  const marked = code({ noteKind: 'voice', name: 'Quiet' })
  expect(code({ noteKind: 'voice', name: ' Quiet ' })).toEqual(marked)
  expect(code({ noteKind: 'voice', name: 'Loud' })).toMatchObject({
    id: marked.id,
    note_text: 'Loud',
  })
  expect(listAnnotations(project).map((one) => one.note_kind)).toEqual(['none', 'voice'])
  const mark = 'Mark the voice in a passage'
  expect(labels()).toEqual([mark, mark, 'Code source passage'])
})

const refusals: [input: object, sentence: string][] = [
  [{ transcriptId: 'Zoe' }, 'The source interview is no longer in this study.'],
  [{ segmentId: 'gone' }, 'Select a passage in the current transcript before coding.'],
  [{ end: 19 }, 'Select a passage in the current transcript before coding.'],
  [{ words: '  Hope  ' }, 'Select a passage in the current transcript before coding.'],
  [{ start: 0.5 }, 'Select a passage in the current transcript before coding.'],
  [{ start: 12 }, 'Select a passage in the current transcript before coding.'],
  [{ noteKind: 'linguistic' }, 'That kind of note is not available on a source passage.'],
  [{ noteKind: 'voice', codeId: 'x' }, 'A voice mark carries a note, not a code.'],
  [{ noteKind: 'voice', name: ' ' }, 'Write a short note about the voice in this passage.'],
  [{ codeId: 'unknown', name: 'Hope' }, 'Choose a code or write a new code label.'],
  [{ name: ' ', end: 6 }, 'Choose a code or write a new code label.'],
  [{ name: 'Hope', end: 6 }, 'Select words to code.'],
]
for (const [input, sentence] of refusals) {
  test(`${JSON.stringify(input)} is refused, with nothing recorded`, () => {
    expect(() => code(input)).toThrow(sentence)
    expect([labels(), listCodes(project)]).toEqual([[], []])
  })
}

test('each studio codes the studies of its own method', () => {
  const input = { transcriptId: 'Ann', segmentId: 'turn', ...HOPE, words: '  hope  ', name: 'Hope' }
  const refused = (requests: typeof frameworkRequests | typeof analyticRequests) =>
    expect(() => requests.code(request, project, input))
  refused(frameworkRequests).toThrow('This workspace belongs to a framework analysis study.')
  refused(analyticRequests).toThrow('This study uses a different analysis workspace.')
  project = withoutUndo(createProject({ title: 'Tides', method_type: 'narrative' }).id)
  expect(() => code({})).toThrow('This workspace belongs to a reflexive thematic analysis study.')
})
