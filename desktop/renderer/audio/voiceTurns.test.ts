import { expect, test } from 'vitest'
import { makeDocument } from '../../testing/makeTurn'
import { holderAt, turnsOf, type Voice, voiceAt, voiceRoles } from './voiceTurns'

const askersOf = (lines: [speaker: string, text: string][], askers: string[] = []) => {
  const { segments } = makeDocument(...lines.map(([speaker, text]) => ({ speaker, text })))
  const roles = voiceRoles(segments, askers)
  return [...roles.keys()].filter((label) => roles.get(label) === 'interviewer')
}

const cases: [rule: string, lines: [string, string][], askers: string[], interviewers: string[]][] =
  [
    [
      'of two unknown voices the one with fewer words asks',
      [
        ['A', 'Why was that?'],
        ['B', 'Because of the long road home.'],
      ],
      [],
      ['A'],
    ],
    [
      'with equal words it is the first',
      [
        ['A', 'One two'],
        ['B', 'three  four'],
      ],
      [],
      ['A'],
    ],
    [
      'a turn without a known voice is no third one',
      [
        ['SPEAKER_00', 'Why was that?'],
        ['Needs review', 'Mm-hm.'],
        ['SPEAKER_01', 'Because of the long road home.'],
      ],
      [],
      ['SPEAKER_00'],
    ],
    [
      'a usual label is enough',
      [
        ['INT:', 'A long question about home'],
        ['B', 'No.'],
      ],
      [],
      ['INT:'],
    ],
    [
      'so is a part of the name',
      [
        ['Sam', 'A long question'],
        ['B', 'No.'],
      ],
      ['', 'Sam J. Lee'],
      ['Sam'],
    ],
    [
      'one letter of a name is not',
      [
        ['J', 'I did.'],
        ['A', 'No.'],
        ['B', 'Oh.'],
      ],
      ['Sam J Lee'],
      [],
    ],
    [
      'of three unknown voices nobody asks',
      [
        ['A', 'Why?'],
        ['B', 'I did.'],
        ['C', 'No.'],
      ],
      [],
      [],
    ],
  ]
for (const [rule, lines, askers, interviewers] of cases) {
  test(rule, () => expect(askersOf(lines, askers)).toEqual(interviewers))
}

const roles = new Map<string, Voice>([['I', 'interviewer']])
const runs = (...turns: [start: number, end: number, speaker: string][]) =>
  turnsOf(
    makeDocument(...turns.map(([start, end, speaker]) => ({ start, end, speaker }))).segments,
    roles,
  )

test('one voice goes on over a breath, not over a pause', () => {
  expect(runs([5, 6, 'A'], [0, 4, 'A'], [4.3, 4.6, ' A'], [7, 7, 'I'])).toEqual([
    { start: 0, end: 4.6, voice: 'participant' },
    { start: 5, end: 6, voice: 'participant' },
  ])
})

test('a word thrown in is heard, and leaves the floor to whoever has it', () => {
  const turns = runs([0, 30, 'A'], [10, 10.6, 'I'], [31, 40, 'I'])
  expect([10.3, 20, 30.5, 35, 41].map((time) => voiceAt(turns, time))).toEqual([
    'interviewer',
    'participant',
    undefined,
    'interviewer',
    undefined,
  ])
  expect([-1, 10.3, 31.1, 31.2].map((time) => holderAt(turns, time))).toEqual([
    'participant',
    'participant',
    'participant',
    'interviewer',
  ])
})
