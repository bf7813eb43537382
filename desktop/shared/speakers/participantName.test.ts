/*
 * Checks how a participant's name is found, from one title or one set of speaker labels up to the
 * order in which `participantNameOf` asks its sources. Both tables give one test a row, and an
 * empty string means nobody.
 */
import { expect, test } from 'vitest'
import {
  nameInTitle,
  nameInTranscript,
  participantNameOf,
  participantSpeaker,
} from './participantName'

/**
 * Only what stands before the first “ | ” is judged, so “ | Anna” leaves an empty word, which has
 * no capital to begin with.
 */
const titles: [title: string | null, name: string][] = [
  ['Maria Lopez | pilot', 'Maria Lopez'],
  ['Anna Bell | second visit | 2', 'Anna Bell'],
  ['Ana van Dijk', 'Ana van Dijk'],
  ['de la Cruz', 'de la Cruz'],
  ['Élodie', 'Élodie'],
  ['Łucja О’Нил', 'Łucja О’Нил'],
  ['Interview 03', ''],
  ['Maria’s interview', ''],
  ['maria', ''],
  ['Speaker 1', ''],
  ['Anna and Tom Smith', ''],
  ['Anna (notes)', ''],
  ['Focus Group', ''],
  [`Anna ${'B'.repeat(36)}`, ''],
  [' | Anna', ''],
  [null, ''],
]
for (const [title, name] of titles) {
  test(`${title} names ${name || 'nobody'}`, () => expect(nameInTitle(title)).toBe(name))
}

/**
 * Labels are trimmed but keep their case when doubles are dropped: “Maria” and “Maria ” are one
 * speaker, “Maria” and “maria” are two. “Anna” goes as a part of “Dr Anna Bell”.
 */
const speakers: [rule: string, labels: string[], researcher: string, found: string][] = [
  [
    'leaves out who asks and who is unnamed',
    ['Interviewer', 'Anna', 'Maria', 'SPEAKER_01', 'Maria '],
    'Dr Anna Bell',
    'Maria',
  ],
  ['takes a turn without a known voice for nobody', ['SPEAKER_00', 'Needs review'], '', ''],
  ['does not choose between two', ['Maria', 'maria'], '', ''],
  ['takes nobody who talks with “Participant” for them', ['Sam', 'Participant'], '', ''],
  ['knows a participant by now by name', ['Interviewer', 'Maria', 'Participant'], '', 'Maria'],
  ['finds nobody beside the researcher', ['J Smith', 'smith'], 'J Smith', ''],
  ['keeps a speaker who only shares a letter with the researcher', ['J'], 'J Smith', 'J'],
]
for (const [rule, labels, researcher, found] of speakers) {
  test(rule, () => {
    const turns = labels.map((speaker) => ({ speaker }))
    expect(participantSpeaker(turns, researcher)).toBe(found)
  })
}

test('a document is asked for its pseudonym before its speakers', () => {
  // The cast lets a segment with nothing but a speaker stand for a whole one; no other field is
  // read here.
  const segments = [{ speaker: 'Maria' }] as never
  expect(nameInTranscript({ participant_pseudonym: 'Ruth', segments }, '')).toBe('Ruth')
  expect(nameInTranscript({ participant_pseudonym: 'Participant', segments }, '')).toBe('Maria')
})

test('a participant is known by the extracts, else the transcript, else the title', () => {
  const interviews = [{ id: 'one', title: 'Tom' }]
  const annotations = ['Participant', ' Ruth ', 'Ada'].map((participant_pseudonym) => ({
    transcript_id: 'one',
    participant_pseudonym,
  }))
  expect(participantNameOf('one', interviews, annotations, 'Maria')).toBe('Ruth')
  expect(participantNameOf('one', interviews, [], ' Maria ')).toBe('Maria')
  expect(participantNameOf('one', interviews, [], 'Speaker 2')).toBe('Tom')
  expect(participantNameOf('other', interviews, annotations)).toBe('')
})
