import { basename } from 'node:path'
import { expect, test } from 'vitest'
import { makeStudy } from '../../../tools/study/makeStudy'
import type { FileRequest } from '../../bridge/catalogue/catalogue'
import type { OutputPathReply } from '../../bridge/replies'
import { DEFAULT_EXPORT_STYLE, type ExportOption } from '../../shared/export/exportStyle'
import type {
  DocumentRequest,
  PaperMap,
  PaperSource,
  StudyDocumentRequest,
} from '../../shared/paper/paper'
import { namesIn } from '../../shared/pseudonyms/pseudonymise'
import type { MethodType } from '../../shared/study/methodTypes'
import { eachWritten } from '../../shared/transcript/transcriptDocument'
import { textsIn, wordText } from '../../testing/filesIn'
import { nameEverywhere } from '../../testing/nameEverywhere'
import { openApplication } from '../../testing/openApplication'
import { pageLines, wordLines } from '../../testing/pageLines'
import { listTranscripts, setTranscriptPseudonymised } from '../store/interviews'
import { addPseudonym, listPseudonyms } from '../store/pseudonyms'
import { setSetting } from '../store/settings'
import { loadTranscript, saveTranscript } from '../store/transcriptDocuments'
import { renameInterview } from '../transcript/renameInterview'
import { mapPaperSource } from './mapPages/mapPaperSource'
import { studySource } from './studySource'

type Request = [operation: string, ...args: unknown[]]

/** Stands in all that the researcher can have written. */
const WRITTEN = 'Marisol'

/** The title of an interview: a name that is on no list. */
const UNLISTED = 'Oluwaseun'

/** What becomes of a pseudonym that goes through the list of names again, as somebody else is really called so. */
const TWICE = 'Oonagh'

/** Whether all files call the three interviews by the same numbers. */
const isNumberedAlike = (labels: string[]) =>
  labels.every((label) => /^Interview 0[123]$/.test(label))

/** A study with its whole analysis, and the exports of it as the page asks for them. */
async function openStudy(method: MethodType) {
  const { page, shell } = await openApplication()
  shell.chooseFolder = async () => shell.documentsFolder
  setSetting('worker_dir', new URL('../../../python-worker', import.meta.url).pathname)
  const size = { interviews: 3, turns: 60, extracts: 60, steps: 0, recordings: true }
  const study = makeStudy({ ...size, method })
  const { projectId, interviewIds } = study
  nameEverywhere(study, WRITTEN)
  addPseudonym(projectId, { real_value: WRITTEN, pseudonym: 'Xy' })
  const names = listPseudonyms(projectId)
  addPseudonym(projectId, { real_value: 'Xy', pseudonym: TWICE })
  for (const id of interviewIds) await page.ask('pseudonym.apply', projectId, id)
  renameInterview(interviewIds[1] ?? '', UNLISTED)

  function expectNoName(texts: Record<string, string>, source: string): void {
    const told = Object.entries(texts).flatMap(([name, xml]) => {
      const text = wordText(xml)
      return namesIn(text, names).map(({ start, end }) => `${name}: ${text.slice(start, end)}`)
    })
    expect(told, source).toEqual([])
    const all = JSON.stringify(texts)
    expect(all).not.toContain(UNLISTED)
    expect(all).not.toContain(TWICE)
    expect(all.match(/Interview \d+/g) ?? []).toSatisfy(isNumberedAlike)
  }

  /**
   * All that stands in the file, which holds no listed name when it promises pseudonyms. One for word processors
   * says the same, line by line, as its pages in the window.
   */
  async function exported(
    [operation, ...args]: Request,
    style: object,
    pages?: DocumentRequest,
  ): Promise<string> {
    const options = { anonymised: true, ...style }
    const reply = page.ask(operation, projectId, ...args, options) as Promise<OutputPathReply>
    const { output_path } = await reply
    const texts: Record<string, string> = {
      'its own name': basename(output_path),
      ...(await textsIn(output_path)),
    }
    if (options.anonymised) expectNoName(texts, output_path)
    if (pages) {
      const source = (await page.ask('paper.source', projectId, pages)) as PaperSource
      const shown = pageLines(source, { ...DEFAULT_EXPORT_STYLE, ...options })
      expect(wordLines(texts['word/document.xml']), output_path).toEqual(shown)
    }
    return onOneLine(wordText(Object.values(texts).join('\n')))
  }
  return { projectId, interviewId: interviewIds[1] ?? '', exported, expectNoName }
}

const onOneLine = (text: string) => text.replace(/\s+/g, ' ')

/** What no document shows, or only some of them. */
const NOT_SHOWN = new Set(['id', 'title', 'subtitle', 'fill', 'dot'])

/** Every line of every text in a payload. */
function linesOf(value: unknown): string[] {
  if (typeof value === 'string') return value.split('\n').map(onOneLine)
  if (typeof value !== 'object' || value === null) return []
  const isEmptyNote = Array.isArray(value) && value.length === 2 && value[1] === ''
  if (isEmptyNote) return []
  const entries = Object.entries(value).filter(([name]) => !NOT_SHOWN.has(name))
  return entries.flatMap(([, part]) => linesOf(part))
}

const LOOKS = [{ wordStyle: 'styled' }, { wordStyle: 'plain' }] as const

type OnPages = Extract<DocumentRequest, { kind: 'transcript' }>['option']
const isOnPages = (option: string): option is OnPages => option.endsWith('_docx')

const WRITTEN_ON_TURNS = Object.keys(eachWritten(String))

