/*
 * Checks that a change to a study is made as a whole or not at all. Every test builds the same
 * closely linked study, runs a change to learn which files it writes, then blocks those files one
 * at a time and expects the files and the audit trail to stay as they were. Changes in the first
 * table must also be undone and redone exactly as one step; those in the second are tested for
 * failure alone. To cover a new operation, add an entry to one of the tables.
 */
import { mkdirSync, readdirSync, readFileSync, rmdirSync } from 'node:fs'
import { join, relative } from 'node:path'
import { expect, test } from 'vitest'
import {
  ANNOTATIONS_FILE,
  ARRANGEMENTS_FILE,
  AUDIT_TRAIL_FILE,
  CODEBOOK_FILE,
  DIARY_FILE,
  IPA_FILE,
  STUDIO_NOTES_FILE,
  STUDY_CONTEXT_FILE,
  SUPERVISION_FILE,
  THEMES_FILE,
  TODOS_FILE,
} from '../../shared/study/analysisFileNames'
import type { MethodType } from '../../shared/study/methodTypes'
import { addInterview } from '../../testing/addInterview'
import { auditedLines } from '../../testing/auditedLines'
import { makeAnnotation } from '../../testing/makeAnnotation'
import { makeDocument } from '../../testing/makeTurn'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import type { RequestContext } from '../requests/handlers'
import { ensureAnalysis } from '../store/analysisFolder'
import { projectDir } from '../store/dataFolder'
import { redo, undo } from '../store/history'
import { HISTORY_FOLDER } from '../store/historySteps'
import { writeJson } from '../store/jsonFiles'
import { createProject } from '../store/projects'
import { loadTranscript } from '../store/transcriptDocuments'
import { renameSpeakers } from '../transcript/renameSpeakers'
import { saveEditedTranscript } from '../transcript/saveEditedTranscript'
import { readAnalytic, saveAnalytic } from './analytic/analyticWorkspace'
import { annotationsRequests as annotations } from './coding/annotationsRequests'
import { codeSourcePassage } from './coding/codeSourcePassage'
import { readFramework, saveFramework } from './framework/frameworkWorkspace'
import { ipaRequests as ipa } from './ipa/ipaRequests'
import { ipaWorkspaceRequests as ipaWorkspace } from './ipa/ipaWorkspaceRequests'
import { analysisRequests as analysis } from './notes/analysisRequests'
import { studioNotesRequests as studioNotes } from './notes/studioNotesRequests'
import { codebookRequests as codebook } from './records/codebookRequests'
import { diaryRequests as diary } from './records/diaryRequests'
import { studyContextRequests as studyContext } from './records/studyContextRequests'
import { supervisionRequests as supervision } from './records/supervisionRequests'
import { themesRequests as themes } from './records/themesRequests'
import { todosRequests as todos } from './records/todosRequests'
import { readReflexive, saveReflexive } from './reflexive/reflexiveWorkspace'

temporaryDataFolder()

/**
 * Themes are linked by name and codes by id: 'Home', 'Loss' and 'Change' are names in the records
 * below, while 'sea' is the id of the code named “Sea”. Renaming or removing one of them therefore
 * has to reach other files too.
 */
const links = { theme: 'Home', pet: 'Loss', get: 'Change', code_ids: ['sea'] }
/**
 * The quote is the whole text of the first turn that start() gives the interview 'one'.
 */
const passage = { transcript_id: 'one', segment_id: 'turn-1', quote: 'We waited.' }
const waits = { note_kind: 'experiential', note_text: 'Waits.' } as const
/**
 * The group mixes both forms of statement key: 'waits' is the id of an annotation, and
 * 'segment:turn-2' points to the second turn, which carries its own experiential statement.
 */
const arrangement = {
  ...{ id: 'tries', transcript_id: 'one', name: 'First try', set_aside: [], reasons: {} },
  groups: [{ id: 'group', name: 'Waiting', statement_keys: ['waits', 'segment:turn-2'] }],
}
/** The statements of the arrangement, and the themes they are in. */
const NO_PET = { waits: '', 'segment:turn-2': '' }
/**
 * The diary entry 'kept' is placed at this meeting, so a change to the meeting can concern the
 * diary as well.
 */
const meeting = {
  ...{ id: 'first', date: '2025-03-04', time: '', with: '', discussed: [] },
  agreed: [{ id: 'rest', text: 'Rest', done: false }],
}

