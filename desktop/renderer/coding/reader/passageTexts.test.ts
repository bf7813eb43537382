import { beforeEach, expect, test, vi } from 'vitest'
import type { Annotation, NewAnnotation } from '../../../shared/coding/annotations'
import { addInterview } from '../../../testing/addInterview'
import { makeAnnotation } from '../../../testing/makeAnnotation'
import { makeDocument } from '../../../testing/makeTurn'
import { temporaryDataFolder } from '../../../testing/temporaryDataFolder'
import { api, onReply } from '../../frame/api'
import { flushProject } from '../../frame/saving/unsavedWork'
import { layReply } from '../../study/layReply'
import { stored } from '../../study/stored'
import { holdText, type TextField } from './passageTexts'

vi.mock('../../frame/api', async (importOriginal) => {
  const { answerFromHandlers } = await import('../../../testing/answerFromHandlers')
  answerFromHandlers()
  return importOriginal()
})
temporaryDataFolder()
onReply(layReply)

let projectId: string
beforeEach(async () => {
  projectId = (await api.project.create({ title: 'Tides', method_type: 'framework' })).id
  const text = 'The tea went cold.'
  addInterview(projectId, 'Ann', makeDocument({ text, exploratory_notes: 'Alone\nWaits' }))
})

const addPassage = (fields: Partial<Annotation>) =>
  api.annotations.add(projectId, {
    ...makeAnnotation({
      project_id: projectId,
      transcript_id: 'Ann',
      line_number: 1,
      quote: 'tea',
      ...fields,
    }),
    segment_id: 'turn-1',
  } as NewAnnotation)

const note = { note_kind: 'exploratory', note_text: 'Alone' } as const
const cases: [
  what: string,
  passage: Partial<Annotation>,
  field: TextField,
  text: string,
  left: object[],
  lines: string,
][] = [
  ['changes with its line', note, 'note_text', 'Left', [{ note_text: 'Left' }], 'Left\nWaits'],
  ['goes with its line and its passage', note, 'note_text', '', [], 'Waits'],
  [
    'leaves a passage that has a memo',
    { ...note, memo: 'Cf. Bo' },
    'note_text',
    ' ',
    [{ note_kind: 'none', memo: 'Cf. Bo' }],
    'Waits',
  ],
  ['goes as a memo', { memo: 'Cf. Bo' }, 'memo', '', [], 'Alone\nWaits'],
]
test.each(cases)(
  'what is written on a passage %s',
  async (_, passage, field, text, left, lines) => {
    const extract = await addPassage(passage)
    holdText({ projectId, extract, field, text })
    await flushProject(projectId)
    expect(await api.annotations.list(projectId)).toMatchObject(left)
    const { segments } = await api.transcript.load(projectId, 'Ann')
    expect(segments[0]?.exploratory_notes).toBe(lines)
    await api.history.undo(projectId)
    expect(await api.annotations.list(projectId)).toMatchObject([passage])
  },
)

const texts: [field: TextField, passage: Partial<Annotation>][] = [
  ['memo', { memo: 'Cf. Bo' }],
  ['note_text', note],
]
test.each(texts)(
  'a passage that is quoted elsewhere stays without its %s',
  async (field, passage) => {
    const extract = await addPassage(passage)
    const links = [{ kind: 'quote' as const, ref: extract.id }]
    await api.diary.add(projectId, { text: 'Tea again.', links })
    holdText({ projectId, extract, field, text: '' })
    await flushProject(projectId)
    const left = [{ id: extract.id, quote: 'tea', note_kind: 'none', note_text: '', memo: '' }]
    expect(await api.annotations.list(projectId)).toMatchObject(left)
    expect(await stored.annotations.latest(projectId)).toMatchObject(left)
  },
)
