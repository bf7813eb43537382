/*
 * Runs the IPA exports and document payloads over one small study that is written anew before each
 * test. The study has a pseudonym, two interviews, four annotations, two personal themes and a
 * group, and a test that needs more adds it to that base. Table and text exports go through
 * ipaRequests and are read back from disk, while payload builders are called directly. Most
 * expectations are exact, so a change to the shared study shifts the results of several tests at
 * once.
 */
import { readFileSync } from 'node:fs'
import { basename } from 'node:path'
import { beforeEach, expect, test } from 'vitest'
import type { OutputPathReply } from '../../../bridge/replies'
import type { PseudonymEntry } from '../../../shared/study/projectRecords'
import { addInterview } from '../../../testing/addInterview'
import { makeAnnotation } from '../../../testing/makeAnnotation'
import { makeDocument } from '../../../testing/makeTurn'
import { temporaryDataFolder } from '../../../testing/temporaryDataFolder'
import { mapPaperSource } from '../../export/mapPages/mapPaperSource'
import type { RequestContext } from '../../requests/handlers'
import { createProject, setProjectInterviewer } from '../../store/projects'
import { addPseudonym, listPseudonyms } from '../../store/pseudonyms'
import { type ChangingStudy, withoutUndo } from '../../store/writeRecords'
import { writeAnnotations } from '../coding/annotations'
import { enrichTranscriptForExport } from './enrichTranscriptForExport'
import { buildAnalysisDocPayload } from './findingsPayload'
import { buildGetSummaryPayload } from './groupThemesPayload'
import { ipaRequests } from './ipaRequests'
import { addGet, addPet, updateGet, updatePet } from './ipaThemes'

temporaryDataFolder()

/**
 * The four exports called through exported() ignore their request, so an empty object will do.
 */
const request = {} as RequestContext
const anonymised = { anonymised: true }

/**
 * The first turn brings its own anonymised text, where a second replacement would turn "Zoe Hill"
 * into "Zoe Hill Hill". The second turn has none, so its name must be replaced during the export.
 */
const words = makeDocument(
  {
    text: 'At low tide Zoe waited.',
    anonymised_text: 'At low tide Zoe Hill waited.',
    // A copy of the statement on her name, and one of its own.
    experiential_statement: 'Waits for Zoe.\nIs patient.',
  },
  { text: '- Zoe left.', experiential_statement: 'Is alone.' },
)

let project: ChangingStudy
beforeEach(() => {
  project = withoutUndo(createProject({ title: 'Tides with Zoe', method_type: 'ipa' }).id)
  // A name that the list would find again inside its own pseudonym.
  addPseudonym(project, { real_value: 'Zoe', pseudonym: 'Zoe Hill' })
  // Ann's interview is added first and becomes Interview 01 once names are hidden.
  addInterview(project, 'Ann', words)
  addInterview(project, 'Ben', makeDocument({ text: 'Nothing.' }))
  const extract = { transcript_id: 'Ann', pet: 'Loss', quote: 'waited', segment_id: 'turn-1' }
  // The first annotation repeats a statement line of the turn and ties it to the word "Zoe"; "Is
  // patient." has no such annotation. Two extracts share the quote "waited" to show where repeats
  // are kept and where they merge. The last names a group but no personal theme.
  writeAnnotations(project, [
    makeAnnotation({
      ...extract,
      id: 'statement',
      quote: 'Zoe',
      note_kind: 'experiential',
      note_text: 'Waits for Zoe.',
      color: '#F3E4C2',
    }),
    makeAnnotation({ ...extract, id: 'extract', memo: 'Zoe?' }),
    makeAnnotation({ ...extract, id: 'again', in_quote_bank: true }),
    makeAnnotation({
      ...extract,
      id: 'group',
      pet: '',
      get: 'Change',
      quote: 'left',
      segment_id: 'turn-2',
    }),
  ])
  const pet = { participant_pseudonym: 'Participant', transcript_id: 'Ann' }
  const loss = addPet(project, { name: 'Loss', ...pet })
  addPet(project, { name: 'Hope of Zoe' })
  const change = addGet(project, { name: 'Change' })
  // The subtheme lists Loss before Loss is linked to the group. Linking it to Change below keeps
  // that place, and the findings test relies on it.
  const subthemes = [{ id: 'one', name: 'Sea', divergent: true, pet_names: ['Loss'] }]
  updateGet(project, change.id, { memo: 'Zoe goes.', subthemes })
  updatePet(project, loss.id, { get: 'Change', summary: 'Zoe is missed.' })
})

