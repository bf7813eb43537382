import { expect, test } from 'vitest'
import { makeDocument } from '../../testing/makeTurn'
import { namedPeople } from './namedPeople'

const LIST = [
  { real_value: 'Ruth', pseudonym: 'Olga' },
  { real_value: 'Ana', pseudonym: 'Mia' },
  { real_value: 'Rosalind', pseudonym: 'Ana’s mother' },
]
const ASKERS = ['Helen Marsh']

/** Who stands beside what was said, as an export would show them; in capitals, whose name is told. */
const cases: [rule: string, speakers: string[], participant: string, shown: string[]][] = [
  ['names each speaker once', ['Ruth', 'Thomas', ' Ruth'], '', ['Olga', 'THOMAS']],
  ['names the participant whom no turn has', ['Interviewer'], 'Tom', ['TOM']],
  ['sees the half of a name that is on no list', ['Ana Petrov'], '', ['MIA PETROV']],
  ['knows who goes by a pseudonym already', ['Olga', 'olga'], 'Ruth', ['Olga', 'Olga', 'olga']],
  [
    'knows who goes by a description',
    ['Ana’s mother', 'Rosalind'],
    '',
    ['Mia’s mother', 'Mia’s mother'],
  ],
  ['leaves out whoever asks', ['INT:', 'helen marsh', 'Tom'], '', ['TOM']],
  ['takes nobody for the interviewer by half a name', ['Helen'], '', ['HELEN']],
  ['keeps a participant called Q', ['Q', 'I'], 'Q', ['Q']],
  [
    'leaves out what names nobody',
    ['Speaker 1', 'SPEAKER_02', 'Needs review', 'Participant B', 'Interviewee 12', 'P3', ''],
    'Participant',
    [],
  ],
]
for (const [rule, speakers, participant_pseudonym, shown] of cases) {
  test(rule, () => {
    const turns = speakers.map((speaker) => ({ speaker }))
    const document = { ...makeDocument(...turns), participant_pseudonym }
    const people = namedPeople(document, LIST, ASKERS)
    expect(people.map(({ becomes, stays }) => (stays ? becomes.toUpperCase() : becomes))).toEqual(
      shown,
    )
  })
}

test('shows the interviewer too whose pseudonym is no longer on the list', () => {
  const turn = { speaker: 'Helen Marsh', anonymised_speaker: 'Sue' }
  const people = namedPeople(makeDocument(turn), LIST, ASKERS)
  expect(people).toMatchObject([{ name: 'Helen Marsh', stays: true }])
})

test('knows a participant’s pseudonym from the interview when no list has it', () => {
  const turn = { speaker: 'Alma', anonymised_speaker: 'Marion' }
  const people = namedPeople({ ...makeDocument(turn), participant_pseudonym: 'Marion' }, LIST, [])
  expect(people).toMatchObject([
    { name: 'Marion', stays: false },
    { name: 'Alma', stays: true },
  ])
})
