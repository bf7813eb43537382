import { basename } from 'node:path'
import { expect, test } from 'vitest'
import { makeStudy } from '../../../tools/study/makeStudy'
import type { OutputPathReply } from '../../bridge/replies'
import type { PaperMap, StudyDocumentRequest } from '../../shared/paper/paper'
import { namesIn } from '../../shared/pseudonyms/pseudonymise'
import type { MethodType } from '../../shared/study/methodTypes'
import { textsIn, wordText } from '../../testing/filesIn'
import { nameEverywhere } from '../../testing/nameEverywhere'
import { openApplication } from '../../testing/openApplication'
import { addPseudonym, listPseudonyms } from '../store/pseudonyms'
import { setSetting } from '../store/settings'
import { loadTranscript } from '../store/transcriptDocuments'
import { renameInterview } from '../transcript/renameInterview'
import { mapPaperSource } from './mapPages/mapPaperSource'
import { studySource } from './studySource'

type Request = [operation: string, ...args: unknown[]]

/** Stands in all that the researcher can have written. */
const WRITTEN = 'Marisol'

/** The title of an interview: a name that is on no list. */
const UNLISTED = 'Oluwaseun'

/** Whether all files call the three interviews by the same numbers. */
const isNumberedAlike = (labels: string[]) =>
  labels.every((label) => /^Interview 0[123]$/.test(label))

/** A study with its whole analysis, and the exports of it as the page asks for them. */
async function openStudy(method: MethodType) {
  const { page } = await openApplication()
  setSetting('worker_dir', new URL('../../../python-worker', import.meta.url).pathname)
  const size = { interviews: 3, turns: 60, extracts: 60, steps: 0, recordings: true }
  const study = makeStudy({ ...size, method })
  const { projectId, interviewIds } = study
  nameEverywhere(study, WRITTEN)
  addPseudonym(projectId, { real_value: WRITTEN, pseudonym: 'Xy' })
  for (const id of interviewIds) await page.ask('pseudonym.apply', projectId, id)
  renameInterview(interviewIds[1] ?? '', UNLISTED)
  const names = listPseudonyms(projectId)

  function expectNoName(texts: Record<string, string>, source: string): void {
    const told = Object.entries(texts).flatMap(([name, xml]) => {
      const text = wordText(xml)
      return namesIn(text, names).map(({ start, end }) => `${name}: ${text.slice(start, end)}`)
    })
    expect(told, source).toEqual([])
    const all = JSON.stringify(texts)
    expect(all).not.toContain(UNLISTED)
    expect(all.match(/Interview \d+/g) ?? []).toSatisfy(isNumberedAlike)
  }

  /** All that stands in the file, which holds no listed name when it promises pseudonyms. */
  async function exported([operation, ...args]: Request, style: object): Promise<string> {
    const options = { anonymised: true, ...style }
    const reply = page.ask(operation, projectId, ...args, options) as Promise<OutputPathReply>
    const { output_path } = await reply
    const texts = { 'its own name': basename(output_path), ...(await textsIn(output_path)) }
    if (options.anonymised) expectNoName(texts, output_path)
    return onOneLine(wordText(Object.values(texts).join('\n')))
  }
  return { projectId, interviewId: interviewIds[1] ?? '', exported, expectNoName }
}

const onOneLine = (text: string) => text.replace(/\s+/g, ' ')

/** What no document shows, or only some of them. */
const NOT_SHOWN = new Set(['id', 'title', 'subtitle', 'fill', 'dot', 'reference', 'transcript'])

/** Every line of every text in a payload. */
function linesOf(value: unknown): string[] {
  if (typeof value === 'string') return value.split('\n').map(onOneLine)
  if (typeof value !== 'object' || value === null) return []
  const isEmptyNote = Array.isArray(value) && value.length === 2 && value[1] === ''
  if (isEmptyNote) return []
  const entries = Object.entries(value).filter(([name]) => !NOT_SHOWN.has(name))
  return entries.flatMap(([, part]) => linesOf(part))
}

