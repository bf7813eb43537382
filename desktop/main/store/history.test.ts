import {
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  rmSync,
  utimesSync,
  writeFileSync,
} from 'node:fs'
import { join } from 'node:path'
import { beforeEach, expect, test, vi } from 'vitest'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { change } from './change'
import { projectDir, userDataDir } from './dataFolder'
import { finishChange, listHistory, nextChanges, redo, undo } from './history'
import { readProjectFile, writeProjectFile } from './projectFiles'
import { createProject, deleteProject } from './projects'
import type { StepOptions } from './recordStep'

temporaryDataFolder()

const A = 'analysis/a.json'
const B = 'analysis/b.json'
const NOTES = 'analysis/studio-notes.json'
let project: string

beforeEach(() => {
  project = createProject({ title: 'Tides' }).id
  vi.useFakeTimers({ toFake: ['Date'] })
  return () => vi.useRealTimers()
})

const path = (file: string) => join(projectDir(project), file)
const texts = () => [A, B].map((file) => readProjectFile(project, file))
const labels = () => listHistory(project).entries.map(({ label }) => label)
const nextLabels = () => {
  const { undo, redo } = nextChanges(project)
  return { undo, redo }
}

function write(
  label: string,
  files: Record<string, string | null>,
  options: StepOptions = {},
): void {
  const writeAll = () => {
    for (const [file, text] of Object.entries(files)) writeProjectFile(project, file, text)
  }
  change(project, label, Object.keys(files), writeAll, options)
}

test('steps are undone and done again one by one', () => {
  write('Write', { [A]: 'a1' })
  write('Write both', { [A]: 'a2', [B]: 'b2' })
  write('Clear', { [B]: null })
  expect(nextLabels()).toEqual({ undo: 'Clear', redo: null })

  expect(undo(project)).toEqual({ label: 'Clear', files: [B] })
  expect(undo(project)).toEqual({ label: 'Write both', files: [A, B] })
  expect(texts()).toEqual(['a1', null])
  expect(nextLabels()).toEqual({ undo: 'Write', redo: 'Write both' })
  expect(listHistory(project).entries.map(({ undone }) => undone)).toEqual([true, true, false])

  expect(redo(project)?.label).toBe('Write both')
  expect(texts()).toEqual(['a2', 'b2'])
  expect(redo(project)?.label).toBe('Clear')
  expect(redo(project)).toBeNull()
  expect(texts()).toEqual(['a2', null])
})

test('a step that is named is only taken while it is the next, whatever the others are called', () => {
  write('Edit', { [A]: 'a1' })
  const { undoId } = nextChanges(project)
  write('Edit', { [A]: 'a2' })
  expect(undo(project, undoId)).toBeNull()
  expect(texts()[0]).toBe('a2')
  undo(project)
  expect(redo(project, undoId)).toBeNull()
  expect(undo(project, undoId)?.label).toBe('Edit')
  expect(redo(project, nextChanges(project).redoId)?.label).toBe('Edit')
  expect(texts()[0]).toBe('a1')
})

test('a new change ends what could be done again', () => {
  write('First', { [A]: 'a1' })
  write('Second', { [A]: 'a2' })
  undo(project)
  write('Third', { [A]: 'a3' })
  expect(labels()).toEqual(['Third', 'First'])
  expect(redo(project)).toBeNull()
  expect(readdirSync(path('analysis/.history'))).toHaveLength(3)
})

test('many pauses in writing do not cost what was done before', () => {
  write('Create category', { [A]: 'a1' })
  write('Rename category', { [A]: 'a2' })
  for (let pause = 1; pause <= 100; pause++) {
    write('Write memo', { [A]: `a2 ${pause}` }, { joinsWithin: 0 })
  }
  expect(labels()).toHaveLength(80)
  undo(project)
  expect(texts()[0]).toBe('a2 99')
  while (nextChanges(project).undo === 'Write memo') undo(project)
  expect(texts()[0]).toBe('a2')
  undo(project)
  undo(project)
  expect([texts()[0], undo(project)]).toEqual([null, null])
  while (redo(project));
  expect(texts()[0]).toBe('a2 100')
})