/** A study in which everything is linked with something. */
const RECORDS = {
  [ANNOTATIONS_FILE]: [
    makeAnnotation({ id: 'extract', ...passage, ...links }),
    makeAnnotation({ id: 'another', ...passage, code_ids: ['sea'] }),
    makeAnnotation({ id: 'waits', ...passage, ...waits }),
  ],
  [CODEBOOK_FILE]: [
    { id: 'sea', name: 'Sea', linked_theme: 'Home' },
    { id: 'tide', name: 'Tide' },
  ],
  [THEMES_FILE]: [{ id: 'home', name: 'Home', description: '', memo: '' }],
  [IPA_FILE]: {
    pets: [{ id: 'loss', name: 'Loss', transcript_id: 'one', get: 'Change' }],
    gets: [{ id: 'change', name: 'Change', subthemes: [{ id: 'late', pet_names: ['Loss'] }] }],
  },
  [ARRANGEMENTS_FILE]: [arrangement],
  [DIARY_FILE]: [
    {
      ...{ id: 'kept', tags: [], supervision: { meeting_id: 'first', part: 'notes' } },
      links: [
        { kind: 'pet', ref: 'Loss' },
        { kind: 'get', ref: 'Change' },
        { kind: 'theme', ref: 'Home' },
        { kind: 'code', ref: 'Sea' },
      ],
    },
    { id: 'waiting', tags: [], supervision: { meeting_id: '', part: 'bring' } },
  ],
  [SUPERVISION_FILE]: { version: 1, meetings: [meeting] },
  [STUDIO_NOTES_FILE]: { map: { text: 'Hm.', updated_at: '' } },
  [TODOS_FILE]: [{ id: 'read', text: 'Read' }],
  [STUDY_CONTEXT_FILE]: { sample: 'Six' },
}

/**
 * The changes in the tables below read this variable when they run, not when the tables are built,
 * so each works on the study that start() made last.
 */
let project: string
/**
 * Makes the same records for every method type, including those that the method may not use, so
 * one table of records serves all the tests.
 */
function start(method_type: MethodType = 'general'): void {
  project = createProject({ title: 'Tides', method_type }).id
  ensureAnalysis(project)
  addInterview(
    project,
    'one',
    makeDocument({ text: 'We waited.' }, { text: 'It came.', experiential_statement: 'Is found.' }),
  )
  for (const [file, records] of Object.entries(RECORDS)) {
    writeJson(join(projectDir(project), file), records)
  }
}

/** All but the undo steps and the audit trail, which tells of changes that were undone too. */
function projectFiles(): Record<string, string> {
  // Paths are kept relative to the project folder and contents as text, so that two snapshots can
  // be compared as plain objects. Directories are left out, and with them the obstacles of
  // expectAllOrNothing.
  const folder = projectDir(project)
  const entries = readdirSync(folder, { recursive: true, withFileTypes: true })
  const files = entries
    .filter((entry) => entry.isFile())
    .map(({ parentPath, name }) => relative(folder, join(parentPath, name)))
    .filter((file) => !file.startsWith(HISTORY_FOLDER) && file !== AUDIT_TRAIL_FILE)
  return Object.fromEntries(files.map((file) => [file, readFileSync(join(folder, file), 'utf8')]))
}

/** Answers the files that a change wrote. */
function writtenBy(change: () => unknown): string[] {
  const before = projectFiles()
  change()
  const after = projectFiles()
  // A new file counts as written, since it has no text in the earlier snapshot. A file that the
  // change deleted isn't listed, as just the later names are gone through.
  const written = Object.keys(after).filter((file) => after[file] !== before[file])
  // Without this, a change that wrote nothing would pass expectAllOrNothing untested, because its
  // loop would have no file to block.
  expect(written).not.toEqual([])
  return written
}

/**
 * Runs the change once for each file it writes, with that file alone blocked. For a change of
 * three files this makes the first, second and third write fail in turn, so whatever was written
 * before the failure must have been put back.
 */
