/*
 * Checks which speaker labels `voiceRoles` takes for interviewers. The lines are real text that
 * goes through `spokenWords` first, so their length matters wherever two voices are told apart by
 * how much they say.
 */
import { expect, test } from 'vitest'
import { makeDocument } from '../../testing/makeTurn'
import { spokenWords } from './spokenWords'
import { voiceRoles } from './voiceRoles'

/**
 * Gives the labels with the role of interviewer, in the order in which they first speak; an empty
 * list means that nobody was found to ask.
 */
const askersOf = (lines: [speaker: string, text: string][], askers: string[] = []) => {
  const { segments } = makeDocument(...lines.map(([speaker, text]) => ({ speaker, text })))
  const roles = voiceRoles(spokenWords(segments), askers)
  return [...roles.keys()].filter((label) => roles.get(label) === 'interviewer')
}

/**
 * Rows that test a label or a name give the asker more words than the other voice, so that the
 * word count alone would choose the wrong one. “J” needs two others beside it: with only one, the
 * rule for two voices would name an asker anyway.
 */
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
      'whoever talks with “Participant” asks, however long',
      [
        ['Sam', 'A long question about home'],
        ['Participant', 'No.'],
      ],
      [],
      ['Sam'],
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