test('an interview leaves with all its words in their order, and with pseudonyms without a name', async () => {
  const { projectId, interviewId, exported } = await openStudy('ipa')
  const { segments } = loadTranscript(projectId, interviewId)
  const documents: Record<ExportOption, 'text' | 'anonymised_text'> = {
    clean_docx: 'text',
    anonymised_docx: 'anonymised_text',
    ipa_docx: 'anonymised_text',
    ipa_csv: 'anonymised_text',
    rta_csv: 'anonymised_text',
    framework_csv: 'anonymised_text',
    obsidian: 'anonymised_text',
  }
  for (const look of LOOKS) {
    for (const [option, words] of Object.entries(documents)) {
      const style = { ...look, anonymised: option !== 'clean_docx', includeHighlights: true }
      const pages: DocumentRequest | undefined = isOnPages(option)
        ? { kind: 'transcript', transcriptId: interviewId, option, style }
        : undefined
      const text = await exported(['export.run', interviewId, option], style, pages)
      let place = 0
      for (const turn of segments) {
        place = text.indexOf(onOneLine(turn[words]), place)
        expect(place, `${option}: ${turn.line_number}`).toBeGreaterThan(0)
        place += turn[words].length
      }
      const written = option === 'ipa_csv' ? WRITTEN_ON_TURNS : []
      expect(written.filter((field) => !text.includes(`Xy ${field}`))).toEqual([])
    }
    await exported(['ipa.exportAnalysisDocx', interviewId], look)
  }
})

/** What is asked for after the study, and the document that the window shows of the same. */
type Asked = readonly [args: unknown[], source?: StudyDocumentRequest]

const ofMethod = (source: StudyDocumentRequest): Asked[] => [
  [['docx'], source],
  [['md']],
  [['csv']],
]

const analytic = ofMethod({ kind: 'method-analysis' })

/** Every request that answers with a file, by the studies in which it is tried. */
const FILES: Record<FileRequest, Partial<Record<MethodType, Asked[]>>> = {
  'ipa.exportAnalysisDocx': { ipa: [[[null], { kind: 'findings' }]] },
  'ipa.exportGetSummaryDocx': { ipa: [[[], { kind: 'get-summary' }]] },
  'ipa.exportStatementsCsv': { ipa: [[[]]] },
  'ipa.exportQuoteTable': { ipa: [[[]]] },
  'ipa.exportMatrix': { ipa: [[[]]] },
  'ipa.exportSummary': { ipa: [[[]]] },
  'quoteBank.exportDocx': { ipa: [[[null], { kind: 'quotebank' }]] },
  'quoteBank.exportCsv': { ipa: [[[null]]] },
  'supervision.exportDocx': { ipa: [[[], { kind: 'supervision' }]] },
  'codebook.exportMarkdown': { ipa: [[[]]] },
  'analysis.exportVault': { ipa: [[[]]], reflexive_ta: [[[]]] },
  'reflexive.export': { reflexive_ta: ofMethod({ kind: 'reflexive' }) },
  'framework.export': { framework: ofMethod({ kind: 'framework' }) },
  'analytic.export': { grounded_theory: analytic, narrative: analytic, content_analysis: analytic },
  // Tried above, with everything that an interview can leave as.
  'export.run': {},
  // Prints pages whose sources are read below.
  'paper.savePdf': {},
  // Keeps a study as it is, to be restored with its real names.
  'project.backup': {},
  // A picture of the focus harvest, which has no words of a study.
  'focus.saveImage': {},
}

const MAPS: Partial<Record<MethodType, PaperMap[]>> = {
  ipa: ['ipa-personal', 'ipa-group'],
  reflexive_ta: ['reflexive'],
}

/** Only counts of passages, and what the codebook says. */
const QUOTES_NOBODY = new Set<string>(['ipa.exportMatrix', 'codebook.exportMarkdown'])

const METHODS = new Set(Object.values(FILES).flatMap((studies) => Object.keys(studies)))
for (const method of METHODS as Set<MethodType>) {
  test(`what a study of ${method} found leaves whole, and without a name`, async () => {
    const { projectId, interviewId, exported, expectNoName } = await openStudy(method)
    for (const [operation, studies] of Object.entries(FILES)) {
      for (const [args, source] of studies[method] ?? []) {
        const request: Request = [operation, ...args]
        if (!source) {
          expect(await exported(request, {}), operation).not.toBe('')
          continue
        }
        const { payload } = await studySource(projectId, source, true).read()
        expectNoName({ 'its pages': JSON.stringify(payload) }, source.kind)
        const lines = linesOf(payload)
        expect(lines.length).toBeGreaterThan(10)
        for (const look of LOOKS) {
          const pages = { kind: 'study', study: source, anonymised: true } as const
          const text = await exported(request, look, pages)
          expect(
            lines.filter((line) => !text.includes(line)),
            source.kind,
          ).toEqual([])
        }
      }
    }
    for (const map of MAPS[method] ?? []) {
      const request = { kind: 'map', map, transcriptId: interviewId, anonymised: true } as const
      const pages = await mapPaperSource(projectId, request)
      expect(pages.items.length).toBeGreaterThan(0)
      expectNoName({ 'its pages': JSON.stringify(pages) }, map)
    }
  })

  test(`a study of ${method} quotes nobody whom the list lacks, whichever way the words leave`, async () => {
    const { projectId, exported } = await openStudy(method)
    for (const { id } of listTranscripts(projectId)) {
      const { segments, ...about } = loadTranscript(projectId, id)
      const turns = segments.map((turn) => ({ ...turn, speaker: UNLISTED }))
      saveTranscript(projectId, id, { ...about, segments: turns })
      setTranscriptPseudonymised(id, false)
    }
    for (const [operation, studies] of Object.entries(FILES)) {
      if (QUOTES_NOBODY.has(operation)) continue
      for (const [args] of studies[method] ?? []) {
        await expect(exported([operation, ...args], {}), operation).rejects.toThrow('Pseudonyms')
      }
    }
  })
}
