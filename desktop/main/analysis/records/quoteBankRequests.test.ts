/*
 * Exports saved quotations and the codebook from a temporary study and reads the written files
 * back. The study holds one interview whose lines are the three quotes, and each test writes the
 * annotations it needs over them. The tests pin down the CSV text, the order and choice of rows,
 * the replacing of names, the current group of a theme, and that a refused export leaves no file.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { basename, join } from 'node:path'
import { beforeEach, expect, test } from 'vitest'
import type { Annotation } from '../../../shared/coding/annotations'
import type { DataFileOptions } from '../../../shared/export/exportStyle'
import { addInterview } from '../../../testing/addInterview'
import { addRecording } from '../../../testing/addRecording'
import { makeAnnotation } from '../../../testing/makeAnnotation'
import { makeDocument } from '../../../testing/makeTurn'
import { temporaryDataFolder } from '../../../testing/temporaryDataFolder'
import type { RequestContext } from '../../requests/handlers'
import { projectDir } from '../../store/dataFolder'
import { setTranscriptPseudonymised } from '../../store/interviews'
import { createProject } from '../../store/projects'
import { addPseudonym } from '../../store/pseudonyms'
import { type ChangingStudy, withoutUndo } from '../../store/writeRecords'
import { writeAnnotations } from '../coding/annotations'
import { addCode } from '../coding/codes'
import { addPet, updatePet } from '../ipa/ipaThemes'
import { codebookRequests } from './codebookRequests'
import { savedQuotationRows } from './exportSavedQuotations'
import { quoteBankRequests } from './quoteBankRequests'

temporaryDataFolder()

const request = {} as RequestContext
/**
 * The first starts with a dash and has a comma, the second contains double quotes, and the third
 * needs no escaping.
 */
const QUOTES = ['- low, “tide”', 'Zoe said "yes"', 'plain']

let project: ChangingStudy
beforeEach(() => {
  project = withoutUndo(createProject({ title: 'Tides' }).id)
  addInterview(project, 'Zoe', makeDocument(...QUOTES.map((text) => ({ text }))))
})

/**
 * The ids count from '1' and the quote is taken by position, so the second argument is annotation
 * '2' with the second quote. Given fields come last and override these defaults.
 */
const quotations = (...fields: Partial<Annotation>[]) =>
  writeAnnotations(
    project,
    fields.map((one, index) =>
      makeAnnotation({
        id: String(index + 1),
        transcript_id: 'Zoe',
        in_quote_bank: true,
        quote: QUOTES[index],
        ...one,
      }),
    ),
  )
const exported = async (ids: string[] | null, anonymised = false) => {
  const reply = await quoteBankRequests.exportCsv(request, project, ids, { anonymised })
  // The bracketed number is optional, for names already taken within the same minute.
  expect(basename(reply.output_path)).toMatch(
    anonymised
      ? /^Saved quotations, pseudonymised \d{4}-\d\d-\d\d \d\d\.\d\d( \(\d\))?\.csv$/
      : /^Saved quotations \d{4}-\d\d-\d\d \d\d\.\d\d( \(\d\))?\.csv$/,
  )
  return readFileSync(reply.output_path, 'utf8').split('\n')
}

test('saved quotations become a table, in the order in which they were kept', async () => {
  const flags = { ...makeAnnotation().flags, needs_checking: true }
  // The third quotation is outside the quote bank, so asking for its id below must not bring it
  // back.
  quotations({ strength: 4, flags }, {}, { in_quote_bank: false })
  // The ids are given backwards, yet the rows come out as kept. The first quote gains an
  // apostrophe in front of its dash, so that a spreadsheet reads it as text and not as a formula.
  expect(await exported(['3', '2', '1'])).toEqual([
    '\uFEFFParticipant,Transcript,Line,Timestamp,Speaker,Quote,Codes,PET,GET,Theme,Memo,Strength,Strong quote,Negative case,Write-up candidate,Needs checking,Identifying risk',
    `"Zoe, Participant",Zoe,1,,Participant,"'- low, “tide”",,,,,,4,,,,yes,`,
    '"Zoe, Participant",Zoe,2,,Participant,"Zoe said ""yes""",,,,,,,,,,,',
  ])
  // Only the header is left, and there is no line break after it, or the split would give two
  // parts.
  expect(await exported([])).toHaveLength(1)
})

