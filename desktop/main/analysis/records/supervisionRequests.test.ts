/*
 * Runs the supervision requests on a study in a temporary data folder and checks their answers,
 * the stored meetings, the linked diary notes and the labels in the history. Every test starts
 * with a new study and a fixed date, because what counts as past or next depends on today. Short
 * helpers add, change and read meetings through the requests, while notes are put straight into
 * the diary. The last two tests turn to the exported record: its whole form first, then how it
 * treats names in quotations.
 */
import { writeFileSync } from 'node:fs'
import { beforeEach, expect, test, vi } from 'vitest'
import type { DiaryEntry, SupervisionLink } from '../../../shared/records/diary'
import type {
  MeetingPatch,
  NewMeeting,
  SupervisionFile,
  SupervisionMeeting,
} from '../../../shared/records/supervision'
import { addInterview } from '../../../testing/addInterview'
import { makeDocument } from '../../../testing/makeTurn'
import { temporaryDataFolder } from '../../../testing/temporaryDataFolder'
import type { RequestContext } from '../../requests/handlers'
import { supervisionPath } from '../../store/analysisFolder'
import { listHistory, undo } from '../../store/history'
import { setTranscriptPseudonymised } from '../../store/interviews'
import { createProject } from '../../store/projects'
import { addPseudonym } from '../../store/pseudonyms'
import { type ChangingStudy, withoutUndo } from '../../store/writeRecords'
import { addDiaryEntry, listDiary } from './diary'
import { supervisionRecord } from './supervisionRecord'
import { supervisionRequests as requests } from './supervisionRequests'

temporaryDataFolder()

/**
 * An empty object will do: of the requests called here, none reads its context.
 */
const request = {} as RequestContext

let project: ChangingStudy
beforeEach(() => {
  // withoutUndo gives the id as a ChangingStudy, the type that writers such as writeSupervision
  // take, so notes can be added outside a change.
  project = withoutUndo(createProject({ title: 'Tides' }).id)
  // Date alone is faked, so the setImmediate that supervisionRecord awaits still runs. Months
  // count from 0, which makes this 10 March. At 23:30 local time the day in UTC can already be the
  // next one, so code that took today from UTC would fail here in western time zones.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2025, 2, 10, 23, 30) })
  // Vitest runs the returned function after each test.
  return () => vi.useRealTimers()
})

const add = (date: string, fields: Partial<NewMeeting> = {}) =>
  requests.add(request, project, { date, ...fields }) as SupervisionMeeting
const change = (meeting: SupervisionMeeting, patch: MeetingPatch) =>
  requests.update(request, project, meeting.id, patch) as SupervisionMeeting
const read = () => (requests.read(request, project) as SupervisionFile).meetings
/**
 * Fields come last and can replace the text or the link. An empty meeting_id marks a note that
 * still waits for a meeting.
 */
const note = (part: SupervisionLink['part'], fields: object = {}) =>
  addDiaryEntry(project, { text: part, supervision: { meeting_id: '', part }, ...fields })
const meetingsOfNotes = () => listDiary(project).map((entry) => entry.supervision?.meeting_id)
const labels = () => listHistory(project).entries.map(({ label }) => label)

/**
 * Today is 10 March. With 11 March planned, a new meeting on the 10th comes first and takes the
 * waiting note, while one on the 12th does not. 1 March has passed, so it takes nothing even when
 * no other meeting is planned.
 */
const plans: [rule: string, planned: string[], added: string, brought: boolean][] = [
  ['today’s meeting', ['2025-03-11'], '2025-03-10', true],
  ['the first meeting', [], '2025-03-12', true],
  ['no meeting after the next', ['2025-03-11'], '2025-03-12', false],
  ['no meeting of the past', [], '2025-03-01', false],
]
for (const [rule, planned, added, brought] of plans) {
  test(`what waits for a date is brought to ${rule}`, () => {
    for (const date of planned) add(date)
    note('bring')
    note('notes')
    const { id } = add(added)
    // The note of the part 'notes' keeps waiting in all four cases; what is to be brought is the
    // part that moves.
    expect(meetingsOfNotes()).toEqual([brought ? id : '', ''])
    // One undo removes the meeting and frees its note, as adding names both files in a single
    // change.
    undo(project)
    expect([meetingsOfNotes(), read().length]).toEqual([['', ''], planned.length])
  })
}

