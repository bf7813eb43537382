import { mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import Database from 'better-sqlite3'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { addInterview } from '../../testing/addInterview'
import { addRecording } from '../../testing/addRecording'
import { makeInterview } from '../../testing/makeProject'
import { closeDatabase, getDb, openDatabase } from './database'
import { databasePath, setDataFolder, userDataDir } from './dataFolder'
import { deleteTranscript, getTranscriptMeta } from './interviews'
import { getJob, insertJob, updateJob } from './jobs'
import { createProject, deleteProject } from './projects'
import { addPseudonym, removePseudonym } from './pseudonyms'
import { deleteAudioFile } from './recordings'
import { schemaSql } from './schema'
import { getAllSettings, setSetting } from './settings'

beforeEach(() => setDataFolder(mkdtempSync(join(tmpdir(), 'kelpwick-test-'))))
afterEach(() => {
  closeDatabase()
  rmSync(userDataDir(), { recursive: true })
})

/** A database as an earlier version left it. */
function writeOlderDatabase(fill: (db: Database.Database) => void): void {
  const db = new Database(databasePath())
  db.exec(schemaSql)
  fill(db)
  db.close()
}

test('an older database keeps its rows and gains the columns it lacks', () => {
  writeOlderDatabase((db) => {
    db.exec('ALTER TABLE transcripts DROP COLUMN pseudonymised')
    db.exec("INSERT INTO projects (id, title) VALUES ('p', 'Tides')")
    db.exec("INSERT INTO transcripts (id, project_id, json_path) VALUES ('t', 'p', 'x.json')")
  })
  openDatabase()
  expect(getDb().prepare('SELECT * FROM projects').get()).toMatchObject({
    title: 'Tides',
    cover_id: null,
  })
  expect(getDb().prepare('SELECT * FROM transcripts').get()).toMatchObject({
    pseudonymised: 0,
    done: 0,
  })
  const { participant, askers, ...stored } = makeInterview()
  expect(Object.keys(getTranscriptMeta('t') ?? {}).sort()).toEqual(Object.keys(stored).sort())
})

test('a job that was running when the application closed has failed', () => {
  openDatabase()
  const { id } = createProject({ title: 'Tides' })
  insertJob({ id: 'job', project_id: id, kind: 'transcribe', label: null, params_json: null })
  updateJob('job', { status: 'running', progress: 0.4 })
  closeDatabase()
  openDatabase()
  expect(getJob('job')).toMatchObject({
    status: 'failed',
    progress: 0.4,
    error: expect.stringMatching(/^Interrupted: /),
    finished_at: expect.stringMatching(/^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d\.\d{3}Z$/),
  })
})

test('no copy of the retired token stays on disk', () => {
  const report = vi.spyOn(console, 'error').mockImplementation(() => {})
  const token = 'hf_rarestOfAllTokens'
  writeOlderDatabase((db) => {
    db.pragma('journal_mode = WAL')
    const set = db.prepare('INSERT OR REPLACE INTO app_settings VALUES (?, ?)')
    for (let key = 0; key < 500; key++) set.run(`${key}`, `${token}${'x'.repeat(key * 10)}`)
    set.run('hf_token', token)
    db.exec("DELETE FROM app_settings WHERE key <> 'hf_token'")
  })
  expect(readFileSync(databasePath()).includes(token)).toBe(true)

  openDatabase()
  for (const name of readdirSync(userDataDir())) {
    expect(readFileSync(join(userDataDir(), name)).includes(token), name).toBe(false)
  }
  expect(report).toHaveBeenCalledOnce()
  expect(getAllSettings()).toEqual({})
  expect(() => setSetting('hf_token' as never, token)).toThrow(
    'Setting "hf_token" is no longer used.',
  )
  report.mockRestore()
})

test('the database holds no name of what was deleted, also while it stays open', () => {
  openDatabase()
  const { id: project } = createProject({ title: 'Tides' })
  const { id: study } = createProject({ title: 'Bladderwrack’s study' })
  const { id: entry } = addPseudonym(project, { real_value: 'Bladderwrack', pseudonym: 'Ann' })
  addRecording(project, 'Bladderwrack')
  addInterview(project, 'Bladderwrack')
  removePseudonym(entry)
  deleteTranscript('Bladderwrack')
  deleteAudioFile('Bladderwrack')
  deleteProject(study)
  const files = readdirSync(userDataDir()).filter((name) => name.startsWith('kelpwick.db'))
  expect(files).toContain('kelpwick.db-wal')
  for (const name of files) {
    expect(readFileSync(join(userDataDir(), name)).includes('Bladderwrack'), name).toBe(false)
  }
})

test('nothing answers once the database is closed', () => {
  openDatabase()
  closeDatabase()
  closeDatabase()
  expect(() => getAllSettings()).toThrow('Database not initialised: call openDatabase() first')
})