type DataFile = 'exportMatrix' | 'exportSummary' | 'exportStatementsCsv' | 'exportQuoteTable'
async function exported(file: DataFile, options = {}): Promise<[name: string, text: string]> {
  const reply = (await ipaRequests[file](request, project, options)) as OutputPathReply
  // Cuts the file name at the first blank followed by four digits and a hyphen, which leaves the
  // title and drops the changing part behind it.
  const [name = ''] = basename(reply.output_path).split(/ \d{4}-/)
  return [name, readFileSync(reply.output_path, 'utf8')]
}

test('the matrix counts extracts by interview, ungrouped themes first', async () => {
  expect(await exported('exportMatrix')).toEqual([
    'Cross-case matrix',
    `\uFEFF"GET","PET","Ben (extracts)","Ann (extracts)","Total extracts"
"","Hope of Zoe","","","0"
"Change","Loss","","3","3"`,
  ])
})

test('quotations are listed by theme, with the group that their theme is in', async () => {
  const [name, text] = await exported('exportQuoteTable', anonymised)
  expect(name).toBe('Quotations by group theme, pseudonymised')
  // Both "waited" extracts keep a row of their own here, told apart by the memo, and the memo is
  // pseudonymised as well. The group-only extract "left" gets no row.
  expect(text.split('\n')).toEqual([
    '\uFEFF"GET","PET","Participant","Transcript","Line","Timestamp","Quote","Memo"',
    '"Change","Loss","Interview 01, Participant","Interview 01","1","","Zoe Hill",""',
    '"Change","Loss","Interview 01, Participant","Interview 01","1","","waited","Zoe Hill?"',
    '"Change","Loss","Interview 01, Participant","Interview 01","1","","waited",""',
  ])
})

test('statements are listed with their turns, each text pseudonymised once', async () => {
  const [name, text] = await exported('exportStatementsCsv', anonymised)
  expect(name).toBe('Experiential statements, pseudonymised')
  // The first statement is matched to its annotation and so shows the phrase "Zoe Hill"; the other
  // two have no annotation and stand for the whole turn. The apostrophe before "- Zoe Hill left."
  // keeps a spreadsheet from reading a cell that begins with a minus as a formula.
  expect(text.split('\n')).toEqual([
    '\uFEFF"Participant","Transcript","Line","Timestamp","Extract","Phrase","Experiential statement","PET","GET"',
    '"Interview 01, Participant","Interview 01","1","","At low tide Zoe Hill waited.","Zoe Hill","Waits for Zoe Hill.","Loss","Change"',
    '"Interview 01, Participant","Interview 01","1","","At low tide Zoe Hill waited.","(whole turn)","Is patient.","Loss","Change"',
    `"Interview 01, Participant","Interview 01","2","","'- Zoe Hill left.","(whole turn)","Is alone.","",""`,
  ])
})

test('the summary reads from the groups down to the quotations', async () => {
  const [name, text] = await exported('exportSummary')
  expect(name).toBe('IPA summary')
  // No options are passed, so real names remain. Hope of Zoe has no owner and therefore no
  // participant line. The subtheme, the theme's own summary and the group-only extract do not
  // appear in this text.
  expect(text).toBe(`# IPA summary

## GET: Change

Memo: Zoe goes.

### PET: Loss
Participant: Ann

> “Zoe”
> Source: Participant, Ann, L1

> “waited”
> Source: Participant, Ann, L1

> “waited”
> Source: Participant, Ann, L1

## PETs not yet grouped into a GET

### PET: Hope of Zoe
`)
})

test('a quotation of several paragraphs stays one in the summary', async () => {
  const words = 'We waited.\n\nIt came.'
  addInterview(project, 'Eva', makeDocument({ text: words }))
  writeAnnotations(project, [makeAnnotation({ transcript_id: 'Eva', pet: 'Loss', quote: words })])
  const [, text] = await exported('exportSummary')
  // The blank line between the paragraphs carries its own ">" as well. Without it Markdown would
  // end the block quote there and cut the second paragraph and the source off from the first.
  expect(text).toContain('> “We waited.\n> \n> It came.”\n> Source: Participant, Eva, L1')
})

/**
 * Shared by the findings of the study and those of the single case. Loss has three extracts but
 * two entries here, because the repeated "waited" is shown once. The expected fill also differs
 * from the annotation's stored colour, so the payload maps colours rather than copying them.
 */
const evidence = [
  {
    statement: 'Waits for Zoe Hill.',
    quote: 'Zoe Hill',
    participant: 'Participant',
    transcript: 'Interview 01',
    line: 1,
    timestamp: '',
    fill: '#f2d382',
    dot: '#b8892f',
    whole: false,
  },
  expect.objectContaining({ statement: '', quote: 'waited' }),
]