test('80 steps are kept, and only writing of one kind in one file is joined', () => {
  const typed = { joinsWithin: 0 }
  write('Write memo', { [A]: '1' }, typed)
  write('Write memo', { [B]: '2' }, typed)
  write('Write name', { [B]: '3' }, typed)
  write('Write name', { [B]: '4' })
  for (let step = 5; step <= 81; step++) write(`${step}`, { [A]: `${step}` })
  expect(labels().slice(-4)).toEqual(['5', 'Write name', 'Write name', 'Write memo'])
  expect(labels()).toHaveLength(80)
  expect(readdirSync(path('analysis/.history'))).toHaveLength(81)
})

test('writing in different entries stays apart, however full the history is', () => {
  const entries = ['one', 'one', 'two', 'two', 'three']
  for (const entryId of entries) {
    write('Edit entry', { [A]: entryId }, { joinsWithin: 0, meta: { entryId } })
  }
  for (let step = 1; step <= 77; step++) write(`${step}`, { [A]: `${step}` })
  while (nextChanges(project).undo !== 'Edit entry') undo(project)
  const left = ['three', 'two', 'one', null]
  for (const text of left) {
    expect(texts()[0]).toBe(text)
    undo(project)
  }
})

test('undo takes back only what was written last, however full the history is', () => {
  for (let step = 1; step <= 80; step++) write(`${step}`, { [A]: `${step}` })
  for (const text of ['One.', 'One. Two.', 'One. Two. Three.']) {
    write('Write memo', { [A]: text }, { joinsWithin: 0 })
  }
  undo(project)
  expect(texts()[0]).toBe('One. Two.')
})

test('when a file can’t be written, undo leaves the newest text in every file', () => {
  write('Start', { [A]: 'a1', [B]: 'b1' })
  write('Go on', { [A]: 'a2', [B]: 'b2' })
  const obstacle = path(`${B}.tmp`)
  mkdirSync(obstacle)
  expect(() => undo(project)).toThrow()
  expect(texts()).toEqual(['a2', 'b2'])
  expect(nextLabels()).toEqual({ undo: 'Go on', redo: null })

  rmSync(obstacle, { recursive: true })
  undo(project)
  expect(texts()).toEqual(['a1', 'b1'])
  mkdirSync(obstacle)
  expect(() => redo(project)).toThrow()
  expect(texts()).toEqual(['a1', 'b1'])
  rmSync(obstacle, { recursive: true })
  redo(project)
  expect(texts()).toEqual(['a2', 'b2'])
})

test('a text that a failed undo can’t put back can be done again', () => {
  write('Start', { [B]: 'b1' })
  write('Go on', { [A]: 'newest', [B]: 'b2' })
  // As on a disk without second names, where texts are written anew.
  const obstacles = [A, B].flatMap((file) => [path(`${file}.tmp`), path(`${file}.kept.tmp`)])
  for (const obstacle of obstacles) mkdirSync(obstacle)
  vi.spyOn(console, 'error').mockReturnValue()
  expect(() => undo(project)).toThrow()
  for (const obstacle of obstacles) rmSync(obstacle, { recursive: true })
  redo(project)
  expect(texts()).toEqual(['newest', 'b2'])
})

test('changes made in one go are one step, counted from the first', () => {
  const edit = (seconds: number, files = [A]) => {
    vi.setSystemTime(seconds * 1000)
    change(project, 'Edit', files, () => {}, { joinsWithin: 20_000 })
  }
  for (const seconds of [0, 5, 10, 19.9]) edit(seconds)
  expect(labels()).toHaveLength(1)
  edit(21)
  expect(labels()).toHaveLength(2)
  edit(22, [A, B, A])
  edit(23, [A, B])
  expect(labels()).toHaveLength(3)
  expect(readdirSync(path('analysis/.history'))).toHaveLength(4)
  edit(24, [B, A])
  expect(labels()).toHaveLength(4)
  undo(project)
  edit(25, [A, B])
  expect(labels()).toHaveLength(4)
  expect(nextChanges(project).redo).toBeNull()
})

