/*
 * Runs the draft requests against a real data folder, with a new study for each test. The helpers
 * fix one key, so that set, get, keep and migrate all meet in the same stored draft, while the
 * file itself is damaged or replaced behind their back. What a kept draft leaves behind is read
 * from the diary and the history.
 */
import { mkdirSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { beforeEach, expect, test } from 'vitest'
import type { StudioNote } from '../../../shared/notes/notes'
import type { DiaryEntry, SupervisionLink } from '../../../shared/records/diary'
import { STUDIO_NOTES_FILE } from '../../../shared/study/analysisFileNames'
import { temporaryDataFolder } from '../../../testing/temporaryDataFolder'
import type { RequestContext } from '../../requests/handlers'
import { projectDir } from '../../store/dataFolder'
import { nextChanges, redo, undo } from '../../store/history'
import { createProject } from '../../store/projects'
import { listDiary } from '../records/diary'
import { studioNotesRequests as requests } from './studioNotesRequests'

temporaryDataFolder()

const request = {} as RequestContext
const PLACE = 'reflection:map'

let project: string
beforeEach(() => {
  project = createProject({ title: 'Tides' }).id
})

const path = () => join(projectDir(project), STUDIO_NOTES_FILE)
const draft = () => (requests.get(request, project, PLACE) as StudioNote).text
const type = (text: unknown) => requests.set(request, project, PLACE, text) as StudioNote
/**
 * The diary text is given here and isn't taken from the draft, so the tests see two separate
 * texts.
 */
const keep = (supervision?: SupervisionLink) =>
  requests.keep(request, project, PLACE, { text: 'Kept.', supervision }) as DiaryEntry

test('a draft is kept as typed, and a blank one leaves none', () => {
  expect(type('\n Waits. \n')).toMatchObject({ transcript_id: PLACE, text: '\n Waits. \n' })
  expect(type(' ')).toEqual({ transcript_id: PLACE, text: '', updated_at: '' })
  expect(() => requests.set(request, 'gone', PLACE, 'Waits.')).toThrow('Project not found.')
})

test('drafts are gone only when their file is', () => {
  type('Waits.')
  // Broken JSON, JSON that is no record, and nothing at all.
  for (const damaged of ['{', '[]', '']) {
    writeFileSync(path(), damaged)
    expect(draft()).toBe('')
  }
  type('Waits.')
  rmSync(path())
  // A folder of the same name makes reading fail with EISDIR. Reading it as empty would let the
  // next draft overwrite those still there.
  mkdirSync(path())
  expect(draft).toThrow('EISDIR')
  expect(() => type('New.')).toThrow('EISDIR')
})

const labels: [part: SupervisionLink['part'] | undefined, label: string][] = [
  [undefined, 'Save reflection'],
  ['notes', 'Add supervision notes'],
  ['bring', 'Add to supervision'],
]
for (const [part, label] of labels) {
  test(`a draft kept ${part ? `as “${part}”` : 'in the diary'} is one step: ${label}`, () => {
    type('Kept. ')
    keep(part && { meeting_id: '', part })
    expect([draft(), listDiary(project).length, nextChanges(project).undo]).toEqual(['', 1, label])
    type('Newer.')
    undo(project)
    // The draft brought back is joined with what was typed since, and redo must take out only the
    // kept part.
    expect([draft(), listDiary(project)]).toEqual(['Kept.\n\nNewer.', []])
    redo(project)
    expect([draft(), listDiary(project).length]).toEqual(['Newer.', 1])
  })
}

test('an older draft is taken over once', () => {
  const migrate = (text: unknown, id = project) => requests.migrate(request, id, PLACE, text)
  expect([migrate(' '), migrate(1), migrate('Old.', 'gone')]).toEqual(
    Array(3).fill({ stored: false }),
  )
  // The second text is already contained in the draft, so it adds nothing but still counts as
  // stored.
  for (const text of [' First. ', 'First.', ' Second. ']) {
    expect(migrate(text)).toEqual({ stored: true })
  }
  expect(draft()).toBe(' First.\n\nSecond.')
})