function expectAllOrNothing(written: readonly string[], change: () => unknown): void {
  // A function, so that files and audit lines are read afresh for each comparison. The audit lines
  // are included because a change that failed must not be recorded as made.
  const found = () => [projectFiles(), auditedLines(project)]
  const before = found()
  for (const file of written) {
    // A directory under the temporary name makes writing there fail with EISDIR. This relies on
    // the store writing to that name first; if the name changes, the change goes through and the
    // test fails at toThrow.
    const obstacle = join(projectDir(project), `${file}.tmp`)
    mkdirSync(obstacle)
    expect(change, file).toThrow('EISDIR')
    // Taken away before the next round, or the change would keep failing at this file and never
    // get as far as the later ones.
    rmdirSync(obstacle)
    expect(found(), file).toEqual(before)
  }
}

/**
 * Has no fields, so a handler that came to read one from its request would get undefined here.
 */
const request = {} as RequestContext
/**
 * The end is exclusive: 0 to 2 in “We waited.” covers the two letters of “We”, which must agree
 * with the words given.
 */
const code = { transcriptId: 'one', segmentId: 'turn-1', start: 0, end: 2, words: 'We', name: 'Us' }
const note = { text: 'New.' }

/**
 * The keys become test titles, so a variant of an operation needs a key of its own, such as
 * 'themes.update, memo'.
 */
type Changes = Record<string, () => unknown>

/**
 * Grouped by the method of the study that each change runs in. Merging codes stands under several
 * methods because each test starts a study of its own method, whose files may differ. Every change
 * has to be repeatable from the same starting state, as it runs once to be measured and once more
 * for each file it wrote.
 */