test('meetings stand by day and time, and take over the latest supervisor', () => {
  // The time is trimmed and the spaces within the name are reduced to one.
  add('2025-03-04', { time: ' 14:00 ', with: ' Dr  Roe ' })
  // Added second but earlier by day, so 'latest' below can be told apart from 'last added'. Its
  // name of 150 letters is cut to 120.
  add('2025-03-01', { with: 'x'.repeat(150) })
  // Given no supervisor, it takes 'Dr Roe' from 4 March and not the long name that was added just
  // before.
  add('2025-03-04')
  expect(read().map((meeting) => [meeting.date, meeting.time, meeting.with])).toEqual([
    ['2025-03-01', '', 'x'.repeat(120)],
    ['2025-03-04', '', 'Dr Roe'],
    ['2025-03-04', '14:00', 'Dr Roe'],
  ])
})

const noDay = 'Choose a day for the supervision.'
const noTime = 'Give the time as hours and minutes, such as 14:00.'
/**
 * 2025 has no 29 February, whereas the meeting these patches are tried on stands on that day in
 * 2024, a leap year. The request checks the calendar, which the pattern used for reading does not.
 */
const refusals: [patch: object, sentence: string][] = [
  [{ date: '2025-02-29' }, noDay],
  [{ date: null }, noDay],
  [{ time: '24:00' }, noTime],
  [{ time: '9:30' }, noTime],
  [{ discussed: 'all' }, 'What was talked through could not be saved.'],
]
for (const [patch, sentence] of refusals) {
  test(`a meeting with ${JSON.stringify(patch)} is refused`, () => {
    const meeting = add('2024-02-29')
    expect(() => change(meeting, patch)).toThrow(sentence)
    // A refused change leaves the stored meeting as it was.
    expect(read()).toEqual([meeting])
  })
}

test('ticks made in one go are one step to undo', () => {
  const meeting = add('2025-03-12', { with: 'Roe' })
  // The undefined supervisor counts as left out, so this is still a mere tick. Doubled entries are
  // stored once.
  change(meeting, { discussed: ['a', 'a'], with: undefined })
  // 19 seconds lie within the 20 that join ticks, so the next one adds no step of its own.
  vi.advanceTimersByTime(19_000)
  expect(change(meeting, { discussed: ['a', 'b', 'a'] })).toMatchObject({
    discussed: ['a', 'b'],
    with: 'Roe',
  })
  // A second field makes it a full change with its own label, although the ticks change too.
  change(meeting, { discussed: [], with: 'Poe' })
  // Newest first: four requests have left three steps.
  expect(labels()).toEqual(['Change a supervision', 'Tick what you brought', 'Set a supervision'])
  expect(() => change({ ...meeting, id: 'gone' }, {})).toThrow(
    'That supervision is no longer in this study.',
  )
})

test('agreed lines are written, ticked and taken away', () => {
  const { id } = add('2025-03-12')
  const agree = (text: unknown) => requests.agree(request, project, id, text as string)
  expect(() => agree(' ')).toThrow('Write what was agreed first.')
  const { agreed } = agree(' Read\non ') as SupervisionMeeting
  const line = agreed[0]?.id ?? ''
  // Any truthy value ticks the line: 1 is stored as true.
  expect(requests.tick(request, project, id, line, 1)).toMatchObject({
    agreed: [{ text: 'Read on', done: true }],
  })
  expect(() => requests.tick(request, project, id, 'gone', true)).toThrow(
    'That agreed line is no longer there.',
  )
  // Taking away an unknown line passes quietly, whereas ticking one is an error.
  requests.unagree(request, project, id, 'gone')
  expect(requests.unagree(request, project, id, line)).toMatchObject({ agreed: [] })
})