test('findings show each quotation once, under its statement', async () => {
  // A null transcript asks for the whole study, an id for one case. toMatchObject allows further
  // fields on objects but compares array lengths, so a third piece of evidence under Loss would
  // fail.
  const study = await buildAnalysisDocPayload(project, null, anonymised)
  expect(study).toMatchObject({
    title: 'Tides with Zoe Hill',
    overview: [{ name: 'Change', participants: ['Interview 01'], pets: ['Loss'] }],
    sections: [
      {
        kicker: 'Group Experiential Theme',
        meta: 'Contributing participants: Interview 01',
        notes: [['Group memo', 'Zoe Hill goes.']],
        subthemes: [{ name: 'Sea', divergent: true, pets: ['Loss'] }],
        themes: [{ name: 'Loss', summary: 'Zoe Hill is missed.', evidence }],
      },
      {
        heading: 'Personal Experiential Themes not yet grouped',
        themes: [{ name: 'Hope of Zoe Hill', evidence: [] }],
      },
    ],
  })
  // A single case has a section for each personal theme instead of each group, so the group moves
  // into the meta line and the summary into the notes.
  const oneCase = await buildAnalysisDocPayload(project, 'Ann', anonymised)
  expect(oneCase.subtitle).toMatch(/^Case analysis: Interview 01\. Personal/)
  expect(oneCase.sections).toMatchObject([
    {
      heading: 'Loss',
      meta: 'Grouped under Group Experiential Theme: Change',
      notes: [['Summary', 'Zoe Hill is missed.']],
      evidence,
    },
  ])
  expect(oneCase.overview).toBeUndefined()
})

test('group themes are summed up with their people and quotations', async () => {
  // Four quotations stand beside an extract count of 3, since "left" belongs to the group without
  // a personal theme. Hope of Zoe has neither owner nor extracts, which leaves the last block
  // without participants and quotes.
  expect(await buildGetSummaryPayload(project, {})).toMatchObject([
    {
      name: 'Change',
      memo: 'Zoe goes.',
      participants: ['Ann'],
      pets: [{ name: 'Loss', extract_count: 3 }],
      quotes: [
        { quote: 'Zoe' },
        { quote: 'waited' },
        { quote: 'waited' },
        { quote: 'left', pet: '' },
      ],
    },
    { name: 'PETs not yet grouped into a GET', participants: [], quotes: [], subthemes: [] },
  ])
})

test('each statement has its own theme, however many stand on its line', async () => {
  updatePet(project, addPet(project, { name: 'Sleep' }).id, { get: 'Change' })
  const statement = { transcript_id: 'Ben', note_kind: 'experiential' } as const
  // The three quotes overlap within the one turn "Nothing.", so neither the line nor a search for
  // the words could tell which theme belongs to which statement.
  writeAnnotations(project, [
    makeAnnotation({ ...statement, quote: 'Nothing', note_text: 'Is empty.', pet: 'Sleep' }),
    makeAnnotation({ ...statement, quote: 'Nothing.', note_text: 'Shrugs.', pet: 'Hope of Zoe' }),
    makeAnnotation({ ...statement, quote: 'thing', note_text: 'Holds on.' }),
  ])
  const [, text] = await exported('exportStatementsCsv')
  // The greedy start of the pattern leaves the last three cells to the group: statement, personal
  // theme and group theme. Rows of other interviews do not match and add nothing.
  const themes = text.split('\n').flatMap((row) => /"Ben".*,(".*",".*",".*")$/.exec(row)?.[1] ?? [])
  expect(themes).toEqual([
    '"Is empty.","Sleep","Change"',
    '"Shrugs.","Hope of Zoe",""',
    '"Holds on.","",""',
  ])
})

test('whoever asks is no participant of a group theme, by role or by name', async () => {
  // One question is asked under the role "Interviewer", the other under the name set here, so both
  // ways of recognising who asks are covered.
  setProjectInterviewer(project, { name: 'Mia Reed', avatarId: null })
  const talk = makeDocument(
    { speaker: 'Interviewer', text: 'Why?' },
    { speaker: 'Ana', text: 'It rained.' },
    { speaker: 'Mia Reed', text: 'And then?' },
  )
  addInterview(project, 'talk', talk)
  const extract = { transcript_id: 'talk', get: 'Change' }
  // Writing annotations replaces the whole list, so the four from the shared study are gone and
  // exactly three quotes remain. Ann is still a participant, as the interview behind the owner of
  // Loss.
  writeAnnotations(project, [
    makeAnnotation({ ...extract, quote: 'Why?', segment_id: 'turn-1' }),
    makeAnnotation({ ...extract, quote: 'It rained.', segment_id: 'turn-2' }),
    makeAnnotation({ ...extract, quote: 'And then?', segment_id: 'turn-3' }),
  ])
  const [change] = await buildGetSummaryPayload(project, {})
  expect(change).toMatchObject({
    participants: ['Ana', 'Ann'],
    quotes: [{ participant: 'Interviewer' }, { participant: 'Ana' }, { participant: 'Mia Reed' }],
  })
})

