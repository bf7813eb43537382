import { statSync, utimesSync, writeFileSync } from 'node:fs'
import { beforeEach, expect, test } from 'vitest'
import type { Annotation } from '../../../shared/coding/annotations'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import { addInterview } from '../../../testing/addInterview'
import { addRecording } from '../../../testing/addRecording'
import { makeAnnotation } from '../../../testing/makeAnnotation'
import { makeDocument } from '../../../testing/makeTurn'
import { temporaryDataFolder } from '../../../testing/temporaryDataFolder'
import { setTranscriptPseudonymised } from '../../store/interviews'
import { createProject } from '../../store/projects'
import { addPseudonym } from '../../store/pseudonyms'
import { saveTranscript, transcriptAbsolutePath } from '../../store/transcriptDocuments'
import { type ChangingStudy, withoutUndo } from '../../store/writeRecords'
import { writeAnnotations } from './annotations'
import { chosenQuotations } from './chosenQuotations'
import { exportAnnotations, exportTextFilter, type TextFilter } from './exportAnnotations'
import { quotationPlaces, recordedPlaces } from './quotationPlaces'
import { sourceEvidenceReader } from './sourceEvidence'

temporaryDataFolder()

let project: ChangingStudy
beforeEach(() => {
  project = withoutUndo(createProject({ title: 'Tides' }).id)
  addInterview(project, 'Ann', makeDocument({ text: 'We waited.', start: 65 }))
})

const turns = (...segments: Partial<TranscriptSegment>[]) =>
  saveTranscript(project, 'Ann', makeDocument(...segments))
const find = (fields: Partial<Annotation>) =>
  sourceEvidenceReader(project)(makeAnnotation({ transcript_id: 'Ann', quote: 'tide', ...fields }))

const found: [
  how: string,
  texts: string[],
  extract: Partial<Annotation>,
  place: [line: number, start: number],
][] = [
  ['by its turn, on another line now', ['New tide', 'low tide'], { segment_id: 'turn-2' }, [2, 4]],
  ['by its line, without a turn', ['New.', 'low tide'], { line_number: 2 }, [2, 4]],
  ['in another turn that alone has its words', ['New.', 'x', 'tide'], {}, [3, 0]],
  ['in what was split off its turn', ['New.', 'tide', 'tide'], { segment_id: 'turn-1' }, [2, 0]],
  [
    'at its saved place among repeated words',
    ['tide, tide'],
    { quote_start: 6, quote_end: 10 },
    [1, 6],
  ],
  ['elsewhere in its turn', ['low tide'], { quote_start: 0, quote_end: 4 }, [1, 4]],
]
for (const [how, texts, extract, [line_number, quote_start]] of found) {
  test(`a quotation is found ${how}`, () => {
    turns(...texts.map((text) => ({ text })))
    expect(find(extract)).toMatchObject({
      line_number,
      quote_start,
      segment_id: `turn-${line_number}`,
    })
  })
}

const lost: [why: string, texts: string[], extract: Partial<Annotation>, refusal: string][] = [
  ['its words are gone', ['x'], {}, 'no longer matches the source'],
  ['two others have its words', ['x', 'tide', 'tide'], {}, 'no longer matches the source'],
  [
    'its words are gone, and said again later',
    ['x', 'y', 'tide'],
    { segment_id: 'turn-1' },
    'no longer matches the source',
  ],
  ['its turn has its words twice', ['tide, tide'], {}, 'matches more than one passage position'],
  ['they overlap', ['anana'], { quote: 'ana' }, 'matches more than one passage position'],
  [
    'the only other turn has them twice, saved place or not',
    ['x', 'tide, tide'],
    { quote_start: 0, quote_end: 4 },
    'matches more than one passage position',
  ],
  [
    'its turn is gone with its words',
    ['x'],
    { line_number: 9 },
    'A source passage in “Ann” is missing',
  ],
  ['its interview is gone', [], { transcript_id: 'Zoe' }, 'belongs to a missing interview'],
]
for (const [why, texts, extract, refusal] of lost) {
  test(`a quotation is refused when ${why}`, () => {
    turns(...texts.map((text) => ({ text })))
    expect(() => find(extract)).toThrow(refusal)
  })
}

test('an interview that can’t be read is named', () => {
  writeFileSync(transcriptAbsolutePath(project, 'Ann'), '{')
  expect(() => find({})).toThrow('The source interview “Ann” could not be read.')
})

