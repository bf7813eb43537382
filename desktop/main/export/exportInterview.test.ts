/*
 * Runs exports through the request handlers, with a small shell script in place of the worker's
 * own. Each test begins with a study of one interview, one pair of names and no folder of exports.
 * The script notes its arguments in a file, which `asked` reads back, so the tests can compare
 * what the worker was told with what lies in the folder, in the history and in the messages to the
 * window.
 */
import { readdirSync, readFileSync, rmSync } from 'node:fs'
import { basename, join } from 'node:path'
import { beforeEach, expect, test, vi } from 'vitest'
import type { OutputPathReply } from '../../bridge/replies'
import type { ExportOption, ExportStyle } from '../../shared/export/exportStyle'
import { addInterview } from '../../testing/addInterview'
import { addRecording } from '../../testing/addRecording'
import { makeDocument } from '../../testing/makeTurn'
import { standInWorker } from '../../testing/standInWorker'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import type { RequestContext } from '../requests/handlers'
import { getDb } from '../store/database'
import { projectDir, userDataDir } from '../store/dataFolder'
import { getTranscriptMeta, markTranscriptPseudonymised } from '../store/interviews'
import { createProject, ensureProjectDirs } from '../store/projects'
import { addPseudonym } from '../store/pseudonyms'
import { exportRequests } from './exportRequests'

temporaryDataFolder()

/**
 * Shared by all tests and not emptied between them, so only its last entry tells of the run at
 * hand.
 */
const pushed: unknown[] = []
/**
 * Has nothing but `window.post`, which is handed JSON text, of which the payload is kept. A
 * handler that uses more of the context would fail here.
 */
const request = {
  window: { post: (text: string) => pushed.push(JSON.parse(text).payload) },
} as unknown as RequestContext

/** Keeps what it was asked, tells how far it is, and leaves the file. */
const WRITER = `printf '%s\\n' "$@" > asked
echo '{"type":"progress","progress":7,"message":"Writing."}'
: > "$4"
echo '{"type":"result","data":{}}'`

/**
 * The two texts of the first turn differ by just the pair that is put on the list below, Zoe and
 * Ada. The second turn is empty.
 */
const words = makeDocument(
  { text: 'Zoe came.', anonymised_text: 'Ada came.' },
  { text: '', speaker: 'Interviewer' },
)

let project: string
beforeEach(() => {
  project = createProject({ title: 'Tides' }).id
  addPseudonym(project, { real_value: 'Zoe', pseudonym: 'Ada' })
  addInterview(project, 'Zoe', words)
  // The folder is made again for whoever tidied it away.
  rmSync(join(projectDir(project), 'exports'), { recursive: true })
  // The keys are the names of the scripts without `.py`. The script takes its fourth argument for
  // the output, so `--transcript`, its path and `--output` or `--output-dir` have to come first.
  // It leaves an empty file even for `obsidian`, which otherwise makes a folder.
  standInWorker({ export_docx: WRITER, export_csv: WRITER, export_markdown: WRITER })
})

const exported = async (option: ExportOption, style?: Partial<ExportStyle>, interview = 'Zoe') => {
  const reply = exportRequests.run(request, project, interview, option, style)
  return ((await reply) as OutputPathReply).output_path
}
const exportsFolder = () => readdirSync(join(projectDir(project), 'exports'))
/**
 * One argument stands on each line, and every run writes the file anew, so this tells of the last
 * run only.
 */
const kept = (name: string) =>
  readFileSync(join(userDataDir(), 'worker', name), 'utf8')
    .trim()
    .split('\n')

/** With the paths of files by what they are. */
const asked = () =>
  kept('asked')
    .map((argument) => basename(argument).replace(/[\da-f]{8}-[\da-f-]{27}/, 'ID'))
    .join(' ')

const plain = { wordStyle: 'plain', fontSize: 20, fontFamily: 'Arial' } as const
/**
 * The styles ask for more than they get. `clean_docx` stays without `--anonymised` though the
 * style wants it, a size of 20 arrives as 16, and `ipa_docx` gets no `--highlights`.
 * `--no-timestamps` is in each line because the interview has no recording. The output is called
 * `export`, as the worker isn't told the final name.
 */
