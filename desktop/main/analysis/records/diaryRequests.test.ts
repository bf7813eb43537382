/*
 * Runs the diary requests against a real study in a temporary data folder. The tests cover what is
 * stored for odd input, what a patch keeps, how a note follows its supervision meeting, and how
 * edits are joined into undo steps. The clock is frozen and moved by hand, because the joining of
 * edits and the updated_at stamps depend on it.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { DiaryEntry, DiaryPatch, NewDiaryEntry } from '../../../shared/records/diary'
import { auditedLines } from '../../../testing/auditedLines'
import { temporaryDataFolder } from '../../../testing/temporaryDataFolder'
import type { RequestContext } from '../../requests/handlers'
import { listHistory, undo } from '../../store/history'
import { createProject } from '../../store/projects'
import { withoutUndo } from '../../store/writeRecords'
import { listDiary } from './diary'
import { diaryRequests as requests } from './diaryRequests'
import { addMeeting, removeMeeting } from './supervision'

temporaryDataFolder()

/**
 * An empty object will do, since the diary handlers ignore their request argument.
 */
const request = {} as RequestContext

let project: string
beforeEach(() => {
  project = createProject({ title: 'Tides' }).id
  // Only Date is faked, so real timers keep running. The project is created before that, on the
  // real clock.
  vi.useFakeTimers({ toFake: ['Date'] })
  // Vitest runs a function returned from beforeEach as the clean-up after the test.
  return () => vi.useRealTimers()
})

const add = (input: object) => requests.add(request, project, input as NewDiaryEntry) as DiaryEntry
const update = (entry: DiaryEntry, patch: DiaryPatch) =>
  requests.update(request, project, entry.id, patch) as DiaryEntry
const labels = () => listHistory(project).entries.map(({ label }) => label)

/**
 * Each input is laid over a blank title and the text 'Words', so a row names only what it is
 * about.
 */
const entries: [rule: string, input: object, stored: object][] = [
  [
    'without a title has a name',
    { text: ' Hm. ' },
    { title: 'Untitled reflection', text: ' Hm. ' },
  ],
  ['has tidy tags', { tags: [' sea ', ' '] }, { tags: ['sea'] }],
  ['keeps its moment', { at: 0 }, { at: 0 }],
  ['is at no odd moment', { at: '12' }, { at: undefined }],
  ['is at no moment before the start', { at: -1 }, { at: undefined }],
  [
    'waits for a date',
    { supervision: { part: 'bring' } },
    { supervision: { meeting_id: '', part: 'bring' } },
  ],
  ['is filed as nothing else', { supervision: { part: 'lost' } }, { supervision: undefined }],
]
for (const [rule, input, stored] of entries) {
  test(`an entry ${rule}`, () => {
    const { title, text, tags, at, supervision } = add({ title: ' ', text: 'Words', ...input })
    // The fields are picked out by name first, so a field that was left out is present as
    // undefined and can be matched as such.
    expect({ title, text, tags, at, supervision }).toMatchObject(stored)
  })
}

test('an entry keeps what a change leaves out or leaves blank', () => {
  const entry = add({ title: ' First ', tags: ['sea'], at: 3 })
  // One millisecond makes the new updated_at differ from the one set on creation. The clock then
  // stands still, so the expected stamp can be computed afterwards.
  vi.advanceTimersByTime(1)
  const changed = update(entry, { title: ' ', text: 'More', tags: undefined, at: undefined })
  expect(changed).toEqual({ ...entry, text: 'More', updated_at: new Date().toISOString() })
  expect(requests.list(request, project)).toEqual([changed])
  expect(() => add({ title: ' ' })).toThrow('Write a title or some reflection text first.')
  expect(() => update({ ...entry, id: 'gone' }, {})).toThrow('Diary entry not found.')
})

test('a note is taken out of supervision, or waits again when its meeting is gone', () => {
  const { id } = addMeeting(withoutUndo(project), { date: '2027-02-01' })
  const supervision = { meeting_id: id, part: 'notes' } as const
  const note = add({ title: 'Notes', supervision })
  // The note keeps its part and loses only its meeting.
  const waiting = { ...supervision, meeting_id: '' }
  expect(note.supervision).toEqual(supervision)
  expect(update(note, { text: 'More' }).supervision).toEqual(supervision)
  expect(update(note, { supervision: null })).not.toHaveProperty('supervision')
  // Looks at the stored list as well, as the returned entry alone would not prove that the link
  // was removed from the file.
  expect(requests.list(request, project)).toEqual([expect.not.objectContaining({ supervision })])
  expect(update(note, { supervision }).supervision).toEqual(supervision)
  removeMeeting(withoutUndo(project), id)
  // Passing the id of the removed meeting is no error: the link is stored without a meeting.
  expect(update(note, { supervision }).supervision).toEqual(waiting)
  expect(add({ title: 'Late', supervision }).supervision).toEqual(waiting)
})

test('undo takes back the writing in one entry, however soon another followed', () => {
  // Both entries are made and edited at the same frozen moment, so time alone could not tell their
  // edits apart.
  const [first, second] = [add({ title: 'First' }), add({ title: 'Second' })]
  for (const text of ['Low', 'Low tide.']) update(first, { text })
  update(second, { text: 'High tide.' })
  // The first undo clears only 'High tide.', as that edit carries another entry id. The second
  // clears 'Low' and 'Low tide.' together.
  undo(project)
  expect(listDiary(project).map(({ text }) => text)).toEqual(['Low tide.', ''])
  undo(project)
  expect(listDiary(project).map(({ text }) => text)).toEqual(['', ''])
})

test('undo joins what was typed in one go, and says what it takes back', () => {
  const entry = add({ title: 'First' })
  const notes = add({ title: 'Second', tags: ['supervision'] })
  // The edits fall at 0, 15 and 25 seconds. The first two share a step; the third is 10 seconds
  // after the second but 25 after the first, beyond the 20 second window, so it starts a new one.
  for (const seconds of [0, 15, 10]) {
    vi.advanceTimersByTime(seconds * 1000)
    update(entry, { text: `${seconds}` })
  }
  update(notes, { text: 'Talked.' })
  requests.remove(request, project, notes.id)
  // An entry that does not exist adds neither a step nor an audit line.
  requests.remove(request, project, 'gone')
  // Newest first. Edits show up here but not in the audit trail below, which records adding and
  // deleting.
  expect(labels()).toEqual([
    'Delete supervision notes',
    'Edit supervision notes',
    'Edit reflection',
    'Edit reflection',
    'Add supervision notes',
    'Add reflection',
  ])
  expect(auditedLines(project)).toEqual([
    'reflexive diary entry added: "First"',
    'reflexive diary entry added: "Second"',
    'reflexive diary entry deleted: "Second"',
  ])
})
