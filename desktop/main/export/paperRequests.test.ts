/*
 * Runs the handlers for previews, saved PDFs and printing against a temporary data folder and a
 * window that only pretends to print. Each test starts from a new study in which the name Zoe
 * stands in the title, the interview and the turn, with Ada as its pseudonym, so a name that slips
 * through shows up in what is compared. Saving is checked by the file, the history and the audit
 * trail together.
 */
import { readFileSync } from 'node:fs'
import { basename } from 'node:path'
import { beforeEach, expect, test } from 'vitest'
import type { DocumentRequest, MapRequest } from '../../shared/paper/paper'
import { addInterview } from '../../testing/addInterview'
import { auditedLines } from '../../testing/auditedLines'
import { makeDocument } from '../../testing/makeTurn'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import type { RequestContext } from '../requests/handlers'
import { exportHistory } from '../store/exports'
import { createProject } from '../store/projects'
import { addPseudonym } from '../store/pseudonyms'
import { paperRequests } from './paperRequests'

temporaryDataFolder()

let project: string
beforeEach(() => {
  project = createProject({ title: 'Tides with Zoe', method_type: 'ipa' }).id
  // Both versions of the words are stored, so the interview counts as pseudonymised and exports
  // with pseudonyms aren't refused.
  const turn = { speaker: 'Zoe', text: 'Zoe waited.', anonymised_text: 'Ada waited.' }
  addInterview(project, 'Zoe, May', makeDocument({ ...turn, anonymised_speaker: 'Ada' }))
  addPseudonym(project, { real_value: 'Zoe', pseudonym: 'Ada' })
})

/**
 * Has only the two window methods that the handlers call. The bytes of `printToPdf` are what the
 * saved file must contain later.
 */
const request = (print: () => Promise<'printed' | 'cancelled'>) => {
  const printToPdf = async () => Buffer.from('%PDF')
  return { window: { print, printToPdf } } as unknown as RequestContext
}
/**
 * For the tests where nothing should reach the printer; they don't look at its outcome.
 */
const noPrinter = request(async () => 'cancelled')

/**
 * The given fields come last and replace the defaults, so a test names only what differs.
 */
const transcript = (fields: object = {}) =>
  ({
    ...{ kind: 'transcript', transcriptId: 'Zoe, May', option: 'anonymised_docx', style: {} },
    ...fields,
  }) as DocumentRequest

// The title "Zoe, May" would tell the name, so the label has the number of the interview instead.
// The title of the study goes through the list too and becomes "Tides with Ada".
test('pages are drawn from what the files are written from, with no name that pseudonyms hide', async () => {
  const source = await paperRequests.source(noPrinter, project, transcript())
  expect(source).toMatchObject({
    ...{ variant: 'anonymised', anonymised: true, timed: false },
    label: 'Interview 01 transcript, pseudonymised',
    description: { title: 'Ada', names: 'Pseudonyms applied' },
    data: { segments: [{ anonymised_text: 'Ada waited.' }] },
  })
  const supervision = { kind: 'study', study: { kind: 'supervision' }, anonymised: true } as const
  const study = await paperRequests.source(noPrinter, project, supervision)
  expect(study).toMatchObject({ description: { study: 'Tides with Ada', kind: '0 supervisions' } })
})

test('a preview says what is wrong, and what is to be saved fails with it', async () => {
  const obsidian = transcript({ option: 'obsidian' })
  const problem = 'That document is not one Kelpwick makes.'
  expect(await paperRequests.source(noPrinter, project, obsidian)).toEqual({ problem })
  // The async wrapper turns an error thrown straight away into a rejection as well, so `rejects`
  // catches either kind.
  const committed = async () =>
    paperRequests.source(noPrinter, project, { ...obsidian, commit: true })
  await expect(committed()).rejects.toThrow(problem)
  // Plain objects inherit `toString`, so a bare lookup by name would find something. The request
  // must still be refused as an unknown map.
  const map = { kind: 'map', map: 'toString', anonymised: false } as unknown as MapRequest
  expect(await paperRequests.map(noPrinter, project, map)).toEqual({
    problem: 'That map is not one Kelpwick prints.',
  })
})

const study = (kind: string) =>
  ({ kind: 'study', study: { kind }, anonymised: false }) as DocumentRequest
/**
 * Maps are pseudonymised by default here and studies are not, which is why only the map names
 * below end in "pseudonymised".
 */
const map = (name: string, fields = {}) =>
  ({ kind: 'map', map: name, anonymised: true, ...fields }) as MapRequest

/**
 * Where the fourth entry is left out, the audit trail must stay empty.
 */
const files: [DocumentRequest | MapRequest, name: string, format: string, audit?: string][] = [
  [transcript(), 'Interview 01 transcript, pseudonymised', 'anonymised_pdf'],
  [transcript({ option: 'clean_docx' }), 'Zoe, May transcript', 'clean_pdf'],
  [transcript({ option: 'ipa_docx' }), 'Zoe, May analysis table', 'ipa_pdf'],
  [study('findings'), 'IPA findings', 'findings_pdf', 'full analysis (PDF) exported'],
  [study('quotebank'), 'Saved quotations', 'quotebank_pdf'],
  [study('supervision'), 'Supervision record', 'supervision_pdf', 'supervision record exported'],
  [
    map('ipa-personal', { transcriptId: 'Zoe, May' }),
    ...([
      'Interview 01 map pages, pseudonymised',
      'ipa-personal_map_pdf',
      'Map pages (PDF) saved',
    ] as const),
  ],
  [
    map('reflexive'),
    'Themes map pages, pseudonymised',
    'reflexive_map_pdf',
    'Map pages (PDF) saved',
  ],
]
for (const [target, name, format, audit] of files) {
  test(`${name} is written, and told in the history as ${format}`, async () => {
    const { output_path } = await paperRequests.savePdf(noPrinter, project, target)
    // After the name come ten characters of digits and hyphens, then five of digits and dots, so
    // the pattern holds whenever the test runs.
    expect(basename(output_path)).toMatch(new RegExp(`^${name} [\\d-]{10} [\\d.]{5}\\.pdf$`))
    expect(readFileSync(output_path, 'utf8')).toBe('%PDF')
    expect(exportHistory(project)).toMatchObject([{ format, count: 1 }])
    expect(auditedLines(project)).toEqual(audit ? [audit] : [])
  })
}

/**
 * The first reason has "canceled" with one l and still counts as cancelled. An empty reason gets
 * the same sentence as the bare failure, while one that says something is passed on as it is.
 */
const outcomes: [reason: string, told: string][] = [
  ['Print job canceled', 'cancelled'],
  ['Print job failed', 'The pages could not be printed. Check the printer and try again.'],
  ['', 'The pages could not be printed. Check the printer and try again.'],
  ['Out of paper', 'Out of paper'],
]
for (const [reason, told] of outcomes) {
  test(`a printer that says “${reason}” is told as: ${told}`, async () => {
    const failing = request(() => Promise.reject(new Error(reason)))
    // A handler may answer with a plain value or a promise; wrapping it gives `then` in both
    // cases.
    const outcome = Promise.resolve(paperRequests.print(failing, project))
    const said = outcome.then(
      ({ result }) => result,
      (error: Error) => error.message,
    )
    expect(await said).toBe(told)
    // A print job that is cancelled or fails leaves nothing in the history of exports.
    expect(exportHistory(project)).toEqual([])
  })
}