test('a change that follows from the newest step joins it', () => {
  vi.setSystemTime(0)
  write('Before', { [B]: 'b1' })
  write('Add note', { [A]: 'a1' })
  const follow = (seconds: number, file: string, text: string) => {
    vi.setSystemTime(seconds * 1000)
    write('Edit', { [B]: text }, { follows: { file, within: 5000 } })
  }
  follow(4.999, A, 'b2')
  follow(5, A, 'b3')
  follow(6, NOTES, 'b4')
  expect(labels()).toEqual(['Edit', 'Edit', 'Add note', 'Before'])
  undo(project)
  undo(project)
  expect(undo(project)).toEqual({ label: 'Add note', files: [A, B] })
  expect(texts()).toEqual([null, 'b1'])
})

test('a draft that was kept comes back with what was typed since', () => {
  const draft = (text: string) => ({ text, updated_at: '' })
  const store = (drafts: object) => writeProjectFile(project, NOTES, JSON.stringify(drafts))
  const read = () => JSON.parse(readProjectFile(project, NOTES) as string)
  store({ one: draft('kept '), two: draft('other') })
  change(project, 'Keep note', [A], () => {}, {
    keys: [{ rel: NOTES, key: 'one', merge: 'text' }],
    meta: { kind: 'keep' },
  })
  store({ one: draft('typed since'), two: draft('other, longer') })
  expect(nextChanges(project).undoMeta).toEqual({ kind: 'keep' })

  expect(undo(project)).toEqual({ label: 'Keep note', files: [A, NOTES], meta: { kind: 'keep' } })
  expect(read()).toMatchObject({
    one: { text: 'kept\n\ntyped since' },
    two: { text: 'other, longer' },
  })
  redo(project)
  expect(read().one.text).toBe('typed since')

  undo(project)
  store({ one: draft('changed again') })
  redo(project)
  expect(read()).toEqual({ one: draft('changed again') })
})

test('an undo that was cut in two goes through, and leaves a draft that was typed since', () => {
  const store = (drafts: object) => writeProjectFile(project, NOTES, JSON.stringify(drafts))
  store({ one: 'kept' })
  const keep = () => {
    writeProjectFile(project, A, 'a1')
    store({})
  }
  change(project, 'Keep note', [A], keep, { keys: [{ rel: NOTES, key: 'one' }] })
  undo(project)
  const index = path('analysis/.history/index.json')
  const [step] = listHistory(project).entries
  const cut = () =>
    writeFileSync(index, JSON.stringify({ order: [step?.id], undone: 1, unfinished: step?.id }))

  writeProjectFile(project, A, 'a1')
  store({})
  cut()
  expect(finishChange(project)).toEqual({ label: 'Keep note', files: [A, NOTES] })
  expect(texts()[0]).toBeNull()
  expect(JSON.parse(readProjectFile(project, NOTES) as string)).toEqual({ one: 'kept' })
  expect(finishChange(project)).toBeNull()

  store({ one: 'typed since' })
  cut()
  finishChange(project)
  expect(JSON.parse(readProjectFile(project, NOTES) as string)).toEqual({ one: 'typed since' })
  expect(redo(project)?.label).toBe('Keep note')
})

/** As a full disk leaves it that knows no second names. */
function changeByHalf(): void {
  write('Start', { [A]: 'a1', [B]: 'b1' })
  write('Go on', { [A]: 'a2', [B]: 'b2' })
  const order = listHistory(project).entries.map(({ id }) => id)
  const index = { order: order.toReversed(), undone: 0, unfinished: order[0] }
  writeFileSync(path('analysis/.history/index.json'), JSON.stringify(index))
  writeProjectFile(project, B, 'b1')
}

