import { existsSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { beforeEach, expect, test } from 'vitest'
import { addInterview } from '../../testing/addInterview'
import { makeDocument } from '../../testing/makeTurn'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import {
  ANNOTATIONS_FILE,
  analysisDir,
  annotationsPath,
  ensureAnalysis,
} from '../store/analysisFolder'
import { projectDir } from '../store/dataFolder'
import { listHistory, recordChange, redo, undo } from '../store/history'
import { getTranscriptMeta } from '../store/interviews'
import { readJson, writeJson } from '../store/jsonFiles'
import { createProject } from '../store/projects'
import { removeInterview } from './removeInterview'
import { saveEditedTranscript } from './saveEditedTranscript'

temporaryDataFolder()

let project: string
beforeEach(() => {
  project = createProject({ title: 'Tides' }).id
  addInterview(project, 'one', makeDocument({ text: 'Bladderwrack.' }))
  addInterview(project, 'two', makeDocument({ text: 'Plain words.' }))
  ensureAnalysis(project)
})

test('no file keeps a word of a deleted interview, and undo passes over it', () => {
  const extracts = (...ids: string[]) => {
    recordChange(project, `Extracts of ${ids}`, [ANNOTATIONS_FILE])
    const quotes = ids.map((transcript_id) => ({ transcript_id, quote: 'Bladderwrack' }))
    writeJson(
      annotationsPath(project),
      quotes.map((quote) => (quote.transcript_id === 'two' ? { transcript_id: 'two' } : quote)),
    )
  }
  extracts('one', 'two')
  saveEditedTranscript(project, 'one', makeDocument({ text: 'Bladderwrack again.' }))
  extracts('two')
  recordChange(project, 'Both', ['transcripts/one.json', 'transcripts/two.json'])
  undo(project)
  undo(project)
  redo(project)
  const folders = ['transcripts', 'analysis/.history'].map((name) =>
    join(projectDir(project), name),
  )
  writeFileSync(join(folders[0] as string, 'one.json.tmp'), 'Bladderwrack')
  writeFileSync(join(folders[1] as string, 'stray.json'), 'Bladderwrack')

  removeInterview(project, 'one')
  for (const folder of folders) {
    for (const name of readdirSync(folder)) {
      expect(readFileSync(join(folder, name), 'utf8'), name).not.toContain('Bladderwrack')
    }
  }
  expect(getTranscriptMeta('one')).toBeNull()
  expect(listHistory(project).entries.map(({ label, undone }) => [label, undone])).toEqual([
    ['Both', true],
    ['Extracts of two', false],
    ['Extracts of one,two', false],
  ])
  undo(project)
  expect(readJson(annotationsPath(project), null)).toEqual([{ transcript_id: 'two' }])
  undo(project)
  while (redo(project));
  expect(existsSync(join(projectDir(project), 'transcripts/one.json'))).toBe(false)
})

const uses: [file: string, content: unknown, what: string][] = [
  ['annotations.json', [{ transcript_id: 'one' }], 'coded passages or statements'],
  [
    'framework.json',
    { groups: [{ transcriptIds: ['two', 'one'] }] },
    'framework charting or case groupings',
  ],
  [
    'method-workspace.json',
    { accounts: { a: { transcriptId: 'one' } } },
    'method analysis or narrative accounts',
  ],
  ['studio-notes.json', { one: { text: 'Hm.' } }, 'loose thoughts'],
]
for (const [file, content, what] of uses) {
  test(`${file} keeps the interview it uses`, () => {
    writeJson(join(analysisDir(project), file), content)
    expect(() => removeInterview(project, 'one')).toThrow(
      `This interview is used by ${what}. Keep its source available, or remove those links before deleting the interview.`,
    )
    expect(getTranscriptMeta('one')).not.toBeNull()
    if (file !== 'framework.json') removeInterview(project, 'two')
  })
}

test('analysis that can’t be checked keeps the interview', () => {
  writeFileSync(join(analysisDir(project), 'diary.json'), '[')
  expect(() => removeInterview(project, 'one')).toThrow(
    'The analysis could not be checked. The interview has been kept. Reopen the study before trying again.',
  )
  expect(existsSync(join(projectDir(project), 'transcripts/one.json'))).toBe(true)
})