test('a recorded quotation has its time as spreadsheets read it', async () => {
  addRecording(project, 'tape')
  // 307.9 seconds are 5 minutes and 7.9 seconds; the cell shows 0:05:07, with the fraction cut off
  // rather than rounded.
  const words = makeDocument({ text: 'We waited.', start: 307.9 })
  addInterview(project, 'Ann', words, { audio_file_id: 'tape' })
  quotations({ transcript_id: 'Ann', quote: 'waited' })
  expect((await exported(null))[1]).toMatch(/^"Ann, Participant",Ann,1,0:05:07,Participant,waited,/)
})

test('with pseudonyms, no column tells a name', async () => {
  addPseudonym(project, { real_value: 'Zoe', pseudonym: 'Ada' })
  setTranscriptPseudonymised('Zoe', true)
  const { id } = addCode(project, { name: 'Zoe’s work' })
  const names = { pet: 'Zoe: work', get: 'Like Zoe', theme: 'Zoe', memo: 'Zoe?', speaker: 'Zoe' }
  // The name sits in each free field and in the code's name. The id 'gone' belongs to no code and
  // must simply be skipped.
  quotations({}, { ...names, code_ids: ['gone', id] })
  // Only the second quotation is exported here, and its own words contain the name too.
  expect((await exported(['2'], true)).join()).not.toContain('Zoe')
  expect(await savedQuotationRows(project, null, { anonymised: true })).toMatchObject([
    { codes: '' },
    { quote: 'Ada said "yes"', codes: 'Ada’s work', pet: 'Ada: work' },
  ])
})

test('a saved quotation is in the group that its personal theme is in now', async () => {
  const loss = addPet(project, { name: 'Loss' })
  updatePet(project, loss.id, { get: 'Change' })
  // The first has no group of its own, the second has an outdated one, and the third has a group
  // but no personal theme.
  quotations({ pet: 'Loss' }, { pet: 'Loss', get: 'Before' }, { get: 'Alone' })
  const rows = await savedQuotationRows(project, null, {})
  // The theme's present group wins over the stored 'Before'. Without a theme, the stored group is
  // what remains.
  expect(rows.map(({ get }) => get)).toEqual(['Change', 'Change', 'Alone'])
})

test('an export that would quote a lost passage writes no file', async () => {
  // The second quote no longer occurs in the interview, while the first is intact: one bad passage
  // refuses the whole export.
  quotations({}, { quote: 'lost' })
  await expect(exported(null)).rejects.toThrow('A saved quotation in “Zoe” no longer matches')
  // No pseudonym has been added in this test, so the request for pseudonyms fails with its own
  // message.
  await expect(exported(null, true)).rejects.toThrow('No names to replace yet.')
  // The folder is there but empty, so neither attempt left a partial file.
  expect(readdirSync(join(projectDir(project), 'exports'))).toEqual([])
})

test('the codebook is exported as stored, or with pseudonyms', () => {
  const markdown = (options?: DataFileOptions) => {
    const { output_path } = codebookRequests.exportMarkdown(request, project, options) as {
      output_path: string
    }
    return readFileSync(output_path, 'utf8')
  }
  const heading =
    '# Codebook\n\n_Generated from codebook.json: edit codes in Kelpwick’s Codebook screen._\n'
  // Without codes, the export consists of the heading alone.
  expect(markdown()).toBe(heading)
  const { id } = addCode(project, { name: 'Sea', short_definition: 'Water.', linked_theme: 'Loss' })
  addCode(project, { name: 'Tide' })
  // Both annotations carry the code Sea, hence its 2 extracts below and the 0 for Tide.
  quotations({ code_ids: [id] }, { code_ids: [id] })
  expect(markdown()).toBe(`${heading}
## Sea

- **Short definition:** Water.
- **Detailed definition:** 
- **Inclusion criteria:** 
- **Exclusion criteria:** 
- **Example quote:** 
- **Linked theme:** [[Loss]]
- **Extracts:** 2

---

## Tide

- **Short definition:** 
- **Detailed definition:** 
- **Inclusion criteria:** 
- **Exclusion criteria:** 
- **Example quote:** 
- **Linked theme:** 
- **Extracts:** 0

---
`)
  // This time the real value is the name of a code, so the replacement has to reach the headings.
  addPseudonym(project, { real_value: 'Tide', pseudonym: 'Ada' })
  expect(markdown({ anonymised: true })).toContain('## Ada')
  expect(markdown({ anonymised: true })).not.toContain('Tide')
})
