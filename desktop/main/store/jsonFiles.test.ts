/*
 * Checks on real files how JSON is read and written in a project's folder, and how the audit trail
 * and the codebook come into being there. Each test creates its own project within a temporary
 * data folder and then works on the analysis files by path. Some go behind the store's back with
 * plain file calls, to play a damaged file, a vanished one or another program's edit.
 */
import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { setImmediate } from 'node:timers/promises'
import { Worker } from 'node:worker_threads'
import { expect, test } from 'vitest'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { analysisDir, ensureAnalysis, themesPath } from './analysisFolder'
import { auditLog } from './auditTrail'
import { projectDir } from './dataFolder'
import { readJson, writeJson } from './jsonFiles'
import { createProject } from './projects'

temporaryDataFolder()

test('a missing file is empty, a damaged one is refused and kept', () => {
  const { id } = createProject({ title: 'Tides' })
  const path = themesPath(id)
  expect(readJson(path, [])).toEqual([])
  // Reading must leave no trace: even the folder is created only by the first write.
  expect(existsSync(dirname(path))).toBe(false)
  writeJson(path, [{ name: 'Sea' }])
  expect(readFileSync(path, 'utf8')).toBe('[\n  {\n    "name": "Sea"\n  }\n]')
  // A file cut down to no bytes at all counts as damaged, not as missing, so the fallback must not
  // be returned for it.
  for (const damaged of ['{', '']) {
    writeFileSync(path, damaged)
    expect(() => readJson(path, [])).toThrow(
      `Could not read ${path}: the file exists but is not valid JSON. Fix or move it, then try again (Kelpwick will not overwrite it).`,
    )
  }
  rmSync(path)
  expect(readJson(path, [])).toEqual([])
})

test('a file that goes and comes back all the time is never taken for empty', async () => {
  const path = themesPath(createProject({ title: 'Tides' }).id)
  writeJson(path, ['Sea'])
  // The moves need a thread of their own, because readJson is synchronous and nothing else in this
  // thread could run between its steps. For 300 ms the file keeps vanishing and returning under
  // the same name.
  const moves = `
    const { renameSync } = require('node:fs')
    const { workerData: path } = require('node:worker_threads')
    const latest = Date.now() + 300
    while (Date.now() < latest) {
      renameSync(path, path + '.away')
      renameSync(path + '.away', path)
    }`
  const program = new Worker(moves, { eval: true, workerData: path })
  let isOver = false
  program.once('exit', () => {
    isOver = true
  })
  const found = new Set<string>()
  while (!isOver) {
    for (let reading = 0; reading < 100; reading++) {
      try {
        found.add(readJson<string[]>(path, []).join())
      } catch (refusal) {
        // Refusing is a permitted answer when the file is away at that moment; returning the
        // fallback is not.
        expect(`${refusal}`).toContain('is no longer in the study’s folder')
      }
    }
    // The exit event can only arrive when the event loop gets a turn, so without this pause isOver
    // would stay false for ever.
    await setImmediate()
  }
  // One reading that fell back to the empty list would add a second entry to the set.
  expect([...found]).toEqual(['Sea'])
})

test('a write that fails leaves the old file and nothing beside it', () => {
  const { id } = createProject({ title: 'Tides' })
  const path = themesPath(id)
  // A folder standing at the file's own path makes the write fail. Afterwards it must be the only
  // entry, with no temporary file left next to it.
  mkdirSync(path, { recursive: true })
  expect(() => writeJson(path, [])).toThrow()
  expect(readdirSync(dirname(path))).toEqual(['themes.json'])
})

test('a long file is read again once it is another', () => {
  const { id } = createProject({ title: 'Tides' })
  // Nine characters 20,000 times make 180,000, above the 100,000 from which readings are
  // remembered. The indented first file has 180,008 bytes and the compact second one 180,009, so
  // the size alone tells them apart, even within one tick of the clock.
  const words = 'low tide '.repeat(20_000)
  writeJson(themesPath(id), [words])
  expect(readJson(themesPath(id), [])).toEqual([words])
  writeFileSync(themesPath(id), JSON.stringify([`${words}again`]))
  expect(readJson(themesPath(id), [])).toEqual([`${words}again`])
})

test('a character that another program damaged does not cost the rest', () => {
  const { id } = createProject({ title: 'Tides' })
  writeJson(themesPath(id), ['Café 🌊', 'Sea'])
  const bytes = readFileSync(themesPath(id))
  // Overwrites the first of the four bytes of the wave. The three left over are not valid UTF-8 by
  // themselves, but the quotes and commas around them survive, so the list still parses.
  writeFileSync(themesPath(id), bytes.fill('!', bytes.indexOf('🌊'), bytes.indexOf('🌊') + 1))
  expect(readJson(themesPath(id), [])).toEqual([expect.stringMatching(/^Café !/), 'Sea'])
})

test('the audit trail begins with its heading and grows by lines', () => {
  const { id } = createProject({ title: 'Tides' })
  auditLog(id, 'theme deleted: "Sea"')
  auditLog(id, 'theme deleted: "Sky"')
  const trail = readFileSync(join(analysisDir(id), 'audit-trail.md'), 'utf8')
  // The time within the stamp, such as 09:30:00.000, has 12 characters; with the date, the T and
  // the Z that makes the 24 of the second line.
  expect(trail).toMatch(
    /^# Audit trail\n\nKey analysis actions, most recent last\.\n\n- \d{4}-\d\d-\d\dT[\d:.]{12}Z: theme deleted: "Sea"\n- .{24}: theme deleted: "Sky"\n$/,
  )
})

test('a codebook the researcher wrote is never replaced', () => {
  const { id } = createProject({ title: 'Tides' })
  ensureAnalysis(id)
  const codebook = join(analysisDir(id), 'codebook.md')
  expect(readFileSync(codebook, 'utf8')).toMatch(/^# Codebook\n\nOne section.*\n---\n$/s)
  writeFileSync(codebook, 'mine')
  ensureAnalysis(id)
  expect(readFileSync(codebook, 'utf8')).toBe('mine')
  // An unknown project has to be refused before any folder is made for it.
  expect(() => ensureAnalysis('other')).toThrow('Project not found.')
  expect(existsSync(projectDir('other'))).toBe(false)
})
