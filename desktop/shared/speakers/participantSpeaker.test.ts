/*
 * Gives `participantSpeaker` voices with their word counts and the names of possible askers, and
 * expects one name or an empty string. The roles come from the real `voiceRoles`, so a row can
 * fail through either of the two.
 */
import { expect, test } from 'vitest'
import { participantSpeaker } from './participantSpeaker'

type Said = [speaker: string, words: number]

/**
 * The counts decide in two places. Of two voices without a known asker, the one with fewer words
 * becomes the interviewer: Helen with 100 asks, which leaves only “Speaker 2”. A name must then
 * outweigh all unnamed voices together: Ruth's 300 is more than 100 or 250, but not their sum of
 * 350.
 */
const cases: [rule: string, voices: Said[], askers: string[], found: string][] = [
  [
    'a name beside whoever asks',
    [
      ['Interviewer', 900],
      ['Maria', 100],
    ],
    [],
    'Maria',
  ],
  [
    'of two names, the one that says more',
    [
      ['Helen', 100],
      ['Tom', 900],
    ],
    [],
    'Tom',
  ],
  [
    'any name of the researcher is known',
    [
      ['Helen', 900],
      ['Tom', 100],
    ],
    ['A', 'Helen Gray'],
    'Tom',
  ],
  [
    'nobody while only the interviewer is named',
    [
      ['Helen', 100],
      ['Speaker 2', 900],
    ],
    [],
    '',
  ],
  [
    'whoever says more than a voice without a name',
    [
      ['Speaker 1', 100],
      ['Tom', 900],
    ],
    [],
    'Tom',
  ],
  [
    'one of two participants only while she says more',
    [
      ['Interviewer', 100],
      ['Ruth', 400],
      ['Speaker 3', 500],
    ],
    [],
    '',
  ],
  [
    'nobody who says less than all without a name',
    [
      ['Speaker 1', 100],
      ['Ruth', 300],
      ['Speaker 3', 250],
    ],
    [],
    '',
  ],
  [
    'not one of two named participants',
    [
      ['Interviewer', 1],
      ['Ruth', 400],
      ['Tom', 90],
    ],
    [],
    '',
  ],
  [
    'not whoever talks with “Participant”',
    [
      ['Sam', 900],
      ['Participant', 100],
    ],
    [],
    '',
  ],
  [
    'somebody who speaks alone',
    [
      ['Ben', 900],
      ['Needs review', 10],
    ],
    [],
    'Ben',
  ],
  [
    'nobody without names',
    [
      ['Speaker 1', 900],
      ['Speaker 2', 10],
    ],
    [],
    '',
  ],
]
test.each(cases)('an interview is that of %s', (_rule, voices, askers, found) => {
  const spoken = voices.map(([speaker, words]) => ({ speaker, words }))
  expect(participantSpeaker(spoken, askers)).toBe(found)
})