test('notes are placed with a meeting, and wait again once it is removed', () => {
  const meeting = add('2025-03-12')
  const { id } = addDiaryEntry(project, { text: 'Hm.', tags: ['sea'] })
  const place = (link: object) =>
    requests.place(request, project, id, link as SupervisionLink) as DiaryEntry
  expect(() => place({ meeting_id: 'gone', part: 'notes' })).toThrow('no longer in this study')
  expect(() => place({ part: 'lost' })).toThrow('Choose what the note is')
  // The tag is added behind those the note already had.
  expect(place({ meeting_id: meeting.id, part: 'notes' }).tags).toEqual(['sea', 'supervision'])
  requests.remove(request, project, meeting.id)
  // The note outlives its meeting and keeps its part; the link alone is emptied.
  expect(listDiary(project)).toMatchObject([{ supervision: { meeting_id: '', part: 'notes' } }])
  expect([read(), labels()[0]]).toEqual([[], 'Remove a supervision'])
  undo(project)
  // The link returns with the same meeting id, so the two fit together again.
  expect(meetingsOfNotes()).toEqual([meeting.id])
})

test('notes are called after the day to which their meeting is moved, unless they have a title of their own', () => {
  const meeting = add('2025-03-11')
  const supervision = { meeting_id: meeting.id, part: 'notes' }
  const titles = () => listDiary(project).map(({ title }) => title)
  // The first title has the form given by the application for 11 March and follows the move; 'Tea'
  // was chosen by hand and stays.
  for (const title of ['Notes from Tuesday 11 March', 'Tea']) note('notes', { title, supervision })
  change(meeting, { date: '2025-03-13' })
  expect(titles()).toEqual(['Notes from Thursday 13 March', 'Tea'])
  undo(project)
  expect(titles()).toEqual(['Notes from Tuesday 11 March', 'Tea'])
})

test('what was agreed at a meeting outlives it as a note, until the removal is undone', () => {
  const { id } = add('2025-03-04')
  for (const line of ['Rest', 'Write']) requests.agree(request, project, id, line)
  // One line is ticked and one is not, so that both marks appear in the note left behind.
  requests.tick(request, project, id, read()[0]?.agreed[0]?.id ?? '', true)
  requests.remove(request, project, id)
  expect(listDiary(project)).toMatchObject([
    {
      title: 'Agreed on Tuesday 4 March 2025',
      text: '✓ Rest\n– Write',
      supervision: { meeting_id: '', part: 'notes' },
    },
  ])
  undo(project)
  // Undoing takes the note away again as well as bringing back the meeting with its two lines;
  // otherwise they would stand twice.
  expect([listDiary(project), read()[0]?.agreed.length]).toEqual([[], 2])
})

test('meetings without a real form are passed over, and a damaged file is kept', () => {
  const { id } = add('2025-03-12')
  // The first has no day in figures and the last is no record, so both go. 30 February has the
  // right shape and stays, but loses its agreed line, which has neither id nor text.
  const meetings = [{ id: 'words', date: 'in March' }, { id, date: '2025-02-30', agreed: [{}] }, 1]
  writeFileSync(supervisionPath(project), JSON.stringify({ meetings }))
  expect(read()).toMatchObject([{ id, date: '2025-02-30', with: '', agreed: [] }])
  // Broken JSON makes reading throw. Were it taken for an empty list, the next write would replace
  // the file.
  writeFileSync(supervisionPath(project), '{')
  expect(read).toThrow('Could not read')
})

