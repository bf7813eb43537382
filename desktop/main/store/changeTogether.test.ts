import { mkdirSync, readFileSync, rmSync } from 'node:fs'
import { beforeEach, expect, test, vi } from 'vitest'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import {
  AUDIT_TRAIL_FILE,
  auditTrailPath,
  CODEBOOK_FILE,
  codebookPath,
  THEMES_FILE,
  themesPath,
} from './analysisFolder'
import { auditLog } from './auditTrail'
import { changeTogether } from './changeTogether'
import { nextChanges } from './history'
import { readJson, writeJson } from './jsonFiles'
import { createProject } from './projects'

temporaryDataFolder()

const FILES = [THEMES_FILE, CODEBOOK_FILE, AUDIT_TRAIL_FILE]

let project: string
beforeEach(() => {
  project = createProject({ title: 'Tides' }).id
  writeJson(themesPath(project), ['old'])
  auditLog(project, 'earlier')
})

/** Changes two files and the audit trail, as far as it gets. */
function change(): void {
  writeJson(themesPath(project), ['new'])
  writeJson(codebookPath(project), ['new'])
  auditLog(project, 'later')
}

test('a change that fails late puts back every file', () => {
  const trail = readFileSync(auditTrailPath(project), 'utf8')
  const failing = () => {
    change()
    throw new Error('No room.')
  }
  expect(() => changeTogether(project, 'Group themes', FILES, failing)).toThrow('No room.')
  expect(readJson(themesPath(project), null)).toEqual(['old'])
  expect(readJson(codebookPath(project), null)).toBeNull()
  expect(readFileSync(auditTrailPath(project), 'utf8')).toBe(trail)
  expect(nextChanges(project).undo).toBe('Group themes')
})

test('a missing audit line undoes a change of several files, and no other', () => {
  const log = vi.spyOn(console, 'error').mockReturnValue()
  rmSync(auditTrailPath(project))
  mkdirSync(auditTrailPath(project))
  const together = [THEMES_FILE, CODEBOOK_FILE]
  expect(() => changeTogether(project, 'Group themes', together, change)).toThrow('EISDIR')
  expect(readJson(themesPath(project), null)).toEqual(['old'])

  change()
  expect(readJson(themesPath(project), null)).toEqual(['new'])
  expect(log).toHaveBeenCalledOnce()
})
