/*
 * Exports whole vaults into a temporary folder and compares the files found there with what a
 * study should give. The first test covers a plain vault, the next three the names: which
 * interviews get a pseudonymised transcript, and what a vault made with pseudonyms may still say.
 * The last ones look at titles that make awkward file names. Expected texts are written out in
 * full, so a change to the format of a vault shows here.
 */
import { mkdirSync, mkdtempSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { basename, join } from 'node:path'
import { beforeEach, expect, test, vi } from 'vitest'
import { applyToDocument } from '../../../shared/pseudonyms/pseudonymise'
import { addInterview } from '../../../testing/addInterview'
import { addRecording } from '../../../testing/addRecording'
import { makeDocument } from '../../../testing/makeTurn'
import { temporaryDataFolder } from '../../../testing/temporaryDataFolder'
import { analysisDir } from '../../store/analysisFolder'
import { userDataDir } from '../../store/dataFolder'
import { insertJob } from '../../store/jobs'
import { createProject } from '../../store/projects'
import { addPseudonym, listPseudonyms } from '../../store/pseudonyms'
import { saveTranscript } from '../../store/transcriptDocuments'
import { exportVault } from './exportVault'
import { createNote, renameNote, writeNote } from './notes'

temporaryDataFolder()

let chosen: string
beforeEach(() => {
  chosen = mkdtempSync(join(userDataDir(), 'chosen-'))
  // Vitest runs the returned function after each test, so a clock stopped in one test doesn't stay
  // stopped in the next.
  return () => vi.useRealTimers()
})

const makeProject = (title = 'Ann’s tides') => createProject({ title }).id
const name = (project: string, real_value: string, pseudonym: string) =>
  addPseudonym(project, { real_value, pseudonym, category: 'person' })

/** Every file of a vault with its text. */
function filesOf(vault: string): Record<string, string> {
  // Folders are left out of the result, so an empty one in a vault goes unnoticed here.
  const entries = readdirSync(vault, { recursive: true, withFileTypes: true })
  const files = entries.filter((entry) => entry.isFile())
  const paths = files.map((file) => join(file.parentPath, file.name)).sort()
  return Object.fromEntries(
    paths.map((path) => [path.slice(vault.length + 1), readFileSync(path, 'utf8')]),
  )
}

test('a vault holds notes and interviews, and nothing else of the study', async () => {
  const project = makeProject()
  createNote(project, 'memos', 'Low tide')
  const analysis = analysisDir(project)
  mkdirSync(join(analysis, 'memos/drawings'))
  writeFileSync(join(analysis, 'memos/drawings/shore.svg'), '<svg/>')
  // None of these may reach the vault, although two of them are .md files and one lies among the
  // memos. The drawing above does go along.
  for (const left of ['audit-trail.md', 'themes.json', 'memos/Low tide.md.tmp', 'exports/old.md']) {
    writeFileSync(join(analysis, left), 'Left out.')
  }
  addRecording(project, 'tape')
  // The second turn has neither speaker nor start, which gives "Participant" and, in a recorded
  // interview, 00:00.
  const turns = makeDocument(
    { speaker: 'Ann', text: 'Low [1]\ntide.', start: 65 },
    { text: 'Yes.' },
  )
  addInterview(project, 'ann-of-the-sea', turns, { audio_file_id: 'tape' })
  // The same turns without a recording: the transcript has no times at all.
  addInterview(project, 'beth-typed', turns)
  // Without a document there is no transcript to write, but the interview is still listed in the
  // first note.
  addInterview(project, 'damaged')
  addInterview(project, 'held', turns)
  // The job names this interview, which then appears neither in the list nor among the
  // transcripts.
  const params_json = JSON.stringify({ transcriptId: 'held' })
  insertJob({ id: '1', project_id: project, kind: 'transcribe', label: null, params_json })
  // Months count from 0, so 11 is December. Only `Date` is replaced: with timers replaced too,
  // asynchronous steps of the export could wait forever.
  vi.useFakeTimers({ now: new Date(2026, 11, 21, 9, 5), toFake: ['Date'] })

  const vault = await exportVault(project, chosen)
  expect(basename(vault)).toBe('Anns tides vault 2026-12-21 09.05')
  // `toEqual` also fails on a file too many, which is how the things left out are checked.
  // Transcripts are named after the first eight characters of the interview's id, as in
  // "ann-of-t".
  expect(filesOf(vault)).toEqual({
    'Anns tides.md': `# Ann’s tides

- Interviews: damaged, beth-typed, ann-of-the-sea
- Exported from Kelpwick on Monday 21 December 2026 (local-first; no pseudonym map included)

## Folders

- [[codebook]]
- memos/
- codes/
- themes/
- ipa/
- reflexive-notes/
- transcripts/
`,
    'codebook.md': readFileSync(join(analysis, 'codebook.md'), 'utf8'),
    'memos/Low tide.md': '# Low tide\n\n',
    'memos/drawings/shore.svg': '<svg/>',
    'transcripts/transcript-ann-of-t.md': `# Ann’s tides: transcript

**Ann** \\[01:05\\] (L1): Low [1]
tide.

**Participant** \\[00:00\\] (L2): Yes.
`,
    'transcripts/transcript-beth-typ.md': `# Ann’s tides: transcript

**Ann** (L1): Low [1]
tide.

**Participant** (L2): Yes.
`,
  })
  // The clock stands still, so the second vault would have the same name and gets a number
  // instead.
  expect(basename(await exportVault(project, chosen))).toBe(`${basename(vault)} (2)`)
})

test('no name of the list stands in what is called pseudonymised', async () => {
  const project = makeProject('Ann and Beth')
  name(project, 'Ann', 'Mary')
  const typed = makeDocument({ speaker: 'Ann', text: 'Beth came.' }, { text: '' })
  // Only Ann is on the list at this point, so this document says Mary but still Beth.
  const { document: applied } = applyToDocument(typed, listPseudonyms(project))
  addInterview(project, 'applied', applied)
  addInterview(project, 'typed', typed)
  addInterview(project, 'empty', makeDocument())
  const pseudonymised = async () => {
    const files = Object.entries(filesOf(await exportVault(project, chosen)))
    return files.filter(([path]) => path.endsWith('-pseudonymised.md'))
  }
  const empty = 'transcripts/transcript-empty-pseudonymised.md'
  // "typed" has no such file, as it still says Ann. Beth may stand in the other one while nobody
  // has listed her.
  expect(await pseudonymised()).toEqual([
    [
      'transcripts/transcript-applied-pseudonymised.md',
      '# Mary and Beth: transcript with pseudonyms\n\n**Mary** (L1): Beth came.\n\n**Participant** (L2): \n',
    ],
    [empty, '# Mary and Beth: transcript with pseudonyms\n\n\n'],
  ])
  // Now the applied document holds a listed name, so its pseudonymised transcript is no longer
  // written. The empty one has no words that could tell a name, and its title follows the new
  // list.
  name(project, 'Beth', 'Sue')
  expect(await pseudonymised()).toEqual([
    [empty, '# Mary and Sue: transcript with pseudonyms\n\n\n'],
  ])
})

test('with pseudonyms, a vault tells no name, not even beside its pseudonym', async () => {
  const project = createProject({ title: 'Zoë’s tides', participant_pseudonym: 'Ann' }).id
  const typed = makeDocument({ speaker: 'Ann', text: 'Zoë came.' })
  addInterview(project, 'typed', typed, { title: 'First talk' })
  const exported = () => exportVault(project, chosen, { anonymised: true })
  await expect(exported()).rejects.toThrow('No names to replace yet.')
  name(project, 'Ann', 'Mary')
  name(project, 'Zoë', 'Sue')
  await expect(exported()).rejects.toThrow(/^“First talk”: This interview has not been/)
  // Both refusals came before anything was written: no half-made vault is left behind.
  expect(readdirSync(chosen)).toEqual([])

  const { document } = applyToDocument(typed, listPseudonyms(project))
  saveTranscript(project, 'typed', document)
  createNote(project, 'memos', 'Zoë’s way')
  const met = createNote(project, 'codes', 'Ann')
  // The text has no heading, so the new file name comes from "Ann" itself. The link is spelled
  // like the file of "Zoë’s way", which has lost its ë and its apostrophe.
  writeNote(project, met, 'Zoë met Ann: [[Zos way]]')
  createNote(project, 'codes', 'Mary')
  // A picture can't be searched for names, so it has to stay behind.
  writeFileSync(join(analysisDir(project), 'memos/Ann.png'), 'Ann')
  const vault = await exported()
  expect(basename(vault)).toMatch(/^Sues tides vault, pseudonymised /)
  const files = filesOf(vault)
  expect(files).toMatchObject({
    'memos/Sues way.md': '# Sue’s way\n\n',
    'transcripts/transcript-typed-pseudonymised.md':
      '# Sue’s tides: transcript with pseudonyms\n\n**Mary** (L1): Sue came.\n',
  })
  const codes = Object.entries(files).filter(([path]) => path.startsWith('codes/'))
  // The notes "Ann" and "Mary" both come out as "Mary", and the second gets a number instead of
  // replacing the first.
  expect(codes).toEqual([
    ['codes/Mary 2.md', '# Mary\n\n'],
    ['codes/Mary.md', 'Sue met Mary: [[Sues way]]'],
  ])
  // Paths are searched along with texts. "Zo" also finds what is left of Zoë in a file name.
  expect(JSON.stringify(files)).not.toMatch(/Ann|Zo/)
})

test('with pseudonyms, a vault changes no word that only looks like a name without its accent', async () => {
  const project = createProject({ title: 'Tides' }).id
  // In a file name "Noé" is just "No", the same as the ordinary word.
  name(project, 'Noé', 'Lucas')
  const answer = createNote(project, 'memos', 'No answer')
  createNote(project, 'memos', 'Noé’s way')
  const renamed = createNote(project, 'codes', 'Tide')
  const text = '# Noé\n\nNo answer, no: [[No answer]], [[Nos way|Noé]], [so](No.md)'
  writeNote(project, renamed, text)
  // The file is now called "No again" while its heading says "Noé". As the two disagree, the
  // heading can't tell what the name stands for, and the name is replaced by its spelling alone.
  writeNote(project, renameNote(project, renamed, 'Noé again'), text)
  const files = filesOf(await exportVault(project, chosen, { anonymised: true }))
  // "No answer" stays, in the link too, because the heading of that note shows that no name is
  // meant. "Nos way" leads to the note headed "Noé’s way" and becomes "Lucass way". The label
  // after the bar is ordinary text, where only "Noé" is replaced.
  expect(files).toMatchObject({
    [answer]: '# No answer\n\n',
    'memos/Lucass way.md': '# Lucas’s way\n\n',
    'codes/Lucas again.md':
      '# Lucas\n\nNo answer, no: [[No answer]], [[Lucass way|Lucas]], [so](Lucas.md)',
  })
})

/**
 * The first note of a vault is named after the study. "Codebook" would differ from codebook.md in
 * case alone, which is one file on many computers, and "海" leaves no letter for a name.
 */
const indexNames: [title: string, folder: string, note: string][] = [
  ['Codebook', 'Codebook vault', 'Codebook 2.md'],
  ['海', 'untitled vault', 'untitled.md'],
]
for (const [title, folder, note] of indexNames) {
  test(`the vault of “${title}” begins with ${note}`, async () => {
    const vault = await exportVault(makeProject(title), chosen)
    // The digit is the start of the date, so nothing else may stand between the title and the time
    // of the export.
    expect(basename(vault)).toMatch(new RegExp(`^${folder} \\d`))
    expect(Object.keys(filesOf(vault)).sort()).toEqual([note, 'codebook.md'].sort())
  })
}
