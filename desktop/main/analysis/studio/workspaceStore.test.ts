import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { ARRANGE_THEMES_LABEL, type ReflexiveState } from '../../../shared/reflexive/reflexiveState'
import { auditedLines } from '../../../testing/auditedLines'
import { makeReflexiveTheme } from '../../../testing/makeReflexiveState'
import { temporaryDataFolder } from '../../../testing/temporaryDataFolder'
import { reflexivePath } from '../../../testing/workspacePaths'
import { analysisDir, auditTrailPath, diaryPath } from '../../store/analysisFolder'
import { projectDir } from '../../store/dataFolder'
import { listHistory, redo, undo } from '../../store/history'
import { HISTORY_FOLDER } from '../../store/historySteps'
import { createProject } from '../../store/projects'
import { withoutUndo } from '../../store/writeRecords'
import { addDiaryEntry, listDiary } from '../records/diary'
import { readReflexive, saveReflexive } from '../reflexive/reflexiveWorkspace'

temporaryDataFolder()

let project: string
let first: ReflexiveState
beforeEach(() => {
  project = createProject({ title: 'Tides', method_type: 'reflexive_ta' }).id
  first = write(readReflexive(project), 'First words.')
})

const write = (from: ReflexiveState, introduction: string, label = 'Write', coalesce = false) =>
  saveReflexive(project, from.revision, { ...from, introduction }, label, coalesce)
const labels = () => listHistory(project).entries.map(({ label }) => label)
const audited = () => auditedLines(project)
const stored = () => readFileSync(reflexivePath(project), 'utf8')

const STALE = 'This study was changed elsewhere. Your draft is retained.'

test('of two clients with one revision, only the first saves', () => {
  const second = write(first, 'Mine.')
  expect(second.revision).toMatch(/^[\da-f]{8}-/)
  expect(() => write(first, 'Theirs.')).toThrow(STALE)
  expect(readReflexive(project)).toEqual(second)
  expect([labels(), audited()]).toEqual([
    ['Write', 'Write'],
    ['Write', 'Write'],
  ])
  undo(project)
  expect(() => write(second, 'Mine again.')).toThrow(STALE)
  expect(readReflexive(project)).toEqual(first)
})

test('a fault of the draft is told before a stale revision', () => {
  write(first, 'Mine.')
  expect(() => write({ ...first, themes: {} as [] }, 'Theirs.')).toThrow(
    'The theme workspace could not be read. Its saved file has been kept.',
  )
})

test('saves in one go share a step, counted from the first, and its line', () => {
  vi.useFakeTimers({ toFake: ['Date'] })
  onTestFinished(() => void vi.useRealTimers())
  const saveAfter = (milliseconds: number, label: string) => {
    vi.setSystemTime(Date.now() + milliseconds)
    write(readReflexive(project), label, label, true)
  }
  for (const wait of [2000, 400, 400]) saveAfter(wait, 'Edit')
  expect(labels()).toEqual(['Edit', 'Write'])
  saveAfter(400, 'Edit')
  saveAfter(0, 'Rename')
  expect(labels()).toEqual(['Rename', 'Edit', 'Edit', 'Write'])
  expect(audited()).toEqual(['Write', 'Edit', 'Edit', 'Rename'])
})

test('moving things on a map leaves no step and no line, and goes with the step before', () => {
  const moved = write(first, 'First words.', ARRANGE_THEMES_LABEL)
  expect(moved.revision).not.toBe(first.revision)
  expect([labels(), audited()]).toEqual([['Write'], ['Write']])
  undo(project)
  expect(existsSync(reflexivePath(project))).toBe(false)
  redo(project)
  expect(readReflexive(project)).toEqual(moved)
})

test('a damaged workspace is neither read nor written over', () => {
  const unreadable = 'The theme workspace could not be read. Its saved file has been kept.'
  for (const damaged of ['{"version": 1', 'null', '{"version": 2}']) {
    writeFileSync(reflexivePath(project), damaged)
    expect(() => readReflexive(project)).toThrow(unreadable)
    expect(() => write(first, 'More.')).toThrow(unreadable)
    expect(stored()).toBe(damaged)
  }
})

test('a save that fails on its way leaves the file, and nothing beside it', () => {
  const before = stored()
  const names = readdirSync(analysisDir(project))
  const history = join(projectDir(project), HISTORY_FOLDER)
  rmSync(history, { recursive: true })
  writeFileSync(history, 'in the way')
  expect(() => write(first, 'Lost.')).toThrow()
  expect([stored(), readdirSync(analysisDir(project))]).toEqual([before, names])
})

test('a save without its line in the audit trail counts as saved', () => {
  const log = vi.spyOn(console, 'error').mockReturnValue()
  rmSync(auditTrailPath(project))
  mkdirSync(auditTrailPath(project))
  const second = write(first, 'Second words.')
  expect(write(second, 'Third words.').introduction).toBe('Third words.')
  expect(log).toHaveBeenCalledTimes(2)
})

test('older reflections know a theme only by its name, and are still its own under a new one', () => {
  const study = withoutUndo(project)
  const rename = (name: string) => {
    const { themes, ...state } = readReflexive(project)
    const named = themes.map((theme) => ({ ...theme, name }))
    saveReflexive(project, state.revision, { ...state, themes: named }, 'Edit')
  }
  const theme = makeReflexiveTheme({ id: 'sea', name: 'Sea' })
  saveReflexive(project, first.revision, { ...first, themes: [theme] }, 'Add')
  for (const title of ['Reflecting on Sea', 'Reflecting on Tea']) addDiaryEntry(study, { title })
  const aboutSea = () => listDiary(project).flatMap(({ about, title }) => (about ? title : []))

  rename('Tide')
  expect(aboutSea()).toEqual(['Reflecting on Sea'])
  undo(project)
  expect(readReflexive(project).themes).toMatchObject([{ name: 'Sea' }])
  redo(project)
  expect(aboutSea()).toEqual(['Reflecting on Sea'])

  writeFileSync(diaryPath(project), '{')
  rename('Ebb')
  expect(readFileSync(diaryPath(project), 'utf8')).toBe('{')
})
