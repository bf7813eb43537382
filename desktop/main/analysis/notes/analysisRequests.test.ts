/*
 * Sends requests to the handlers as a window would and checks the replies together with the files
 * behind them. Each test starts with a new study called "Tides". Notes are mostly made and read
 * through the requests; the tests write to the disk directly where something outside the program
 * is to have changed it. The second half is about passages: which note takes them, and how their
 * block of text looks.
 */
import { linkSync, mkdirSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { beforeEach, expect, test } from 'vitest'
import type { NoteExtract, NotesIndex } from '../../../shared/notes/notes'
import { addInterview } from '../../../testing/addInterview'
import { temporaryDataFolder } from '../../../testing/temporaryDataFolder'
import type { RequestContext } from '../../requests/handlers'
import { analysisDir } from '../../store/analysisFolder'
import { createProject } from '../../store/projects'
import { analysisRequests as requests } from './analysisRequests'

temporaryDataFolder()

/**
 * An empty context is enough, as the handlers called here don't use it. `exportVault` does, and
 * would need a `desktop`.
 */
const request = {} as RequestContext

let project: string
beforeEach(() => {
  project = createProject({ title: 'Tides' }).id
})

const pathOf = (reply: unknown) => (reply as { rel_path: string }).rel_path
const create = (title: string, folder = 'memos') =>
  pathOf(requests.create(request, project, folder, title))
/**
 * The title is `unknown` so that a test can leave it out, as a faulty message could.
 */
const rename = (path: string, title: unknown) =>
  pathOf(requests.rename(request, project, path, title))
const read = (path: string) =>
  (requests.read(request, project, path) as { content: string }).content
const write = (path: string, content: unknown) =>
  requests.write(request, project, path, content as string)
/**
 * The source belongs to no interview until a test adds "ann", so by default the participant is
 * "not set".
 */
const send = (note_title: string, text = 'Low tide.\nStill.', timestamp = '00:31') =>
  pathOf(
    requests.addExtract(request, project, {
      folder: 'themes',
      note_title,
      text,
      line_number: 12,
      timestamp,
      speaker: 'Speaker 1',
      source: 'transcripts/ann.json',
    } satisfies NoteExtract),
  )

test('a note is named after its title, and never takes another’s place', () => {
  // The file name loses the é, the punctuation and the doubled space, while the heading keeps the
  // title as typed, only trimmed.
  expect(create(' Café: first  thoughts! ')).toBe('memos/Caf first thoughts.md')
  expect(read('memos/Caf first thoughts.md')).toBe('# Café: first  thoughts!\n\n')
  // Neither title leaves a letter for the file name. Numbering begins at 2, and separately in each
  // folder.
  expect([create('思'), create('?'), create('?', 'codes')]).toEqual([
    'memos/untitled.md',
    'memos/untitled 2.md',
    'codes/untitled.md',
  ])
  // The title has 62 characters. The name ends after the 59th, without the space that follows.
  expect(create('x'.repeat(59).concat(' yz'))).toBe(`memos/${'x'.repeat(59)}.md`)
  expect(() => create('Sea', 'elsewhere')).toThrow('Unknown analysis folder "elsewhere".')
})

test('a note gets another name and keeps its text', () => {
  const [first, second] = [create('Sea'), create('Sky')]
  expect(rename(first, ' Sea ')).toBe(first)
  expect(rename(second, 'Sea')).toBe('memos/Sea 2.md')
  // "Sea" belongs to the other note, and the note's own "Sea 2" must not push it on to "Sea 3".
  expect(rename('memos/Sea 2.md', 'Sea')).toBe('memos/Sea 2.md')
  expect(read('memos/Sea 2.md')).toBe('# Sky\n\n')
  expect(() => rename(first, undefined)).toThrow('The note needs a name.')
  // The note has moved to "Sea 2", so its old path leads nowhere.
  expect(() => rename(second, 'Sky')).toThrow('Note not found.')
})

test('a note can change the case of its name where that makes no other file', () => {
  const sea = create('Sea')
  const pathOf = (name: string) => join(analysisDir(project), 'memos', name)
  // As both names lead to one file on most computers.
  linkSync(pathOf('Sea.md'), pathOf('sea.md'))
  expect(rename(sea, 'sea')).toBe('memos/sea.md')
  // As on drives that give several files one number.
  linkSync(pathOf('Sea.md'), pathOf('Sky.md'))
  // Sky.md is the same file too, but its name differs in more than case, so it counts as taken.
  expect(rename(sea, 'Sky')).toBe('memos/Sky 2.md')
})

test('no request reaches beyond the notes', () => {
  requests.ensure(request, project)
  const remove = (path: string) => requests.remove(request, project, path)
  // Each sentence need only be part of the error. "ENOENT" comes from the file system: writing
  // makes no folder.
  const refusals: [change: () => unknown, sentence: string][] = [
    [() => read('../transcripts/ann.md'), 'Invalid note path.'],
    [() => write('/tmp/note.md', ''), 'Invalid note path.'],
    [() => remove('annotations.json'), 'Notes must be .md files.'],
    [() => write('memos/sea.md', 1), 'Invalid note content.'],
    [() => write('elsewhere/sea.md', ''), 'ENOENT'],
    [() => remove('codebook.md'), 'The codebook cannot be deleted.'],
    [() => rename('codebook.md', 'Codes'), 'The codebook cannot be renamed.'],
    [() => requests.ensure(request, 'gone'), 'Project not found.'],
  ]
  for (const [change, sentence] of refusals) expect(change).toThrow(sentence)
  // Removing a note that is already gone is no error.
  remove('memos/gone.md')
})

test('the index lists notes with their tags and links', () => {
  const index = () => (requests.index(request, project) as NotesIndex).notes
  expect(index()).toEqual([])
  requests.ensure(request, project)
  // "#sea" counts once, "x#no" is no tag because its # stands inside a word, and "# Heading" has a
  // space. Both links to "Belonging" become one, without label or part.
  const text =
    '#sea #1/low-tide x#no #sea\n# Heading\n## [[ Belonging |shown]] [[Belonging#part]] [[Two\nlines]]'
  write('memos/Sea.md', text)
  // A folder may end in .md as well. Neither it nor the note inside may be listed.
  mkdirSync(join(analysisDir(project), 'memos/deeper.md'))
  writeFileSync(join(analysisDir(project), 'memos/deeper.md/note.md'), '')
  expect(index()).toMatchObject([
    { rel_path: 'codebook.md', folder: '', links: ['double-bracket', 'example theme'] },
    {
      rel_path: 'memos/Sea.md',
      folder: 'memos',
      name: 'Sea',
      tags: ['sea', '1/low-tide'],
      links: ['Belonging', 'Two\nlines'],
    },
  ])
})

test('the index knows what another program wrote, and what it took away', () => {
  const tags = () =>
    (requests.index(request, project) as NotesIndex).notes.flatMap((note) => note.tags)
  const path = join(analysisDir(project), create('Sea'))
  // Both texts are four characters long, so the size of the file can't give the change away.
  for (const text of ['#sea', '#sky']) {
    writeFileSync(path, text)
    expect(tags()).toEqual([text.slice(1)])
  }
  rmSync(path)
  expect(tags()).toEqual([])
})

test('passages of one theme gather in one note, with their places', () => {
  expect([send('Waiting'), send('Waiting', 'Again.')]).toEqual(Array(2).fill('themes/Waiting.md'))
  const block = (...quoted: string[]) =>
    [
      '',
      '### Extract: Interview, Speaker 1, L12 [00:31]',
      '',
      ...quoted,
      '',
      '- Speaker: Speaker 1',
      '- Participant: not set',
      '- Line 12 · 00:31',
      '- Source: transcripts/ann.json',
      '',
      '---',
      '',
    ].join('\n')
  // The old text is trimmed and gets one line break back, and the block begins with another. So
  // one empty line stands between passages, however the note ended.
  expect(read('themes/Waiting.md')).toBe(
    `# Waiting\n${block('> Low tide.', '> Still.')}${block('> Again.')}`,
  )
  expect(() => send(' ')).toThrow('Choose or name a note for the extract.')
  expect(() => send('Waiting', ' ')).toThrow('The extract text is empty.')
})

test('a passage of an interview that was never recorded has its line alone', () => {
  addInterview(project, 'ann')
  expect(read(send('Waiting', 'Low.', '00:00')).match(/^.*\b(?:L|Line )12.*$/gm)).toEqual([
    '### Extract: ann, Speaker 1, L12',
    '- Line 12',
  ])
})

test('passages of different themes never end up in one note', () => {
  // The first two titles both give "untitled", so only the headings tell them apart. "Caf" is
  // refused by the note headed "Café", since that heading gives the same file name, and gets "Caf
  // 2".
  const titles = ['海', '空', '海', 'Café', 'Caf', 'Café', 'Caf']
  expect(titles.map((title) => send(title))).toEqual([
    'themes/untitled.md',
    'themes/untitled 2.md',
    'themes/untitled.md',
    'themes/Caf.md',
    'themes/Caf 2.md',
    'themes/Caf.md',
    'themes/Caf 2.md',
  ])
})

test('a note whose heading was reworded still takes its passages', () => {
  // "On waiting" gives another file name than "Waiting", so it passes for a reworded heading. The
  // other two are the title itself once the # signs are gone.
  for (const heading of ['# On waiting', '## Waiting', 'Waiting']) {
    write(send('Waiting'), `${heading}\n`)
    expect(send('Waiting'), heading).toBe('themes/Waiting.md')
  }
})