const LOOKS = [{ wordStyle: 'styled' }, { wordStyle: 'plain' }]

test('an interview leaves with all its words in their order, and with pseudonyms without a name', async () => {
  const { projectId, interviewId, exported } = await openStudy('ipa')
  const { segments } = loadTranscript(projectId, interviewId)
  const documents = [
    ['clean_docx', 'text'],
    ['anonymised_docx', 'anonymised_text'],
    ['ipa_docx', 'anonymised_text'],
    ['ipa_csv', 'anonymised_text'],
    ['rta_csv', 'anonymised_text'],
    ['obsidian', 'anonymised_text'],
  ] as const
  for (const look of LOOKS) {
    for (const [option, words] of documents) {
      const style = { ...look, anonymised: option !== 'clean_docx', includeHighlights: true }
      const text = await exported(['export.run', interviewId, option], style)
      let place = 0
      for (const turn of segments) {
        place = text.indexOf(onOneLine(turn[words]), place)
        expect(place, `${option}: ${turn.line_number}`).toBeGreaterThan(0)
        place += turn[words].length
      }
    }
    await exported(['ipa.exportAnalysisDocx', interviewId], look)
  }
})

const files = (operation: string, ...formats: string[]) =>
  formats.map((format): Request => [operation, format])

const MAPS: Partial<Record<MethodType, PaperMap[]>> = {
  ipa: ['ipa-personal', 'ipa-group'],
  reflexive_ta: ['reflexive'],
}

const STUDIES: [MethodType, [Request, StudyDocumentRequest][], files: Request[]][] = [
  [
    'ipa',
    [
      [['ipa.exportAnalysisDocx', null], { kind: 'findings' }],
      [['ipa.exportGetSummaryDocx'], { kind: 'get-summary' }],
      [['quoteBank.exportDocx', null], { kind: 'quotebank' }],
      [['supervision.exportDocx'], { kind: 'supervision' }],
    ],
    [
      ...[['ipa.exportStatementsCsv'], ['ipa.exportQuoteTable'], ['ipa.exportMatrix']],
      ...[['ipa.exportSummary'], ['quoteBank.exportCsv', null], ['codebook.exportMarkdown']],
    ] as Request[],
  ],
  [
    'reflexive_ta',
    [[['reflexive.export', 'docx'], { kind: 'reflexive' }]],
    files('reflexive.export', 'md', 'csv'),
  ],
  [
    'framework',
    [[['framework.export', 'docx'], { kind: 'framework' }]],
    files('framework.export', 'md', 'csv'),
  ],
  ...(['grounded_theory', 'narrative', 'content_analysis'] as const).map(
    (method): (typeof STUDIES)[number] => [
      method,
      [[['analytic.export', 'docx'], { kind: 'method-analysis' }]],
      files('analytic.export', 'md', 'csv'),
    ],
  ),
]
for (const [method, documents, dataFiles] of STUDIES) {
  test(`what a study of ${method} found leaves whole, and without a name`, async () => {
    const { projectId, interviewId, exported, expectNoName } = await openStudy(method)
    for (const [request, source] of documents) {
      const { payload } = await studySource(projectId, source, true).read()
      expectNoName({ 'its pages': JSON.stringify(payload) }, source.kind)
      const lines = linesOf(payload)
      expect(lines.length).toBeGreaterThan(10)
      for (const look of LOOKS) {
        const text = await exported(request, look)
        expect(
          lines.filter((line) => !text.includes(line)),
          source.kind,
        ).toEqual([])
      }
    }
    for (const request of dataFiles) expect(await exported(request, {})).not.toBe('')
    for (const map of MAPS[method] ?? []) {
      const request = { kind: 'map', map, transcriptId: interviewId, anonymised: true } as const
      const pages = await mapPaperSource(projectId, request)
      expect(pages.items.length).toBeGreaterThan(0)
      expectNoName({ 'its pages': JSON.stringify(pages) }, map)
    }
  })
}
