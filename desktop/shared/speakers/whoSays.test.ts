/*
 * Checks what a speaker is called where people are listed, always in “Interview 02”.
 */
import { expect, test } from 'vitest'
import { whoSays } from './whoSays'

/**
 * “SPEAKER_01” reads as “Speaker 2” because the labels count from 0; an empty label takes the
 * participant's name if there is one.
 */
const cases: [speaker: string, participant: string, who: string][] = [
  [' Ruth ', 'Tom', 'Ruth'],
  ['Interviewer', 'Tom', 'Interviewer'],
  ['', 'Tom', 'Tom'],
  ['the participant', 'Tom', 'Tom'],
  ['Participant', '', 'Interview 02, Participant'],
  ['', '', 'Interview 02'],
  ['SPEAKER_01', 'Tom', 'Interview 02, Speaker 2'],
  ['Needs review', 'Tom', 'Interview 02, Needs review'],
]
test.each(cases)('“%s” in an interview with “%s” is %s', (speaker, participant, who) =>
  expect(whoSays({ speaker }, { participant, title: 'Interview 02' })).toBe(who),
)
