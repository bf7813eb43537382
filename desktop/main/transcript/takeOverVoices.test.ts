import { expect, test } from 'vitest'
import type { Annotation } from '../../shared/coding/annotations'
import { makeAnnotation } from '../../testing/makeAnnotation'
import { makeDocument } from '../../testing/makeTurn'
import { keepGivenNames } from './keepGivenNames'
import { type HeardTurn, takeOverVoices } from './takeOverVoices'

/** Voices by the second at which they begin; the turn as a whole is nobody's. */
const heardIn = (...voices: [start: number, speaker: string][]): HeardTurn => ({
  speaker: voices.length > 1 ? 'Needs review' : (voices[0]?.[1] ?? ''),
  voices: voices.map(([start, speaker]) => ({ id: `from-${start}`, start, speaker })),
})

/** Heard as "When was that? In March. I see.", one word a second. */
const words = ['When', 'was', 'that?', 'In', 'March.', 'I', 'see.'].map((text, start) => ({
  ...{ id: text, text, start },
  end: start + 0.9,
}))
const VOICES = heardIn([0, 'Speaker 1'], [3, 'Speaker 2'], [5, 'Speaker 1'])

test('speakers go to their turns, and their pseudonyms are out of date', () => {
  const interview = makeDocument({ speaker: 'SPEAKER_00', anonymised_speaker: 'A' }, {})
  const heard = new Map([['turn-1', heardIn([0, 'Speaker 2'])]])
  expect(takeOverVoices(interview, heard).segments).toMatchObject([
    { speaker: 'Speaker 2', anonymised_speaker: '' },
    { speaker: 'Participant' },
  ])
})

const turns: [rule: string, text: string, parts: string[]][] = [
  [
    'is split where the voice changes',
    'When was that? In March. I see.',
    ['Speaker 1: When was that?', 'Speaker 2: In March.', 'Speaker 1: I see.'],
  ],
  [
    'is split between the same words once it is corrected',
    'But when was that? – In early May. I see.',
    ['Speaker 1: But when was that? –', 'Speaker 2: In early May.', 'Speaker 1: I see.'],
  ],
  ['gives no turn to somebody whose words are gone', 'In March.', ['Speaker 2: In March.']],
]
for (const [rule, text, parts] of turns) {
  test(`a turn of several voices ${rule}`, () => {
    const interview = makeDocument({ text, words, end: 7, memo: 'M' })
    const { segments } = takeOverVoices(interview, new Map([['turn-1', VOICES]]))
    expect(segments.map(({ speaker, text }) => `${speaker}: ${text}`)).toEqual(parts)
    expect(segments.map(({ memo }) => memo)).toEqual(['M', ...parts.slice(1).map(() => '')])
    expect(segments.flatMap((turn) => turn.words)).toEqual(words)
  })
}

test('what is written on a whole turn goes with the answer, and what its question says stays there', () => {
  const text = 'When was that? In March, when the tide was low. I see.'
  const interview = makeDocument({
    ...{ text, words, end: 7 },
    exploratory_notes: 'Asked late\nOn all\nWords gone\nTyped',
    experiential_statement: 'Waiting\nBeside a note',
  })
  const on = (quote: string, note_text: string) =>
    makeAnnotation({ quote, note_text, note_kind: 'exploratory' })
  const extracts = [
    on('When', 'Asked late'),
    on(text, 'On all'),
    on('Why', 'Words gone'),
    makeAnnotation({ quote: text, note_text: 'Waiting', note_kind: 'experiential' }),
  ]
  const voices = { ...VOICES }
  const divided = (extracts: Annotation[]) =>
    takeOverVoices(interview, new Map([['turn-1', voices]]), { 'turn-1': extracts }).segments
  const notes = ['Asked late\nWords gone', 'On all\nTyped', '']
  expect(divided(extracts).map((turn) => turn.exploratory_notes)).toEqual(notes)
  const statements = () => divided(extracts).map((turn) => turn.experiential_statement)
  expect(statements()).toEqual(['', 'Waiting\nBeside a note', ''])
  // A theme knows the second one by the note on the question.
  extracts[0] = { ...on('When', 'Asked late'), pet: 'Loss' }
  expect(statements()).toEqual(['Beside a note', 'Waiting', ''])
  voices.keepsNotes = true
  expect(statements()).toEqual(['Waiting\nBeside a note', '', ''])
})

const names: [rule: string, given: string[], heard: HeardTurn[], called: string[]][] = [
  [
    'stays with the voice it was given to',
    ['Ruth', 'Helen', '', 'Ruth'],
    [1, 2, 2, 1].map((voice) => heardIn([0, `Speaker ${voice}`])),
    ['Ruth', 'Helen', 'Helen', 'Ruth'],
  ],
  [
    'is nobody’s when two people turn out to be one voice',
    ['Ruth', 'Ruth', 'Ruth', 'Ruth', 'Helen'],
    Array(5).fill(heardIn([0, 'Speaker 1'])),
    Array(5).fill('Speaker 1'),
  ],
  [
    'is nobody’s when it was given to two voices',
    ['Ruth', 'Ruth', 'Speaker 1'],
    [heardIn([0, 'Speaker 1']), heardIn([0, 'Speaker 2']), heardIn([0, 'Needs review'])],
    ['Speaker 1', 'Speaker 2', 'Needs review'],
  ],
  [
    'says nothing of a turn with several voices',
    ['Helen', ''],
    [VOICES, heardIn([0, 'Speaker 2'])],
    ['Needs review', 'Speaker 2'],
  ],
]
for (const [rule, given, found, called] of names) {
  test(`a name ${rule}`, () => {
    const { segments } = makeDocument(...given.map((speaker) => ({ speaker })))
    const heard = new Map(found.map((turn, index) => [`turn-${index + 1}`, turn]))
    const named = [...keepGivenNames(segments, heard).values()]
    expect(named.map(({ speaker }) => speaker)).toEqual(called)
  })
}
