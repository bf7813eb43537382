import { expect, test } from 'vitest'
import { makeDocument } from '../../testing/makeTurn'
import { begunPseudonym, type ListedPerson } from './nameParts'
import { applyToDocument } from './pseudonymise'
import { buildPreview } from './pseudonymPreview'

const list = (names: Record<string, string>): ListedPerson[] =>
  Object.entries(names).map(([real_value, pseudonym]) => ({
    real_value,
    pseudonym,
    category: 'person',
  }))

test('previews the lines that would change and the names found nowhere', () => {
  const interview = makeDocument({ speaker: 'Ann', text: 'Yes.' }, { text: 'I met Beth.' })
  const names = list({ Ann: 'A', Beth: 'B', ' Cara ': 'C', Dora: ' ', 'Ann Yes': 'D' })
  expect(buildPreview('one', interview, names, [])).toEqual({
    transcript_id: 'one',
    people: [{ name: 'Ann', becomes: 'A', stays: false }],
    segments: [
      {
        segment_id: 'turn-2',
        line_number: 2,
        speaker: 'Participant',
        original: 'I met Beth.',
        anonymised: 'I met B.',
      },
    ],
    parts: [{ name: 'Yes', of: ['Ann Yes'], lines: 1, isWritten: false }],
    namesakes: [],
    returning: [],
    lacks_list: false,
    unmatched_entries: [' Cara ', 'Ann Yes'],
    total_segments: 2,
  })
})

test('shows the lines in which a word is spelled like a name and stays', () => {
  const interview = makeDocument({ text: 'I will go. Will you?' }, { text: 'Will went.' })
  const { namesakes, segments } = buildPreview('one', interview, list({ Will: 'Tom' }), [])
  expect(namesakes.map(({ original }) => original)).toEqual(['I will go. Will you?'])
  expect(segments.map(({ anonymised }) => anonymised)).toEqual(['Tom went.'])
})

test('finds a part of a name in what was written on a turn', () => {
  const interview = makeDocument({ experiential_statement: 'Nadia waits.' })
  const names = list({ 'Nadia Osterberg': 'Emma Stone' })
  expect(buildPreview('one', interview, names, []).parts).toEqual([
    { name: 'Nadia', of: ['Nadia Osterberg'], lines: 0, isWritten: true },
  ])
})

test('whoever is greeted by a first name is hidden by the pseudonyms that are proposed', () => {
  const called = {
    'Nadia Osterberg': 'Emma Stone',
    'Nadia Petrov': 'Emma Hill',
    'Will Hartley': 'Tom Marsh',
    'Noé Dubois': 'Lucas Blanc',
  }
  const turns = Object.keys(called).map((speaker) => {
    const [first, last] = speaker.split(' ')
    return { speaker, text: `No, ${first}. Will ${first} be back in May? I will ask the ${last}s.` }
  })
  let names = list(called)
  const interview = makeDocument(...turns)
  const nextPart = () => buildPreview('one', interview, names, []).parts[0]?.name
  for (let name = nextPart(); name; name = nextPart()) {
    names = [...names, ...list({ [name]: begunPseudonym(name, names) })]
  }
  const { document } = applyToDocument(interview, names)
  expect(document.segments.map((turn) => turn.anonymised_text)).toEqual([
    'No, Emma. Will Emma be back in May? I will ask the Stones.',
    'No, Emma. Will Emma be back in May? I will ask the Hills.',
    'No, Tom. Will Tom be back in May? I will ask the Marshes.',
    'No, Lucas. Will Lucas be back in May? I will ask the Blancs.',
  ])
})

const returning: [rule: string, text: string, earlier: string, back: string[]][] = [
  ['a name that left the list', 'Ann met Zoe.', 'Beth met Cara.', ['Zoe']],
  ['a name of which only half is listed', 'Ann Hall left.', 'Beth left.', ['Hall']],
  ['none that now has another pseudonym', 'Ann left.', 'Mary left.', []],
  ['none in a line that never had one', 'Zoe left.', 'Zoe left.', []],
  ['none that is only a word', 'I will go.', 'I Tom go.', []],
  ['none in a line corrected since', 'Zoe left.', '', []],
  ['each place of a name', 'Zoe, is Zoe here?', 'Cara, is Cara here?', ['Zoe', 'Zoe']],
  ['a name between letters without spaces', '昨日田中さんが', '昨日佐藤さんが', ['田', '中']],
]
for (const [rule, text, anonymised_text, back] of returning) {
  test(`finds again ${rule}`, () => {
    const interview = makeDocument({ text, anonymised_text })
    const preview = buildPreview('one', interview, list({ Ann: 'the woman', Will: 'Tom' }), [])
    expect(preview.returning.flatMap(({ words }) => words)).toEqual(back)
  })
}

const naming: [how: string, title: string, speaker: string, text: string, named: string[]][] = [
  ['by the title of the interview', 'Anna Walker', 'Participant', 'Anna left.', ['Anna Walker']],
  ['by their own words', '', 'Speaker 2', 'They called me Pavel at work.', ['Pavel']],
  [
    'by whoever greets them',
    '',
    'Interviewer',
    'Thank you, Hope. Hello, I’m Helen.',
    ['Hope', 'Helen'],
  ],
  ['once', 'Anna', 'Anna Walker', 'My name is Anna.', ['Anna Walker']],
  ['not while they ask', '', 'Interviewer', 'My name is Helen.', []],
  [
    'not by a day or a prayer',
    '',
    'Speaker 2',
    'The clinic called me Tuesday. Thank you, God.',
    [],
  ],
  ['not by how they are asked', '', 'Interviewer', 'Hi, How are you? Hello, Everyone.', []],
  ['by a day that is a name', '', 'Speaker 2', 'They called me Sunday.', ['Sunday']],
  ['by a day and a surname', '', 'Speaker 2', 'They called me Tuesday Hall.', ['Tuesday Hall']],
  ['not by what anybody is called', '', 'Speaker 2', 'She called me Mum.', []],
]
for (const [how, title, speaker, text, named] of naming) {
  test(`whoever speaks is named ${how}`, () => {
    const { people } = buildPreview('one', makeDocument({ speaker, text }), [], [], {
      title,
    })
    expect(people.map(({ name }) => name)).toEqual(named)
  })
}

test('whoever an interview is called after is named too where only the study’s writing has them', () => {
  const written = 'Anna waits.\nLeila asked.'
  const about = { title: 'Anna Walker', speakers: ['Leila'], written }
  const { people } = buildPreview('one', makeDocument({ text: 'I waited.' }), [], [], about)
  expect(people.map(({ name }) => name)).toEqual(['Anna Walker'])
})
