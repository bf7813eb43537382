import { mkdirSync, readdirSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { beforeEach, expect, test, vi } from 'vitest'
import { MemoryShell, type MemoryWindow } from '../../testing/MemoryShell'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { createWindow } from '../app/createWindow'
import { routes } from '../app/requestHandlers'
import type { MessageSender } from '../shell/DesktopShell'
import { getDb } from '../store/database'
import { projectDir, projectsRoot, userDataDir } from '../store/dataFolder'
import { createProject } from '../store/projects'
import { answerRequest, type Route } from './answerRequest'

temporaryDataFolder()

let shell: MemoryShell
let page: MemoryWindow
let study: string

async function openPage(served: ReadonlyMap<string, Route>): Promise<void> {
  shell = new MemoryShell()
  await createWindow(shell, (text, sender) => answerRequest(served, shell, text, sender))
  page = shell.window as MemoryWindow
}

beforeEach(async () => {
  await openPage(routes)
  study = createProject({ title: 'Tides' }).id
})

const everything = () => ({
  rows: ['projects', 'app_settings', 'transcripts', 'pseudonym_map'].map((table) =>
    getDb().prepare(`SELECT * FROM ${table}`).all(),
  ),
  folders: readdirSync(userDataDir(), { recursive: true }).sort(),
})

const noProject = 'Project not found.'
const noDetails = 'The details could not be read. Nothing was changed.'
const noText = 'The text could not be read. Nothing was changed.'
const nonsense: [operation: string, args: (study: string) => unknown[], sentence: string][] = [
  ...[undefined, null, 5, {}, '', '.', '..', '../..', 'a/b', 'a\\b', 'a\0b'].map(
    (id): [string, () => unknown[], string] => ['project.get', () => [id], noProject],
  ),
  ...['an id of no project', 'é'.repeat(128)].flatMap((id) =>
    ['project.get', 'project.setCoverLabel', 'annotations.list', 'history.undo'].map(
      (operation): [string, () => unknown[], string] => [operation, () => [id], noProject],
    ),
  ),
  ['app.revealExports', () => ['an id of no project'], noProject],
  ['transcript.setDone', () => ['../talk', true], 'Transcript not found.'],
  ['project.setParticipantPseudonym', (id) => [id, {}], noText],
  ['project.setInterviewer', (id) => [id, { name: 'Ana', avatarId: 'x' }], 'Unknown avatar.'],
  ['project.create', () => [], noDetails],
  ['annotations.add', (id) => [id, { quote: 'Low tide', code_ids: [5] }], noDetails],
  ['annotations.update', (id) => [id, 'extract', { flags: { favorite: 'yes' } }], noDetails],
  ['codebook.update', (id) => [id, 'code', { name: null }], noDetails],
  ['themes.add', (id) => [id, { name: 'Tides', memo: 5 }], noDetails],
  ['diary.add', (id) => [id, { text: 'I rushed her.', tags: 'pace' }], noDetails],
  ['studioNotes.keep', (id) => [id, 'talk', { text: {} }], noDetails],
  ['todos.update', (id) => [id, 'todo', { text: 5 }], noDetails],
  ['ipa.updateGet', (id) => [id, 'get', { subthemes: [{ pet_names: 'Home' }] }], noDetails],
  ['analysis.addExtract', (id) => [id, { folder: 'memos', note_title: 5 }], noDetails],
  ['project.create', () => [{ title: 5 }], 'Something went wrong. Please try again.'],
  ['project.create', () => [{ title: ' ' }], 'Project title is required.'],
  ['transcript.setAvatar', () => ['talk'], 'Unknown avatar.'],
  ['settings.set', () => [], 'Setting "undefined" cannot be changed here.'],
  [
    'settings.set',
    () => ['whisper_model_dir', '/m'],
    'Setting "whisper_model_dir" cannot be changed here.',
  ],
  [
    'settings.set',
    () => ['worker_dir', {}],
    'Setting "worker_dir" needs a value. Nothing was changed.',
  ],
  ['toString', () => [], 'Kelpwick does not know this request. Nothing was changed.'],
]
test('nonsense ends in one sentence, with nothing written', async () => {
  const log = vi.spyOn(console, 'error').mockReturnValue()
  const before = everything()
  for (const [operation, args, sentence] of nonsense) {
    const reply = await page.askFrom({}, operation, ...args(study))
    expect([operation, reply]).toEqual([operation, { id: expect.any(Number), error: sentence }])
  }
  expect(everything()).toEqual(before)
  expect(log).toHaveBeenCalledOnce()
  expect(await page.ask('project.list')).toHaveLength(1)
  log.mockRestore()
})

const strangers: [who: string, sender: () => Partial<MessageSender>][] = [
  ['a frame inside the page', () => ({ topFrame: false })],
  ['a page of another address', () => ({ address: 'file:///tmp/page.html' })],
  [
    'a window that was replaced',
    () => {
      const window = page
      return { window }
    },
  ],
]
for (const [who, sender] of strangers) {
  test(`${who} is not served`, async () => {
    const stranger = sender()
    if (stranger.window) await openPage(routes)
    const window = (stranger.window ?? page) as MemoryWindow
    const reply = await window.askFrom(stranger, 'project.create', { title: 'Theirs' })
    expect(reply).toMatchObject({ error: 'Untrusted IPC sender' })
    expect(everything().rows[0]).toHaveLength(1)
  })
}

test('a request that waits holds up no other', async () => {
  let finish = (_value: string) => {}
  const waits: Route = { kinds: [], handler: () => new Promise((resolve) => (finish = resolve)) }
  await openPage(new Map([...routes, ['app.waits', waits]]))
  const slow = page.ask('app.waits')
  expect(await page.ask('project.list')).toHaveLength(1)
  finish('done')
  expect(await slow).toBe('done')
})

test('only files of the projects are opened, and only paths of this computer shown', async () => {
  const file = join(projectDir(study), 'exports/talk.docx')
  writeFileSync(file, '')
  mkdirSync(`${projectsRoot()}-old`)
  const gone = 'That file is not in this project any more.'
  const foreign = 'Only a file on this computer can be opened.'
  const refused: [path: unknown, sentence: string][] = [
    [undefined, foreign],
    ['talk.docx', foreign],
    [`file://${file}`, foreign],
    ['https://example.org/', foreign],
    [join(projectDir(study), 'exports/none.docx'), gone],
    [`${projectsRoot()}/../kelpwick.db`, gone],
    [`${projectsRoot()}-old`, gone],
  ]
  for (const [path, sentence] of refused) {
    await expect(page.ask('app.openPath', path)).rejects.toThrow(sentence)
  }
  const notHere = 'Only a location on this computer can be revealed.'
  await expect(page.ask('app.revealPath', 'smb://server/share')).rejects.toThrow(notHere)
  expect(shell.shown).toEqual([])

  await page.ask('app.openPath', file)
  await page.ask('app.revealPath', file)
  const exports = join(projectDir(study), 'exports')
  expect(await page.ask('app.revealExports', study)).toEqual({ ok: true, path: exports })
  expect(shell.shown).toEqual([file, file, exports])
  shell.openProblem = 'No application opens this file.'
  await expect(page.ask('app.openPath', file)).rejects.toThrow(shell.openProblem)
})

test('what the page stores comes back as it was stored', async () => {
  await page.ask('settings.set', 'default_language', 5)
  expect(await page.ask('settings.get')).toEqual({ default_language: '5' })
  await page.ask('profile.set', { name: ' Ana  Lima ', avatarId: null })
  expect(await page.ask('profile.get')).toEqual({ name: 'Ana Lima', avatarId: null })
  await page.ask('project.setDeadline', study, '2026-02-28', 'Viva')
  await page.ask('project.setCoverLabel', study)
  expect(await page.ask('project.get', study)).toMatchObject({
    deadline_label: 'Viva',
    cover_label: null,
    transcribing: [],
  })
})