test('half of a change is taken back before the next one', () => {
  changeByHalf()
  write('Change one', { [B]: 'b3' })
  expect(texts()).toEqual(['a1', 'b3'])
  expect(labels()).toEqual(['Change one', 'Start'])
})

test('half of a change is taken back by undo, and never done again', () => {
  changeByHalf()
  expect(undo(project)?.label).toBe('Go on')
  expect(texts()).toEqual(['a1', 'b1'])
  expect(redo(project)).toBeNull()
})

test('half of a change is taken back, however long drafts were typed since', () => {
  const keep = () => writeProjectFile(project, A, 'a1')
  change(project, 'Keep note', [A], keep, { keys: [{ rel: NOTES, key: 'one' }] })
  const [step] = listHistory(project).entries
  const noted = new Date(1000)
  const index = { order: [step?.id], undone: 0, unfinished: step?.id, noted_at: noted }
  writeFileSync(path('analysis/.history/index.json'), JSON.stringify(index))
  utimesSync(path(A), noted, noted)
  writeProjectFile(project, NOTES, '{"two":"typed since"}')
  finishChange(project)
  expect(texts()[0]).toBeNull()
})

test('an older list of steps, brought back from elsewhere, takes back no later work', () => {
  const index = path('analysis/.history/index.json')
  let older = ''
  write('Start', { [A]: 'a1' })
  change(project, 'Go on', [A, B], () => {
    older = readFileSync(index, 'utf8')
    writeProjectFile(project, A, 'a2')
  })
  vi.setSystemTime(Date.now() + 120_000)
  write('Later', { [A]: 'a3' })
  utimesSync(path(A), new Date(), new Date())
  writeFileSync(index, older)
  expect(finishChange(project)).toBeNull()
  expect(texts()[0]).toBe('a3')
  expect(labels()).toEqual(['Go on', 'Start'])
  expect(readFileSync(index, 'utf8')).not.toContain('unfinished')
})

test('a step that is gone is passed over', () => {
  write('First', { [A]: 'a1' })
  write('Second', { [A]: 'a2' })
  const [second] = listHistory(project).entries
  rmSync(path(`analysis/.history/${second?.id}.json`))
  expect(nextChanges(project).undo).toBeNull()
  expect(labels()).toEqual(['First'])
  expect(undo(project)?.label).toBe('First')
  expect(nextLabels()).toEqual({ undo: null, redo: 'First' })
})

test('a history from somebody else reaches no other file', () => {
  writeProjectFile(project, B, 'kept')
  write('Real', { [A]: 'a1' })
  const outside = join(userDataDir(), 'kept.json')
  writeFileSync(outside, 'kept')
  const [step] = listHistory(project).entries
  const index = path('analysis/.history/index.json')
  const traps = Array.from({ length: 85 }, () => ['../../../../kept', '../b']).flat()
  writeFileSync(index, JSON.stringify({ order: [...traps, step?.id, 7], undone: 1 }))
  expect(nextLabels()).toEqual({ undo: 'Real', redo: null })
  write('Next', { [A]: 'a2', '../../kept.json': 'overwritten' })
  undo(project)
  expect(readFileSync(outside, 'utf8')).toBe('kept')
  expect(texts()).toEqual(['a1', 'kept'])

  writeFileSync(index, '{"order":')
  expect(undo(project)).toBeNull()
})

test('a late change does not bring a deleted study back', () => {
  write('Write', { [A]: 'a1' })
  deleteProject(project)
  rmSync(projectDir(project), { recursive: true })
  expect(() => write('Write', { [A]: 'a2' })).toThrow('Project not found.')
  expect(existsSync(projectDir(project))).toBe(false)
  expect(nextChanges(project)).toEqual({ undo: null, redo: null })
})
