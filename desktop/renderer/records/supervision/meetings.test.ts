/*
 * Checks the rules for supervision meetings and the words used for them. A fixed today is passed
 * in, so no result depends on the clock. Tables of cases drive the tests of day names and of the
 * next date; the others build a few meetings and entries by hand and compare what comes out.
 */
import { expect, test } from 'vitest'
import type { DiaryEntry } from '../../../shared/records/diary'
import type { AgreedLine, SupervisionMeeting } from '../../../shared/records/supervision'
import { choicesFor } from './choicesFor'
import { carried, notesFor, startingLink, suggestNext, undated } from './meetings'
import { dayName, dayPlain, dayShort, gapWords, nearWords, toBringText } from './meetingWords'

const TODAY = '2025-03-04'

/**
 * The date serves as the id and the time of creation too, so two meetings on one day are told
 * apart only if `fields` overrides these.
 */
const meeting = (date: string, fields: Partial<SupervisionMeeting> = {}): SupervisionMeeting => ({
  id: date,
  date,
  time: '',
  with: '',
  discussed: [],
  agreed: [],
  created_at: date,
  updated_at: date,
  ...fields,
})
const agreed = (text: string, done = false): AgreedLine => ({
  id: text,
  text,
  done,
  created_at: '',
})
/**
 * Creation takes the id as well, so the ids '0' to '3' are also the order from oldest to newest.
 */
const entry = (id: string, fields: Partial<DiaryEntry> = {}): DiaryEntry => ({
  id,
  title: id,
  text: id,
  tags: [],
  transcript_id: '',
  links: [],
  created_at: id,
  updated_at: '',
  ...fields,
})

/**
 * The year appears in the first two forms alone, and just when it differs from today's. 30
 * February is no real day and comes back unchanged in all three forms, with nothing said about its
 * nearness.
 */
const days: [day: string, name: string, short: string, plain: string, near: string][] = [
  ['2025-03-04', 'Tuesday 4 March', 'Tue 4 Mar', '4 March', 'today'],
  ['2025-03-05', 'Wednesday 5 March', 'Wed 5 Mar', '5 March', 'tomorrow'],
  ['2025-03-03', 'Monday 3 March', 'Mon 3 Mar', '3 March', ''],
  ['2026-01-01', 'Thursday 1 January 2026', 'Thu 1 Jan 2026', '1 January', ''],
  ['2025-02-30', '2025-02-30', '2025-02-30', '2025-02-30', ''],
  ['', '', '', '', ''],
]
for (const [day, ...words] of days) {
  test(`the day “${day}” in words`, () => {
    const said = [dayName(day, TODAY), dayShort(day, TODAY), dayPlain(day), nearWords(day, TODAY)]
    expect(said).toEqual(words)
  })
}

test('whole weeks have names, other gaps are counted', () => {
  // 28 days make index 3, the last name in the list. 35 days make index 4, past its end, and 10
  // days make a fraction, so both fall back to the number of days.
  expect([7, 28, 35, 10].map(gapWords)).toEqual([
    'a week on',
    'four weeks on',
    '35 days on',
    '10 days on',
  ])
})

/**
 * Two meetings on one day have a gap of 0, which is dropped, so the usual 14 applies: 17 February
 * is 15 days ago, which takes two gaps and leads to 17 March. Of four gaps the lower middle one
 * counts. In the last case that is 14, and 30 days take three of them: 42 days after 2 February is
 * 16 March.
 */
const rhythms: [rule: string, days: string[], offer: ReturnType<typeof suggestNext>][] = [
  ['nothing before the first', [], undefined],
  ['nothing while one is today', ['2025-02-04', TODAY], undefined],
  ['a fortnight after the only one, today included', ['2025-02-18'], { date: TODAY, gap: 14 }],
  ['the same for two on one day', ['2025-02-17', '2025-02-17'], { date: '2025-03-17', gap: 14 }],
  [
    'the middle of the last four gaps, as often as it takes',
    // Gaps of 7, 7, 28, 14 and 21 days; the last meeting is 30 days ago.
    ['2024-11-19', '2024-11-26', '2024-12-03', '2024-12-31', '2025-01-14', '2025-02-02'],
    { date: '2025-03-16', gap: 14 },
  ],
]
for (const [rule, dates, offer] of rhythms) {
  test(`the next date offered: ${rule}`, () => {
    expect(
      suggestNext(
        dates.map((date) => meeting(date)),
        TODAY,
      ),
    ).toEqual(offer)
  })
}