const undoable: Partial<Record<MethodType, Changes>> = {
  general: {
    'annotations.add': () => annotations.add(request, project, { ...makeAnnotation(), ...passage }),
    'annotations.update': () => annotations.update(request, project, 'extract', { memo: 'Hm.' }),
    'annotations.remove': () => annotations.remove(request, project, 'extract'),
    'Coding a passage': () => codeSourcePassage(project, code),
    'Marking a voice': () => codeSourcePassage(project, { ...code, noteKind: 'voice' }),
    'codebook.add': () => codebook.add(request, project, { name: 'Ebb' }),
    'codebook.update': () => codebook.update(request, project, 'sea', { name: 'Ebb' }),
    'codebook.merge': () => codebook.merge(request, project, 'sea', 'tide'),
    'codebook.remove': () => codebook.remove(request, project, 'tide'),
    'themes.add': () => themes.add(request, project, { name: 'Away' }),
    'themes.update': () => themes.update(request, project, 'home', { name: 'Away' }),
    'themes.update, memo': () => themes.update(request, project, 'home', { memo: 'Hm.' }),
    'themes.remove': () => themes.remove(request, project, 'home'),
    'diary.add': () => diary.add(request, project, note),
    'diary.update': () => diary.update(request, project, 'kept', note),
    'diary.remove': () => diary.remove(request, project, 'kept'),
    'supervision.add': () => supervision.add(request, project, { date: '9999-01-01' }),
    'supervision.update': () => supervision.update(request, project, 'first', { with: 'Kim' }),
    'supervision.remove': () => supervision.remove(request, project, 'first'),
    'supervision.place': () =>
      supervision.place(request, project, 'kept', { meeting_id: '', part: 'bring' }),
    'supervision.agree': () => supervision.agree(request, project, 'first', 'Write'),
    'supervision.tick': () => supervision.tick(request, project, 'first', 'rest', true),
    'supervision.unagree': () => supervision.unagree(request, project, 'first', 'rest'),
    'studioNotes.keep': () => studioNotes.keep(request, project, 'map', note),
    'transcript.save': () =>
      saveEditedTranscript(project, 'one', { ...loadTranscript(project, 'one'), audio_file: 'a' }),
    'transcript.renameSpeakers': () => renameSpeakers(project, 'one', { Participant: 'Ada' }),
  },
  ipa: {
    'ipa.addPet': () => ipa.addPet(request, project, { name: 'Hope' }),
    'ipa.updatePet': () => ipa.updatePet(request, project, 'loss', { name: 'Grief' }),
    'ipa.updatePet, group': () => ipa.updatePet(request, project, 'loss', { get: '' }),
    'ipa.removePet': () => ipa.removePet(request, project, 'loss'),
    'ipa.addGet': () => ipa.addGet(request, project, { name: 'Growth' }),
    'ipa.updateGet': () => ipa.updateGet(request, project, 'change', { name: 'Growth' }),
    'ipa.updateGet, memo': () => ipa.updateGet(request, project, 'change', { memo: 'Hm.' }),
    'ipa.removeGet': () => ipa.removeGet(request, project, 'change'),
    'ipaWorkspace.save': () => ipaWorkspace.save(request, project, { ...arrangement, name: '' }),
    'ipaWorkspace.remove': () => ipaWorkspace.remove(request, project, 'tries'),
    'ipaWorkspace.movePet': () =>
      ipaWorkspace.movePet(request, project, 'loss', 'Change', { getId: null }),
    'ipaWorkspace.groupPets': () =>
      ipaWorkspace.groupPets(request, project, ['loss'], { name: 'Growth' }, { loss: 'Change' }),
    'ipaWorkspace.makePet': () => ipaWorkspace.makePet(request, project, 'tries', 'group', NO_PET),
    'ipaWorkspace.createPet': () => ipaWorkspace.createPet(request, project, 'one', 'Hope', NO_PET),
    'ipaWorkspace.moveStatements': () =>
      ipaWorkspace.moveStatements(request, project, 'one', [
        { key: 'segment:turn-2', from: '', to: 'Loss' },
      ]),
  },
  reflexive_ta: {
    'reflexive.save': () => {
      // Read inside the change, because the revision passed to the save must be that of the state
      // as it stands at this run, after any undo or failed attempt before it.
      const state = readReflexive(project)
      saveReflexive(project, state.revision, { ...state, introduction: 'New.' }, 'Write')
    },
    'codebook.merge': () => codebook.merge(request, project, 'sea', 'tide'),
    'codebook.split': () => codebook.split(request, project, 'sea', 'Ebb', ['extract']),
  },
  framework: {
    'framework.save': () => {
      // As with the reflexive save, the revision is read anew at each run.
      const state = readFramework(project)
      saveFramework(project, state.revision, { ...state, findings: 'New.' }, 'Write')
    },
    'codebook.merge': () => codebook.merge(request, project, 'sea', 'tide'),
    'codebook.remove': () => codebook.remove(request, project, 'tide'),
  },
  narrative: {
    'analytic.save': () => {
      // The state is read at each run here too, so that the save is never given a revision from an
      // earlier one.
      const state = readAnalytic(project)
      saveAnalytic(project, state.revision, { ...state, findings: 'New.' }, 'Write')
    },
    'codebook.merge': () => codebook.merge(request, project, 'sea', 'tide'),
    'codebook.remove': () => codebook.remove(request, project, 'tide'),
  },
}
// Object.entries gives the keys as plain strings, hence the cast back to a method type when the
// study is started.
for (const [method, changes] of Object.entries(undoable)) {
  for (const [operation, change] of Object.entries(changes)) {
    test(`${operation} is one step, made as a whole or not at all: ${method}`, () => {
      start(method as MethodType)
      const before = projectFiles()
      const written = writtenBy(change)
      const after = projectFiles()
      // A single undo has to bring every file back; a change recorded as two steps would leave
      // some of them altered here.
      undo(project)
      expect(projectFiles()).toEqual(before)
      redo(project)
      expect(projectFiles()).toEqual(after)
      // Undone once more so that the failing runs begin from the original study. A removal, for
      // example, needs its record to be there again.
      undo(project)
      expectAllOrNothing(written, change)
    })
  }
}

/**
 * These changes are not tested for undo. Their writes still have to fail without leaving a trace
 * in the files or the audit trail.
 */
const withoutStep: Changes = {
  'todos.add': () => todos.add(request, project, 'Write'),
  'todos.update': () => todos.update(request, project, 'read', { done: true }),
  'todos.prefs.set': () => todos.prefs.set(request, project, { dismissed: ['a'] }),
  'studyContext.set': () => studyContext.set(request, project, { sample: 'Seven' }),
  'studioNotes.set': () => studioNotes.set(request, project, 'map', 'Hm, hm.'),
  'analysis.write': () => analysis.write(request, project, 'memos/Sea.md', 'New.'),
}
for (const [operation, change] of Object.entries(withoutStep)) {
  test(`${operation} changes nothing when its file can’t be written`, () => {
    start()
    // Made before anything is measured, for the entry that writes to memos/Sea.md.
    analysis.create(request, project, 'memos', 'Sea')
    // The argument is evaluated first, so the change has already been made once when the snapshot
    // is taken. The blocked runs then repeat it on top of that result, and must leave that result
    // as it is.
    expectAllOrNothing(writtenBy(change), change)
  })
}
