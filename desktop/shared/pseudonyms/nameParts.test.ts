import { expect, test } from 'vitest'
import { begunPseudonym, type ListedPerson, standingParts } from './nameParts'

const people = (names: Record<string, string>): ListedPerson[] =>
  Object.entries(names).map(([real_value, pseudonym]) => ({
    real_value,
    pseudonym,
    category: 'person',
  }))

const NADIA = people({ 'Nadia Osterberg': 'Emma Stone' })

const standing: [rule: string, list: ListedPerson[], text: string, parts: string[]][] = [
  [
    'words that stand alone, whatever their ending',
    NADIA,
    'Nadia Osterberg: nadia’s tea, the OSTERBERGS, Nadias Haus',
    ['Nadia', 'Nadias', 'Osterbergs'],
  ],
  ['nothing in other words', NADIA, 'Nadiana and Osterbergen', []],
  ['nothing that the list has', [...NADIA, ...people({ Nadia: 'Emma' })], 'Nadia left.', []],
  [
    'no particle, title or initial',
    people({ 'Dr Anna M. van Dijk (sister)': 'Ada', 'Speaker 2': 'Tom' }),
    'A doctor, a van, Dr M. Dijk, the speaker’s sister',
    ['Dijk'],
  ],
  [
    'half of a double name, and the whole of it',
    people({ 'Anna-Lena O’Brien': 'Ada Hall' }),
    "Anna and Anna-Lena met O'Brien.",
    ['Anna-Lena', 'Anna', 'O’Brien'],
  ],
  [
    'a surname that is a particle elsewhere, and short first names',
    people({ 'Priya Das': 'Ada Roy', 'Al Hughes': 'Tom Hill', 'Mario di Luca': 'Leo' }),
    'Mrs Das asked Al, et al., about Luca di Roma.',
    ['Das', 'Al', 'Luca'],
  ],
  [
    'what has its accents elsewhere, or none',
    people({ 'Zoë Sørensen': 'Ada Hall', Noé: 'Lucas', Jose: 'Leo', Μαρία: 'Ελένη' }),
    'Zoe and José Sorensen said no. Noé! ΜΑΡΙΑ!',
    ['Zoe', 'Sorensen', 'José', 'Μαρια'],
  ],
  [
    'names that are written together with the word before them, and those of one character',
    people({ محمد: 'سامي', '林 花子': '森 桜' }),
    'قال محمد ومحمد، 林さん',
    ['ومحمد', '林'],
  ],
  [
    'no ordinary word',
    people({ 'Will Hall': 'Tom Stone' }),
    'Will will wait in the hall.',
    ['Will'],
  ],
  [
    'what is joined in one place and not in another, or written without its dots',
    people({
      'Una O’Neill': 'A',
      'Anne Marie Hall': 'B',
      'Eva-Lena Müller': 'C',
      'João de Souza': 'D',
    }),
    'ONeill, Annemarie, Evalena Mueller and Joao Desouza',
    ['ONeill', 'Annemarie', 'Evalena', 'Mueller', 'Joao', 'Desouza'],
  ],
  [
    'addresses, tags and names of files as a whole',
    [
      ...people({ 'Mary Evans': 'Emma Stone', 'Amir Khan': 'Leo', 'Tom King': 'Ben' }),
      { real_value: 'Quay House', pseudonym: 'the clinic', category: 'place' },
    ],
    'Write to maryevans1975@hotmail.com, #maryevans or king@quayhouse.org, see Amir_Khan.docx, tom_2.jpg, working_2, 3rd.',
    [
      'maryevans1975@hotmail.com',
      '#maryevans',
      'king@quayhouse.org',
      'Amir_Khan.docx',
      'tom_2.jpg',
    ],
  ],
  [
    'no address that the list covers',
    people({
      'Mary Evans': 'Emma Stone',
      Mary: 'Emma',
      Evans: 'Stone',
      'evans75@x.org': 'an address',
    }),
    'mary.evans@hotmail.com, evans75@x.org',
    [],
  ],
  [
    'halves of names without a blank',
    people({ 王小明: '李大海', '林 美穂': '森 桜', 김민수: 'Minho', 田中花子: '佐藤桜子' }),
    '小明来了。민수야! 田中さんと花子さん、林美穂さん',
    ['小明', '林美穂', '민수', '田中', '花子'],
  ],
  ['no “now” in a Korean name', people({ 이제훈: 'Minho' }), '이제 제훈이가 왔어요.', ['제훈']],
  ['a Korean family name of two syllables', people({ 남궁민: 'Minho' }), '남궁 씨!', ['남궁']],
  [
    'both of two people, and a grandmother with a surname',
    people({ 'Amir/Sana': 'Tom/Eva', Leila_Haddad: 'Ida', 'Nan Price': 'Ruth' }),
    'Amir met Sana, Leila and Nan, not my nan.',
    ['Amir', 'Sana', 'Leila', 'Nan'],
  ],
  [
    'no small word that was heard in a name',
    people({ 'bridge it': 'Emma' }),
    'It is at the bridge. I saw it.',
    [],
  ],
  [
    'no words of a place',
    [{ real_value: 'Quay House', pseudonym: 'the clinic', category: 'place' }],
    'At the Quay.',
    [],
  ],
]
for (const [rule, list, text, parts] of standing) {
  test(`of listed names, ${rule}`, () => {
    expect(standingParts(list, [text], []).map(({ name }) => name)).toEqual(parts)
  })
}

test('tells whose name a part is of, in how many lines it stands, and whether it was written', () => {
  const list = people({ 'Nadia Osterberg': 'Emma Stone', 'Nadia Petrov': 'Clara Hill' })
  const spoken = ['Nadia, thank you, Nadia.', 'Yes.', 'So Nadia said.']
  expect(standingParts(list, spoken, ['Petrov waits.'])).toEqual([
    { name: 'Nadia', of: ['Nadia Osterberg', 'Nadia Petrov'], lines: 2, isWritten: false },
    { name: 'Petrov', of: ['Nadia Petrov'], lines: 0, isWritten: true },
  ])
})

const begun: [name: string, names: Record<string, string>, pseudonym: string][] = [
  ['Nadia', { 'Nadia Osterberg': 'Emma Stone' }, 'Emma'],
  ['the Osterbergs', { 'Nadia Osterberg': 'Emma Stone' }, ''],
  ['Osterbergs', { 'Nadia Osterberg': 'Emma Marsh' }, 'Marshes'],
  ['Nadia Petrov', { 'Nadia Osterberg': 'Emma Stone' }, 'Emma '],
  ['Nadia', { 'Nadia Osterberg': 'Emma' }, ''],
  ['小明', { 王小明: '李大海' }, '大海'],
  ['Nadia', { 'Nadia Osterberg': 'Participant A' }, ''],
  // Whoever knows one of them would take her for the other.
  ['Nadia', { 'Nadia Osterberg': 'Emma Stone', 'Nadia Petrov': 'Clara Hill' }, ''],
]
for (const [name, names, pseudonym] of begun) {
  test(`${name} begins as “${pseudonym}” beside ${Object.values(names).join(' and ')}`, () => {
    expect(begunPseudonym(name, people(names))).toBe(pseudonym)
  })
}
