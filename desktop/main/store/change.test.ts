import { mkdirSync, readFileSync, renameSync, rmSync } from 'node:fs'
import { join } from 'node:path'
import { beforeEach, expect, test, vi } from 'vitest'
import { AUDIT_TRAIL_FILE, CODEBOOK_FILE, THEMES_FILE } from '../../shared/study/analysisFileNames'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { auditTrailPath, codebookPath, themesPath } from './analysisFolder'
import { auditLog } from './auditTrail'
import { change } from './change'
import { getDb } from './database'
import { projectDir } from './dataFolder'
import { nextChanges, redo, undo } from './history'
import { readJson, writeJson } from './jsonFiles'
import { createProject, listProjects } from './projects'

temporaryDataFolder()

const FILES = [THEMES_FILE, CODEBOOK_FILE, AUDIT_TRAIL_FILE]

let project: string
beforeEach(() => {
  project = createProject({ title: 'Tides' }).id
  writeJson(themesPath(project), ['old'])
  auditLog(project, 'earlier')
})

/** Changes two files and the audit trail, as far as it gets. */
function write(): void {
  writeJson(themesPath(project), ['new'])
  writeJson(codebookPath(project), ['new'])
  auditLog(project, 'later')
}

test('a study that is worked on moves to the top of the list, at most once a minute', () => {
  const other = createProject({ title: 'Other' }).id
  const first = () => listProjects()[0]?.id
  change(project, 'Group themes', FILES, write)
  expect(first()).toBe(other)
  getDb().exec(
    "UPDATE projects SET updated_at = strftime('%Y-%m-%dT%H:%M:%fZ', 'now', '-2 minutes')",
  )
  change(project, 'Group themes', FILES, write)
  expect(first()).toBe(project)
})

test('a change that fails late puts back every file', () => {
  const trail = readFileSync(auditTrailPath(project), 'utf8')
  const failing = () => {
    write()
    throw new Error('No room.')
  }
  expect(() => change(project, 'Group themes', FILES, failing)).toThrow('No room.')
  expect(readJson(themesPath(project), null)).toEqual(['old'])
  expect(readJson(codebookPath(project), null)).toBeNull()
  expect(readFileSync(auditTrailPath(project), 'utf8')).toBe(trail)
  expect(nextChanges(project).undo).toBe('Group themes')
})

test('a missing audit line undoes a change together with the trail, and no other', () => {
  vi.spyOn(console, 'error').mockReturnValue()
  const losingTheTrail = () => {
    write()
    rmSync(auditTrailPath(project))
    mkdirSync(auditTrailPath(project))
  }
  expect(() => change(project, 'Group themes', FILES, losingTheTrail)).toThrow('EISDIR')
  expect(readJson(themesPath(project), null)).toEqual(['old'])

  change(project, 'Group themes', [THEMES_FILE, CODEBOOK_FILE], write)
  expect(readJson(themesPath(project), null)).toEqual(['new'])
})

test('a file that undo would not reach is not written', () => {
  expect(() => change(project, 'Group themes', [THEMES_FILE], write)).toThrow(CODEBOOK_FILE)
  expect(readJson(themesPath(project), null)).toEqual(['old'])
  expect(readJson(codebookPath(project), null)).toBeNull()
})

test('a file that another program takes away for a moment is not taken for empty', () => {
  const add = (theme: string) =>
    change(project, `Add ${theme}`, [THEMES_FILE], () =>
      writeJson(themesPath(project), [...readJson<string[]>(themesPath(project), []), theme]),
    )
  add('Sea')
  add('Sky')
  undo(project)
  const elsewhere = `${themesPath(project)}.away`
  renameSync(themesPath(project), elsewhere)
  for (const act of [() => add('Tea'), () => undo(project), () => redo(project)]) {
    expect(act).toThrow('“themes.json” is no longer in the study’s folder.')
  }
  renameSync(elsewhere, themesPath(project))
  expect(nextChanges(project)).toMatchObject({ undo: 'Add Sea', redo: 'Add Sky' })
  redo(project)
  expect(readJson(themesPath(project), [])).toEqual(['old', 'Sea', 'Sky'])

  const talk = join(projectDir(project), 'transcripts/5e0f.json')
  writeJson(talk, {})
  rmSync(talk)
  expect(() => readJson(talk, null)).toThrow(/^An interview’s file is no longer/)
})
