/*
 * Checks how a draft becomes a new entry, which fields an edit sends, and how an edit that was put
 * away is carried over to a newer stored entry. The first two are tables of cases, each row giving
 * the rule that names its test. The edits share `origin` and the same note filed under
 * supervision, so that each row shows only what differs.
 */
import { expect, test } from 'vitest'
import type { DiaryPatch } from '../../../shared/records/diary'
import {
  asReflection,
  type DiaryDraft,
  emptyDraft,
  entryChanges,
  forSupervision,
  newEntry,
  resume,
  withPrompt,
  withTypedTags,
} from './diaryDraft'

const next = { meeting_id: 'next', part: 'bring' } as const
const waiting = { meeting_id: '', part: 'bring' } as const

/**
 * The long name has 77 letters, one over the limit of 76, and is cut to 73 with an ellipsis. The
 * fourth draft has a meeting but no supervision tag, and the tag decides.
 */
const saved: [rule: string, draft: Partial<DiaryDraft>, entry: object][] = [
  ['has the title it was given', { title: ' Tide ', text: 'Low.' }, { title: 'Tide' }],
  ['is named after its first line', { text: '\n Low. \nHigh.' }, { title: 'Low.' }],
  ['has a short name', { text: 'a'.repeat(77) }, { title: `${'a'.repeat(73)}…` }],
  ['has no place under supervision', { text: 'Low.', supervision: next }, { text: 'Low.' }],
  ['waits for a supervision', { tags: ['supervision'] }, { supervision: waiting }],
]
for (const [rule, draft, entry] of saved) {
  test(`a new entry ${rule}`, () => {
    const written = newEntry({ ...emptyDraft, ...draft })
    expect(written).toMatchObject(entry)
    // `toMatchObject` lets extra fields pass, so a `supervision` that should be absent has to be
    // checked for by itself.
    expect('supervision' in written).toBe('supervision' in entry)
  })
}

const origin = { ...emptyDraft, title: 'Tide', text: 'Low.', tags: ['studio-notes', 'sea'] }
const filed = forSupervision(origin, next)

/**
 * The slip sends nothing because `asReflection` removes only the tag: the meeting is still in the
 * draft, and `forSupervision` prefers it to `waiting`.
 */
const edits: [rule: string, origin: DiaryDraft, draft: DiaryDraft, sent: DiaryPatch][] = [
  ['sends what was changed alone', filed, { ...filed, text: 'High.' }, { text: 'High.' }],
  ['keeps the title when none is left', origin, { ...origin, title: ' ' }, {}],
  [
    'takes a note out of supervision',
    filed,
    asReflection(filed),
    { tags: origin.tags, supervision: null },
  ],
  ['takes back a slip of the hand', filed, forSupervision(asReflection(filed), waiting), {}],
  [
    'leaves alone the tags nobody sees',
    origin,
    withTypedTags(origin, 'sea, ebb,, ebb '),
    { tags: ['studio-notes', 'sea', 'ebb'] },
  ],
]
for (const [rule, before, draft, sent] of edits) {
  test(`an edit ${rule}`, () => {
    expect(entryChanges({ origin: before, draft })).toEqual(sent)
  })
}

test('an edit that was put away goes on from where the note is filed by now', () => {
  // The draft swapped 'sea' for 'ebb' while the stored note gained 'supervision'. Both changes
  // survive, and 'sea' stays removed although the stored note still has it.
  const draft = withTypedTags({ ...origin, text: 'High.' }, 'ebb')
  const edit = resume({ draft, origin }, filed)
  expect(edit.draft).toEqual({
    ...filed,
    text: 'High.',
    tags: ['studio-notes', 'supervision', 'ebb'],
  })
  expect(entryChanges(edit)).not.toHaveProperty('supervision')
})

test('a prompt is a paragraph of its own', () => {
  const first = withPrompt(emptyDraft, 'Why?')
  expect([first.text, withPrompt(first, 'How?').text]).toEqual(['Why?\n\n', 'Why?\n\nHow?\n\n'])
})