test('the record tells of every meeting in words, with pseudonyms when asked', async () => {
  addInterview(project, 'Ann', { ...makeDocument(), participant_pseudonym: 'P1' })
  const first = add('2025-03-04', { time: '14:00', with: 'Roe' })
  // The empty name is given on purpose: left out, 'Roe' would be taken over and the second section
  // would have a meta line.
  add('2025-03-12', { with: '' })
  const supervision: SupervisionLink = { meeting_id: first.id, part: 'notes' }
  const text = '“Low.” (line 3, 00:12)\n\nWhy low?'
  addDiaryEntry(project, { text, transcript_id: 'Ann', supervision })
  // One note has text and the other a title alone; both must appear as commentary.
  for (const note of [{ text: 'Read more.' }, { title: 'Consent?' }]) {
    addDiaryEntry(project, { ...note, supervision: { ...supervision, part: 'bring' } })
  }
  // A given title without text leaves no trace in the expected record below.
  addDiaryEntry(project, { title: 'Reflecting on Ann', supervision })
  for (const line of ['Rest', 'Write']) requests.agree(request, project, first.id, line)
  requests.tick(request, project, first.id, read()[0]?.agreed[0]?.id ?? '', true)
  const record = await supervisionRecord(project, null)
  expect(record).toEqual({
    count: 2,
    details: [
      ['Dates', 'Tuesday 4 March 2025 to Wednesday 12 March 2025'],
      ['With', 'Roe'],
    ],
    payload: {
      title: 'Supervision record',
      sections: [
        {
          heading: 'Tuesday 4 March 2025',
          meta: 'With Roe · 2pm',
          themes: [
            {
              name: 'To bring',
              evidence: [{ commentary: 'Read more.' }, { commentary: 'Consent?' }],
            },
            {
              name: 'Notes',
              evidence: [
                {
                  quote: 'Low.',
                  participant: 'P1',
                  transcript: 'Ann',
                  line: 3,
                  timestamp: '00:12',
                  commentary: 'Why low?',
                },
              ],
            },
            { name: 'Agreed', evidence: [{ commentary: '✓ Rest\n– Write' }] },
          ],
        },
        { heading: 'Wednesday 12 March 2025', themes: [] },
      ],
    },
  })
  // Asking for pseudonyms in a study that lists none is refused, and no record with real names
  // comes back.
  await expect(supervisionRecord(project, { anonymised: true })).rejects.toThrow(
    'No names to replace yet.',
  )
})

test('a passage that was chosen or cut within a name tells nothing of it', async () => {
  // The break before the name shows that quotations are matched on one line.
  const turns = [{ text: 'I told\nRuth May everything.' }, { text: 'And what did Ruth May say?' }]
  addInterview(project, 'Ann', makeDocument(...turns))
  addPseudonym(project, { real_value: 'Ruth May', pseudonym: 'Zoe' })
  setTranscriptPseudonymised('Ann', true)
  const supervision: SupervisionLink = { meeting_id: add('2025-03-04').id, part: 'notes' }
  // Stored quotation on the left, expected one on the right. The first three lie within one turn
  // and cut the name or a word in two. 'Not there' is in no turn, and the last two run across both
  // turns, so these three take the path through lostWords.
  const quotes = {
    'I told Ruth': 'I told Zoe',
    'I told Ruth M…': 'I told Zoe…',
    'Ruth May ever': 'Zoe ever',
    'Not there': 'Not there',
    'May everything. 2 Ann And what did Ruth': '… everything. 2 Ann And what did…',
    'told Ruth May everything. 2 Ann And what…': 'told Zoe everything. 2 Ann And what…',
  }
  for (const quote of Object.keys(quotes)) {
    addDiaryEntry(project, { text: `“${quote}”\n\nWhy?`, transcript_id: 'Ann', supervision })
  }
  const { payload } = await supervisionRecord(project, { anonymised: true })
  const [notes] = payload.sections[0]?.themes ?? []
  // Keys keep the order in which they were written, so rows and expected values can be compared by
  // position.
  expect(notes?.evidence.map(({ quote }) => quote)).toEqual(Object.values(quotes))
})
