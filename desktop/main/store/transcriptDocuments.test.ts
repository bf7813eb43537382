/*
 * Tests how interviews are saved, loaded and mirrored in the database, against a real project in a
 * temporary data folder. Each test starts with a new project, adds interviews under short ids, and
 * then reads back the document, the error, the speakers or the pseudonymised mark. Several of them
 * write a file or a row directly, to reach states that saving would refuse.
 */
import { readdirSync, writeFileSync } from 'node:fs'
import { beforeEach, expect, test } from 'vitest'
import { applyToDocument } from '../../shared/pseudonyms/pseudonymise'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { addInterview } from '../../testing/addInterview'
import { makeDocument } from '../../testing/makeTurn'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { projectDir } from './dataFolder'
import { getTranscriptMeta, insertTranscript } from './interviews'
import { createProject } from './projects'
import { addPseudonym, listPseudonyms } from './pseudonyms'
import { listSpeakers } from './speakers'
import {
  loadTranscript,
  saveTranscript,
  syncTranscriptMirrors,
  transcriptAbsolutePath,
} from './transcriptDocuments'

temporaryDataFolder()

let project: string
beforeEach(() => {
  project = createProject({ title: 'Tides' }).id
})

test('an interview is read as it was saved', () => {
  const document = makeDocument({ text: 'The tide came in. 🌊' })
  addInterview(project, 'one', document)
  expect(loadTranscript(project, 'one')).toEqual(document)
  expect(readdirSync(`${projectDir(project)}/transcripts`)).toEqual(['one.json'])
})

test('what can’t be read says why', () => {
  const other = createProject({ title: 'Other' }).id
  addInterview(project, 'one', makeDocument())
  // Writes past saveTranscript, which would refuse a document without a list of segments.
  const content = (text: string) => writeFileSync(transcriptAbsolutePath(project, 'one'), text)
  const load = () => loadTranscript(project, 'one')
  // The interview exists, but its row names another project, and the path is given only when the
  // two agree.
  expect(() => loadTranscript(other, 'one')).toThrow('Transcript not found.')
  // This is valid JSON, so it passes the parser and fails on segments not being an array. The text
  // below is cut short and fails in the parser itself.
  content('{"segments": {}}')
  expect(load).toThrow('Transcript file is malformed (no segments array).')
  content('{"segments": [')
  expect(load).toThrow(/^This interview’s file is damaged/)
  // Added without a document, the interview has a row but no file, so the failure comes from
  // reading and not from looking it up.
  addInterview(project, 'two')
  expect(() => loadTranscript(project, 'two')).toThrow(
    'This interview could not be found on this Mac.',
  )
  expect(() => saveTranscript(project, 'two', {} as TranscriptDocument)).toThrow(
    'Invalid transcript document.',
  )
})

test('a stored path that leads out of the project is no interview', () => {
  // One path climbs out by its parent folders, the other is absolute.
  for (const [id, json_path] of [
    ['up', '../../kelpwick.db'],
    ['root', '/etc/hostname'],
  ] as const) {
    insertTranscript({
      id,
      project_id: project,
      audio_file_id: null,
      json_path,
      title: '',
      language: null,
      model_size: null,
    })
    // The document is valid, so the error can only come from the path, before anything is written.
    expect(() => saveTranscript(project, id, makeDocument())).toThrow('Transcript not found.')
  }
})

test('the speakers are those of the document, in the order they speak', () => {
  // Four turns leave two speakers: the turn without a name is left out, and Ben's second turn
  // counts with his first. Labels must be unique within an interview, or the insert would fail.
  const speakers = ['Ben', '', 'Ada', 'Ben'].map((speaker) => ({ speaker }))
  addInterview(project, 'one')
  syncTranscriptMirrors('one', makeDocument(...speakers))
  expect(listSpeakers('one')).toEqual(['Ben', 'Ada'])
})

test('an interview counts as pseudonymised only while it follows the list of names', () => {
  const isMarked = () => getTranscriptMeta('one')?.pseudonymised
  const pseudonymised = () =>
    applyToDocument(makeDocument({ text: 'Ann met Zoe.' }), listPseudonyms(project)).document
  addInterview(project, 'one')
  addPseudonym(project, { real_value: 'Ann', pseudonym: 'Beth' })
  // Made while the list holds only Ann, so Zoe still stands in it. It is kept to be tried again
  // once the list has grown.
  const early = pseudonymised()
  syncTranscriptMirrors('one', early)
  expect(isMarked()).toBe(true)
  // Clears the mark, which the last part relies on: a sync changes nothing where the mark and the
  // document already agree.
  syncTranscriptMirrors('one', makeDocument({ text: 'Ann met Zoe.' }))
  expect(isMarked()).toBe(false)

  addPseudonym(project, { real_value: 'Zoe', pseudonym: 'Cara' })
  // The same document that was marked before is now refused, because Zoe has joined the list and
  // still stands in its text.
  syncTranscriptMirrors('one', early)
  expect(isMarked()).toBe(false)
  syncTranscriptMirrors('one', pseudonymised())
  expect(isMarked()).toBe(true)
})