test('what was agreed comes forward from every earlier meeting until it is done', () => {
  const first = meeting('2025-02-01', { agreed: [agreed('Read Ada'), agreed('Ring', true)] })
  const second = meeting('2025-03-04', { agreed: [agreed('Write')] })
  // Shares its day with `second`, so the time of creation decides which came before. Its own copy
  // of 'Write' isn't carried to itself; the one expected is from `second`.
  const third = { ...second, id: 'later', created_at: '2025-03-05' }
  const lines = (next: SupervisionMeeting) =>
    carried([first, second, third], next).map(({ line }) => line.text)
  expect([first, second, third].map(lines)).toEqual([[], ['Read Ada'], ['Read Ada', 'Write']])
})

test('notes belong to their meeting, or wait for a date', () => {
  // The entries stand out of order so that the sorting shows. '1' has no link and waits because of
  // its tag; '0' has the tag too, but its link to a meeting wins.
  const entries = [
    entry('3', { supervision: { meeting_id: '', part: 'notes' } }),
    entry('2', { supervision: { meeting_id: TODAY, part: 'bring' } }),
    entry('1', { tags: ['supervision'] }),
    entry('0', { supervision: { meeting_id: TODAY, part: 'bring' }, tags: ['supervision'] }),
  ]
  expect(notesFor(entries, TODAY, 'bring').map(({ id }) => id)).toEqual(['0', '2'])
  expect(undated(entries).map(({ id }) => id)).toEqual(['1', '3'])
})

test('a meeting as text has one line for each thing to bring', () => {
  const next = meeting(TODAY, { with: 'Ada', time: '14:30' })
  // The double space here and the line break in the first entry both have to come out as a single
  // space.
  const before = meeting('2025-02-01', { agreed: [agreed('Read  Ada')] })
  // The second entry has no text, so its title is what gets listed.
  const entries = [entry('She\nwaits'), entry('Consent?', { text: '' })]
  expect(toBringText(next, entries, carried([before, next], next), TODAY)).toBe(
    'Supervision on Tuesday 4 March (with Ada · 2.30pm)\n\nFrom last time\n- Read Ada\n\nTo bring\n- She waits\n- Consent?',
  )
  expect(toBringText(meeting(TODAY), [], [], TODAY)).toBe(
    'Supervision on Tuesday 4 March\n\nTo bring\n- Nothing yet',
  )
})

test('a note can go to the next four meetings, the last one, or wait', () => {
  const choices = (...dates: string[]) =>
    choicesFor(
      dates.map((date) => meeting(date)),
      TODAY,
    ).map(({ label, hint }) => `${label}: ${hint}`)
  const always = ['No date yet: Waits until you set one', 'Another date…: Set a supervision for it']
  expect(choices()).toEqual(always)
  // Today's meeting is offered twice, to bring and for notes. Of the two past ones just the later
  // is offered, so 7 January is missing.
  expect(choices('2025-01-07', '2025-02-04', TODAY, '2025-03-05')).toEqual([
    'Tuesday 4 March (today): Next · to bring',
    'Tuesday 4 March (today): Today · notes from it',
    'Wednesday 5 March (tomorrow): To bring',
    'Tuesday 4 February: Last · notes from it',
    ...always,
  ])
  // None of the six is today or past, so the four that are kept give one choice each.
  const six = ['06', '07', '08', '09', '10', '11'].map((day) => `2025-03-${day}`)
  expect(choices(...six)).toHaveLength(4 + always.length)
  // A meeting today still counts as ahead, so a new note starts there and not at the past one.
  expect(startingLink([meeting('2025-01-07'), meeting(TODAY)], TODAY).meeting_id).toBe(TODAY)
})