// The theme's owner bears the name from the interview's title, and no pseudonym is registered for
// it. Replacing listed names would therefore not hide it.
test('a name that only the title of an interview tells stays out of exports with pseudonyms', async () => {
  const asks = makeDocument({ speaker: 'Participant', text: 'No.' })
  addInterview(project, 'May', asks, { title: 'Oluwaseun Ade' })
  const owner = { participant_pseudonym: 'Oluwaseun Ade', transcript_id: 'May' }
  updatePet(project, addPet(project, { name: 'Pride', ...owner }).id, { get: 'Change' })
  // Serialises every output into one string, so that a single search covers the findings of study
  // and case, the group summary, the text export and the map.
  const shown = async (options: { anonymised: boolean }) =>
    JSON.stringify([
      await buildAnalysisDocPayload(project, undefined, options),
      await buildAnalysisDocPayload(project, 'May', options),
      await buildGetSummaryPayload(project, options),
      await exported('exportSummary', options),
      await mapPaperSource(project, { kind: 'map', map: 'ipa-group', ...options }),
    ])
  // Proves first that the name does reach these outputs when names are shown; otherwise the next
  // check could pass on outputs that never held it. That one looks for the first name alone, so
  // half a name left over fails too.
  expect(await shown({ anonymised: false })).toContain('Oluwaseun Ade')
  expect(await shown(anonymised)).not.toContain('Oluwaseun')
})

test('an interview for documents marks the statements in the words it shows', () => {
  const enrich = (names?: PseudonymEntry[]) =>
    enrichTranscriptForExport(project, 'Ann', words, names).segments
  // Without a list of names the original text is used. "At low tide " is 12 characters long, so
  // "Zoe" runs from 12 to 15. One banked extract is enough to flag the turn as being in the quote
  // bank.
  const [first, second] = enrich()
  expect(first).toMatchObject({
    experiential_statement: 'Waits for Zoe.\nIs patient.',
    pet: 'Loss',
    get: 'Change',
    in_quote_bank: true,
    statements: [
      { text: 'Waits for Zoe.', whole: false, pet: 'Loss', get: 'Change' },
      { text: 'Is patient.', dot: '', pet: '' },
    ],
    highlights: [{ start: 12, end: 15, fill: '#f2d382', statement: 'Waits for Zoe.' }],
  })
  // This turn's only annotation is a plain extract that names the group. The group still shows,
  // while the statement stays in experiential_statement and the statements list is empty.
  expect(second).toMatchObject({
    experiential_statement: 'Is alone.',
    get: 'Change',
    statements: [],
    highlights: [],
    in_quote_bank: false,
  })
  // "Zoe Hill" has 8 characters, so the mark must grow to end at 20. Offsets taken from the
  // original text would stop after "Zoe".
  expect(enrich(listPseudonyms(project))[0]?.highlights).toMatchObject([{ start: 12, end: 20 }])
})

test('personal themes go along with an interview, each with its words', () => {
  const names = listPseudonyms(project)
  const { segments, themes } = enrichTranscriptForExport(project, 'Ann', words, names)
  // Hope of Zoe has no extract in this interview and is left out. Loss is listed once, although
  // three passages point to it.
  expect(themes).toEqual([
    { name: 'Loss', paragraphs: ['Zoe Hill is missed.', 'Group theme: Change'] },
  ])
  expect(segments[0]).toMatchObject({
    themes: ['Loss'],
    passages: [
      { words: 'Zoe Hill', themes: ['Loss'] },
      { words: 'waited', themes: ['Loss'] },
      { words: 'waited', themes: ['Loss'] },
    ],
  })
})

test('blanks around a turn make no part of it of a statement on all that was said', async () => {
  const eve = makeDocument({ text: ' So it went. ' })
  addInterview(project, 'Eve', eve)
  // The offsets 0 to 13 take in the blank at either end, while the quote holds only the 11
  // characters between them. Such a statement must still count as one on the whole turn, and so
  // gets no highlight.
  const quote = { quote: 'So it went.', quote_start: 0, quote_end: 13, segment_id: 'turn-1' }
  const statement = { note_kind: 'experiential', note_text: 'Lets go.', pet: 'Rest' } as const
  writeAnnotations(project, [makeAnnotation({ transcript_id: 'Eve', ...quote, ...statement })])
  const [shown] = enrichTranscriptForExport(project, 'Eve', eve).segments
  expect([shown?.statements[0]?.whole, shown?.highlights]).toEqual([true, []])
  const { sections } = await buildAnalysisDocPayload(project, 'Eve', {})
  expect(sections[0]?.evidence).toMatchObject([{ quote: 'So it went.', whole: true }])
  expect((await exported('exportStatementsCsv'))[1]).toContain('"(whole turn)","Lets go."')
})