test('a time is given only with a recording', () => {
  expect(find({ quote: 'waited' }).timestamp).toBe('')
  addRecording(project, 'tape')
  const words = makeDocument({ text: 'We waited.', start: 65 })
  addInterview(project, 'Zoe', words, { audio_file_id: 'tape' })
  expect(find({ transcript_id: 'Zoe', quote: 'waited' }).timestamp).toBe('01:05')
})

test('saved quotations tell where they stand, lost ones too', async () => {
  const quotation = { transcript_id: 'Ann', in_quote_bank: true, timestamp: '00:09' }
  writeAnnotations(project, [
    makeAnnotation({ ...quotation, id: 'lost', quote: 'tide', line_number: 7 }),
    makeAnnotation({ ...quotation, id: 'here', quote: 'waited', line_number: 7 }),
    makeAnnotation({ ...quotation, id: 'unsaved', in_quote_bank: false }),
  ])
  expect(await quotationPlaces(project)).toEqual([
    { id: 'lost', line_number: 7, timestamp: '', found: false },
    { id: 'here', line_number: 1, timestamp: '', found: true },
  ])
  expect(await recordedPlaces(project)).toEqual([])
})

test('a place that was found is known until its interview has another document', async () => {
  writeAnnotations(project, [
    makeAnnotation({ transcript_id: 'Ann', in_quote_bank: true, quote: 'waited' }),
  ])
  const path = transcriptAbsolutePath(project, 'Ann')
  const lines = async () => (await quotationPlaces(project)).map(({ line_number }) => line_number)
  utimesSync(path, 1, 1)
  expect(await lines()).toEqual([1])
  // Who reads it now finds nothing.
  writeFileSync(path, ' '.repeat(statSync(path).size))
  utimesSync(path, 1, 1)
  expect(await quotationPlaces(project)).toMatchObject([{ found: true }])
  turns({ text: 'New.' }, { text: 'We waited.' })
  expect(await lines()).toEqual([2])
})

test('with pseudonyms, no name leaves in an exported text', async () => {
  const exported = (filter: TextFilter) =>
    exportAnnotations(project, filter, (one) => !one.in_quote_bank)
  expect(() => exportTextFilter(project, { anonymised: true })).toThrow('No names to replace yet.')
  addPseudonym(project, { real_value: 'Ann', pseudonym: 'Beth' })
  turns({ text: 'Ann waited.', speaker: 'Ann' })
  setTranscriptPseudonymised('Ann', true)
  const texts = { transcript_id: 'Ann', quote: 'Ann waited.', memo: 'Ann?', note_text: 'Ann.' }
  writeAnnotations(project, [
    makeAnnotation({ ...texts, pet: 'Ann' }),
    makeAnnotation({ in_quote_bank: true }),
  ])
  expect(await exported(exportTextFilter(project, { anonymised: true }))).toMatchObject([
    { quote: 'Beth waited.', memo: 'Beth?', note_text: 'Beth.', speaker: 'Beth', pet: 'Ann' },
  ])
  writeAnnotations(project, [makeAnnotation()])
  await expect(exported(exportTextFilter(project, {}))).rejects.toThrow(
    'belongs to a missing interview',
  )
})

test('extracts are exported in their order, whatever the order of their interviews', async () => {
  addInterview(project, 'Zoe', makeDocument({ text: 'We waited.' }))
  const interviews = ['Ann', 'Zoe', 'Ann']
  writeAnnotations(
    project,
    interviews.map((transcript_id) => makeAnnotation({ transcript_id, quote: 'waited' })),
  )
  const exported = await exportAnnotations(project, exportTextFilter(project, {}), () => true)
  expect(exported.map(({ transcript_id }) => transcript_id)).toEqual(interviews)
})

const cut: [how: string, quote: string, exported: string][] = [
  ['ends within a name', 'told Ann', 'told Beth'],
  ['begins within one', 'Lee and Zoe', 'Beth and Zoe'],
  ['lies within one', 'n Le', 'Beth'],
  ['stands beside one', 'and Zoe', 'and Zoe'],
]
for (const [how, quote, exported] of cut) {
  test(`with pseudonyms, a quotation that ${how} tells no part of it`, async () => {
    addPseudonym(project, { real_value: 'Ann Lee', pseudonym: 'Beth' })
    turns({ text: 'We told Ann Lee and Zoe.' })
    setTranscriptPseudonymised('Ann', true)
    writeAnnotations(project, [makeAnnotation({ transcript_id: 'Ann', quote })])
    const filter = exportTextFilter(project, { anonymised: true })
    const quotation = await chosenQuotations(project, ['extract'], filter)
    expect(quotation('extract')?.quote).toBe(exported)
  })
}