const runs: [ExportOption, Partial<ExportStyle> | undefined, arguments: string][] = [
  [
    'clean_docx',
    { includeHighlights: true, anonymised: true },
    '--output export --variant clean --no-timestamps --highlights --font-name Georgia --font-size 11 --document-json document.json',
  ],
  [
    'anonymised_docx',
    { ...plain, includeLineNumbers: false },
    '--output export --variant anonymised --no-line-numbers --no-timestamps --font-name Arial --font-size 16 --plain --document-json document.json',
  ],
  [
    'ipa_docx',
    { anonymised: true, includeHighlights: true },
    '--output export --variant ipa --anonymised --no-timestamps --font-name Georgia --font-size 11 --document-json document.json',
  ],
  [
    'rta_csv',
    { includeSpeakers: false },
    '--output export --variant reflexive_ta --no-timestamps --no-speakers',
  ],
  ['obsidian', { anonymised: true }, '--output-dir export --anonymised --no-timestamps'],
]
for (const [option, style, expected] of runs) {
  test(`the worker is told how to write ${option}`, async () => {
    const path = await exported(option, style)
    expect(asked()).toBe(`--transcript .export-ID.json ${expected}`)
    // One entry means that the copy of the interview made for the worker is gone as well.
    expect(exportsFolder()).toEqual([basename(path)])
    // The script reports a progress of 7, and 1 is what reaches the window.
    expect(pushed.at(-1)).toEqual({
      ...{ projectId: project, key: option },
      ...{ progress: 1, message: 'Writing.' },
    })
  })
}

// Names tell the time only to the minute, so two exports begun together need a number to keep them
// apart. The history has one entry for each format, with a count.
test('exports of one interview at the same time get names of their own, and count', async () => {
  const paths = await Promise.all([exported('clean_docx'), exported('clean_docx')])
  expect(new Set(paths).size).toBe(2)
  await exported('ipa_csv')
  expect(exportRequests.history(request, project)).toMatchObject([
    { format: 'clean_docx', count: 2 },
    { format: 'ipa_csv', count: 1 },
  ])
})

test('a recorded interview keeps its times', async () => {
  // The recording comes first, as the interview refers to it by its id.
  addRecording(project, 'tape')
  addInterview(project, 'Ben', words, { audio_file_id: 'tape' })
  await exported('ipa_csv', {}, 'Ben')
  expect(asked()).not.toContain('--no-timestamps')
})

test('an export whose file is there has not failed, even if the history can’t take it', async () => {
  vi.spyOn(console, 'error').mockReturnValue()
  // Refuses every new row in the history, while the file can still be written.
  getDb().exec(`CREATE TEMP TRIGGER full BEFORE INSERT ON main.exports
    BEGIN SELECT RAISE(FAIL, 'The disk is full.'); END`)
  const path = await exported('clean_docx')
  expect(exportsFolder()).toEqual([basename(path)])
  expect(exportRequests.history(request, project)).toEqual([])
})

test('an export that fails leaves nothing, neither a file nor a line in the history', async () => {
  // The folder was removed before the test, and has to be there to be read at the end.
  ensureProjectDirs(project)
  standInWorker({ export_docx: `echo '{"type":"error","message":"The disk is full."}'` })
  await expect(exported('clean_docx')).rejects.toThrow('The disk is full.')
  await expect(exported('pdf' as ExportOption)).rejects.toThrow('Unknown export option "pdf".')
  await expect(exported('clean_docx', {}, 'gone')).rejects.toThrow('Transcript not found.')
  markTranscriptPseudonymised('Zoe')
  // With this pair the list would make "Ada went." of the first turn, while the stored text still
  // says "Ada came.". The export is refused, and the interview no longer counts as pseudonymised.
  addPseudonym(project, { real_value: 'came', pseudonym: 'went' })
  await expect(exported('anonymised_docx')).rejects.toThrow('The list of names has changed')
  expect(getTranscriptMeta('Zoe')?.pseudonymised).toBe(false)
  // `readdirSync` lists names that begin with a dot too, so a copy left behind for the worker
  // would show here.
  expect([exportsFolder(), exportRequests.history(request, project)]).toEqual([[], []])
})
