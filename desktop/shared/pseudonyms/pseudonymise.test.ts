import { expect, test } from 'vitest'
import { makeDocument } from '../../testing/makeTurn'
import { patchSegment } from '../transcript/patchSegment'
import {
  anonymisePart,
  anonymiseText,
  applyToDocument,
  applyToSpeakers,
  isFullyPseudonymised,
  type ListedName,
  namesIn,
  pseudonymsOutOfStep,
  unpseudonymisedLines,
} from './pseudonymise'

const list = (names: Record<string, string>): ListedName[] =>
  Object.entries(names).map(([real_value, pseudonym]) => ({ real_value, pseudonym }))

const replacing: [rule: string, names: Record<string, string>, text: string, result: string][] = [
  [
    'replaces whole words in any case',
    { Ann: 'Beth' },
    "Ann's, (ANN), Anna, JoAnn, ann_1",
    "Beth's, (Beth), Anna, JoAnn, ann_1",
  ],
  [
    'knows the letters of every script',
    { Иван: 'Олег', José: 'Luis' },
    'ИВАН, Иванова, José2, JOSÉ',
    'Олег, Иванова, José2, Luis',
  ],
  [
    'takes the longest name first',
    { Anna: 'Beth', 'Anna Smith': 'Cara Jones' },
    'Anna Smith said',
    'Cara Jones said',
  ],
  [
    'keeps two people apart when one has the name of the other for a pseudonym',
    { Anna: 'Emma', Emma: 'Sophie', Tom: 'Ben', Ben: 'Tom' },
    'Anna and Emma, Tom and Ben',
    'Emma and Sophie, Ben and Tom',
  ],
  [
    'tells nobody and no place by a description',
    { Margaret: 'Anna’s mum', Anna: 'Emma', 'St. Mary’s': 'the York clinic', York: 'a city' },
    'Margaret and Anna at St. Mary’s in York',
    'Emma’s mum and Emma at the city clinic in a city',
  ],
  [
    'ends with people who are described by each other, and leaves the word that a description is of',
    { Anna: 'Tom’s wife', Tom: 'Anna’s husband', school: 'a school' },
    'Anna at school',
    '…’s husband’s wife at a school',
  ],
  [
    'takes no particle in a pseudonym for a description',
    { Anna: 'Emma van Dijk', Ruth: 'Emma and Tom', Emma: 'Sophie' },
    'Anna, Ruth, Emma',
    'Emma van Dijk, Emma and Tom, Sophie',
  ],
  [
    'leaves ordinary words that are spelled like a name',
    { Will: 'Thomas', 'Grace May': 'Ada Hall', 'The Shelter': 'the charity', Don: 'Sam' },
    'Will will go. WILL! If Grace may, Grace May will. I don’t, Don’t they? At the Shelter, a shelter.',
    'Thomas will go. Thomas! If Grace may, Ada Hall will. I don’t, Don’t they? At the charity, a shelter.',
  ],
  [
    'leaves the word with which a question begins, and the one that is shouted',
    { Will: 'Thomas', May: 'Ada' },
    'Will you come? “May I?” Will Ann come? — Will anyone? I saw Will you know. Will, you know, Will came? I WILL, WILL! Will Hall, is it?',
    'Will you come? “May I?” Will Ann come? — Will anyone? I saw Thomas you know. Thomas, you know, Thomas came? I WILL, Thomas! Thomas Hall, is it?',
  ],
  [
    'leaves the month',
    { May: 'Ada' },
    'May said so in May. 3 May, May 3rd, the end of May, May 2019, mid-May. Since May, since May left.',
    'Ada said so in May. 3 May, May 3rd, the end of May, May 2019, mid-May. Since May, since Ada left.',
  ],
  [
    'knows people who are called like a month, beside numbers too',
    { June: 'Ada', May: 'Eve' },
    'In 2004 June moved in. I married June 40 years ago. I was 20, May 18. On May 3, until May left. In June’s room in June. I confided in June. i married june in june.',
    'In 2004 Ada moved in. I married Ada 40 years ago. I was 20, Eve 18. On May 3, until Eve left. In Ada’s room in June. I confided in Ada. i married Ada in june.',
  ],
  [
    'leaves the small words with which a sentence begins, and no name there',
    { No: 'Bo', So: 'Ken', My: 'Lan', An: 'Kim', Will: 'Tom', Hope: 'Ida' },
    'No. So I left. My mother asked No and So. My, thank you. An apple. Hope so. Hope it helps. Will we know. So was born here. My moved. An is away. Will he’s nice. Hope left\n- My aunt',
    'No. So I left. My mother asked Bo and Ken. Lan, thank you. An apple. Hope so. Hope it helps. Will we know. Ken was born here. Lan moved. Kim is away. Tom he’s nice. Ida left\n- My aunt',
  ],
  [
    'leaves questions, wishes and dates, also without commas',
    { Will: 'Tom', May: 'Eve', Hope: 'Ida', June: 'Ada' },
    'Will he know what is wrong? Will this end, I thought. May she rest. Hope that helps. Until June we waited. The 3rd of May was hot. It was June 5. Born May 3, 1970. since june i slept',
    'Will he know what is wrong? Will this end, I thought. May she rest. Hope that helps. Until June we waited. The 3rd of May was hot. It was June 5. Born May 3, 1970. since june i slept',
  ],
  [
    'knows who is spoken to without a comma',
    { Will: 'Tom', Hope: 'Ida', June: 'Ada', Mai: 'Lan', Bueno: 'Gil' },
    'Will can you hear me? Will thank you for coming how are you? Hope how was that? June things got worse. I found a friend in Mai. Bueno said so.',
    'Tom can you hear me? Tom thank you for coming how are you? Ida how was that? Ada things got worse. I found a friend in Lan. Gil said so.',
  ],
  [
    'hides whoever a remark or a question is for',
    { Will: 'Tom', Are: 'Lars' },
    'Will this next question is about work. Will your first job was in a shop? Will what made you leave? Will I wanted to ask. Will it’s fine. Are what was it like? Will yeah what was it like? Will you just said so. Will he never came back.',
    'Tom this next question is about work. Tom your first job was in a shop? Tom what made you leave? Tom I wanted to ask. Tom it’s fine. Lars what was it like? Tom yeah what was it like? Tom you just said so. Tom he never came back.',
  ],
  [
    'leaves questions about what others will do',
    { Will: 'Tom', May: 'Eve', Do: 'Lan' },
    'Will Anna know what I said? Will God forgive me for what I did? Will Ahmed be asked? May I ask how old are you? Do not touch the infected leg.',
    'Will Anna know what I said? Will God forgive me for what I did? Will Ahmed be asked? May I ask how old are you? Do not touch the infected leg.',
  ],
  [
    'leaves questions that have other verbs later on',
    { Will: 'Tom', Are: 'Lars' },
    'Will you name them all or are they anonymous? Will you find it was worth it? Will it succeed? Will you do your best? Are his nurses nice?',
    'Will you name them all or are they anonymous? Will you find it was worth it? Will it succeed? Will you do your best? Are his nurses nice?',
  ],
  [
    'leaves questions that a pause cuts short, and those that offer a choice',
    { Will: 'Tom', Are: 'Lars' },
    'Will people judge me\nAre women treated\nWill that do or do you need more?',
    'Will people judge me\nAre women treated\nWill that do or do you need more?',
  ],
  [
    'but hides Will where people or things did something',
    { Will: 'Tom' },
    'Will things got worse after that. Will people said that you were brave',
    'Tom things got worse after that. Tom people said that you were brave',
  ],
  [
    'also where the line is broken',
    { Will: 'Tom' },
    'Will your first job\nwas in a shop?\nWill your sister\ncome back?',
    'Tom your first job\nwas in a shop?\nWill your sister\ncome back?',
  ],
  [
    'leaves questions that somebody quotes',
    { Will: 'Tom' },
    'He asked, "Will you come?" I said, “Will, come here.” They call him "Will".',
    'He asked, "Will you come?" I said, “Tom, come here.” They call him "Tom".',
  ],
  [
    'leaves what relatives will do, and what a young guy said',
    { Will: 'Tom', May: 'Eve', Guy: 'Leo' },
    'My uncle will know, and my aunt may need it. A young guy said so. Meine Frau will nicht. i asked uncle will. aunt may bakes',
    'My uncle will know, and my aunt may need it. A young guy said so. Meine Frau will nicht. i asked uncle Tom. aunt Eve bakes',
  ],
  [
    'but hides an uncle or a doctor who is asked about, and whoever told of something',
    { Will: 'Tom', May: 'Eve', Mark: 'Leo' },
    'did uncle will come? did your uncle will know? dr may see you? hat frau will das gesagt? the one mark told me about. my aunt and uncle will know',
    'did uncle Tom come? did your uncle Tom know? dr Eve see you? hat frau Tom das gesagt? the one Leo told me about. my aunt and uncle will know',
  ],
  [
    'hides whoever is told of without a comma',
    { Will: 'Tom', Hope: 'Ida', June: 'Ada', Mark: 'Leo' },
    'Will he just sat there. Will she keeps calling. Hope she cried. Until June died. June 2 was harder. before june and i met, my uncle will drove me, and our young mark said so',
    'Tom he just sat there. Tom she keeps calling. Ida she cried. Until Ada died. Ada 2 was harder. before Ada and i met, my uncle Tom drove me, and our young Leo said so',
  ],
  [
    'leaves words that are names far away',
    { Said: 'Omar', Son: 'Minh', Are: 'Lars', Sunday: 'Emeka' },
    'Said said no. My son saw Son. Are you there, Are? They are asked. On Sunday, Sunday left.',
    'Omar said no. My son saw Minh. Are you there, Lars? They are asked. On Sunday, Emeka left.',
  ],
  [
    'leaves what people are',
    { Young: 'Stone', Rich: 'Tom' },
    'Young people left. Rich men? I saw Young people. Rich left, and Mrs Young.',
    'Young people left. Rich men? I saw Stone people. Tom left, and Mrs Stone.',
  ],
  [
    'leaves what things are',
    { Best: 'Hall', Early: 'Wood', Next: 'a shop' },
    'Best thing I did. Early days. Next thing I knew, Best left.',
    'Best thing I did. Early days. Next thing I knew, Hall left.',
  ],
  [
    'leaves ordinary words of other languages',
    { Klein: 'Tamsin', Luz: 'Eva', Bueno: 'Gil', Petit: 'Roux', Rossi: 'Neri', Groot: 'Vos' },
    'Als ich klein war, kam Klein. Bueno, hay poca luz para Luz. Il est petit. Ha i capelli rossi. Het is groot.',
    'Als ich klein war, kam Tamsin. Bueno, hay poca luz para Eva. Il est petit. Ha i capelli rossi. Het is groot.',
  ],
  [
    'hides them in English, where they are somebody’s name in any case',
    { Claire: 'Emma', Klein: 'Tamsin' },
    'then claire left with klein and ella, we’ve heard',
    'then Emma left with Tamsin and ella, we’ve heard',
  ],
  [
    'hides them wherever nothing has a capital',
    { Claire: 'Emma', Rosa: 'Inés' },
    'et claire est venue avec rosa',
    'et Emma est venue avec Inés',
  ],
  [
    'but not in passages and codes that describe something',
    { Luz: 'Inés', Klein: 'Tamsin', Petit: 'Durand' },
    'cuando apagaron la luz, als ich klein war, j’étais petit',
    'cuando apagaron la luz, als ich klein war, j’étais petit',
  ],
  [
    'nor what has an article',
    { Rosa: 'Inés', Salvador: 'Luis' },
    'ich hatte eine rosa jacke, ele me deu uma rosa, vengo del salvador con rosa',
    'ich hatte eine rosa jacke, ele me deu uma rosa, vengo del salvador con Inés',
  ],
  [
    'nor in lines that go on after a pause',
    { Weiß: 'Lutz', Julio: 'Luis', Ernst: 'Kurt' },
    'das weiß ich nicht, nos fuimos en julio, nicht ernst genommen werden',
    'das weiß ich nicht, nos fuimos en julio, nicht ernst genommen werden',
  ],
  [
    'and takes a line with a full stop for one of those',
    { Claire: 'Emma' },
    'et c’était pas claire pour moi.',
    'et c’était pas claire pour moi.',
  ],
  [
    'leaves a German month, and hides Mai beside it',
    { Mai: 'Lan' },
    'Im Mai kam Mai. Seit Mai 2019 ist Mai da. Am 3. Mai ging Mai. Pienso en Mai.',
    'Im Mai kam Lan. Seit Mai 2019 ist Lan da. Am 3. Mai ging Lan. Pienso en Lan.',
  ],
  [
    'also where nothing has a capital',
    { Mai: 'Lan' },
    'im mai kam mai, en mai elle est partie',
    'im mai kam Lan, en mai elle est partie',
  ],
  [
    'leaves German that has English words, and how Spanish turns begin',
    { Jung: 'Tamsin', Bueno: 'Gil' },
    'Ich war jung und ging in die IT. Bueno pues no sé. Bueno me ayudó.',
    'Ich war jung und ging in die IT. Bueno pues no sé. Gil me ayudó.',
  ],
  [
    'leaves how Spanish turns begin without a comma',
    { Bueno: 'Gil' },
    'Bueno la verdad es que no. Bueno mi madre trabajaba. Bueno cuando llegué. Bueno vino.',
    'Bueno la verdad es que no. Bueno mi madre trabajaba. Bueno cuando llegué. Gil vino.',
  ],
  [
    'finds names that speech recognition took for words',
    { Klein: 'Tamsin', Will: 'Tom', Hope: 'Ida', WHO: 'the agency' },
    'wir wohnen bei frau klein, und klein sagte ja. then will said i will. my name is hope, who said so?',
    'wir wohnen bei frau Tamsin, und Tamsin sagte ja. then Tom said i will. my name is Ida, who said so?',
  ],
  [
    'leaves what somebody or something is',
    { Christian: 'Tom' },
    'Christian came from a Christian family.',
    'Tom came from a Christian family.',
  ],
  [
    'hides whoever has a title before the name',
    { May: 'Ada', So: 'Ken' },
    'Did Dr. May see you? I asked Ms. So about it. So I left.',
    'Did Dr. Ada see you? I asked Ms. Ken about it. So I left.',
  ],
  ['knows a speaker who is called like a small word', { So: 'Ken' }, 'So', 'Ken'],
  [
    'finds other names in small letters, and words that were listed as such',
    { Ann: 'Beth', 'the church': 'a group', 'Will Osterberg': 'Tom Stone' },
    'ann at the church, will osterberg',
    'Beth at a group, Tom Stone',
  ],
  [
    'gives no character of a name a meaning',
    { 'A (B)': 'C', 'St. Mary': 'D' },
    'A (B) and St. Mary, not Stx Mary',
    'C and D, not Stx Mary',
  ],
  ['inserts a pseudonym as it stands', { Ann: '$& $1 \\1' }, 'Ann', '$& $1 \\1'],
  [
    'finds names where words have no spaces',
    { 田中: '佐藤', メアリー: 'ジェーン' },
    '昨日田中さんとメアリーさんが',
    '昨日佐藤さんとジェーンさんが',
  ],
  ['tests only the edge that has spaces', { 中Ann: 'X' }, '田中Ann, 田中Anna', '田X, 田中Anna'],
  [
    'finds an accent however it was typed',
    { 'Jos\u00e9': 'Luis', 'Rene\u0301': 'Marc' },
    'Jose\u0301 and Ren\u00e9',
    'Luis and Marc',
  ],
  [
    'finds a name whatever its apostrophe and its spaces',
    { 'Una O’Brien': 'Beth', "St Mary's": 'the clinic' },
    "Una\u00a0 O'Brien at St Mary’s",
    'Beth at the clinic',
  ],
  [
    'finds a name that is broken over two lines, or joined by another hyphen',
    { 'Una Hall': 'Beth', 'Mary-Ann': 'Cara' },
    'So Una\r\nHall met Mary‑Ann, Mary‐Ann, Mary-\nAnn.\nUna',
    'So Beth met Cara, Cara, Cara.\nUna',
  ],
  [
    'finds each accent of a letter wherever it is stored',
    { 'Nguy\u1ec5n': 'Tran', 'L\u1ed9c': 'Minh' },
    'Nguy\u00ea\u0303n, NGUYE\u0302\u0303N and L\u00f4\u0323c',
    'Tran, Tran and Minh',
  ],
  [
    'knows the Turkish capitals',
    { Işıl: 'Ayşe', İpek: 'Elif' },
    'IŞIL, işil, ipek, İPEK, i\u0307pek',
    'Ayşe, Ayşe, Elif, Elif, Elif',
  ],
  [
    'finds a name that is written in bold or italics, not one in a longer identifier',
    { Ann: 'Beth' },
    '_Ann_ said, **__Ann__**, ann_1, to_Ann',
    '_Beth_ said, **__Beth__**, ann_1, to_Ann',
  ],
  [
    'finds a name with unseen characters in it',
    { 'Una Hall': 'Beth' },
    'So U\u00adna\u200b Ha\u00adll met Una Hall.',
    'So Beth met Beth.',
  ],
  [
    'finds a name whatever its direction marks, joined letters, primes and dashes',
    {
      Cardiff: 'Town A',
      'New Town': 'Town B',
      'King’s Lynn': 'Town C',
      'Stoke-on-Trent': 'Town D',
    },
    'Cardi\ufb00, New\u200e \u200fTown, King′s Lynn, \ufb06oke–on–Trent.',
    'Town A, Town B, Town C, Town D.',
  ],
  [
    'finds three letters however they are joined, and no other letter in their place',
    { Griffin: 'Beth' },
    'Gri\ufb03n, Gri\ufb00in, Grif\ufb01n, GRIFFIN, Gri\ufb04n',
    'Beth, Beth, Beth, Beth, Gri\ufb04n',
  ],
  [
    'finds a name that was pasted into the list as a PDF has it',
    { 'Cardi\ufb00': 'Town A', 'New\u200e Town': 'Town B' },
    'Cardiff and New Town',
    'Town A and Town B',
  ],
  [
    'takes a mark on a letter for a part of the word',
    { Jose: 'Luis', ana: 'eva', राम: 'मोहन', สม: 'ดี' },
    'Jose\u0301, Jose\u0301ana, रामा, श्रीराम, राम, สมุทร',
    'Jose\u0301, Jose\u0301ana, रामा, श्रीराम, मोहन, สมุทร',
  ],
  [
    'passes over a choice between drawings of one character',
    { 辻: '森', Ann: 'Beth' },
    '辻\u{e0100}さん \u2764\ufe0fAnn',
    '森\u{e0100}さん \u2764\ufe0fBeth',
  ],
  ['skips entries with a blank side', { Ann: ' ', ' ': 'Beth' }, 'Ann  here', 'Ann  here'],
]
for (const [rule, names, text, result] of replacing) {
  test(rule, () => expect(anonymiseText(text, list(names))).toBe(result))
}

test('pseudonymises a part of a text as it reads in the whole', () => {
  const names = list({ 'Ann Hall': 'Beth', Will: 'Thomas' })
  const text = 'Ann Hall saw Will you know.'
  expect(anonymisePart(text, names, 4, 12)).toBe('Beth saw')
  expect(anonymisePart(text, names, 13, 26)).toBe('Thomas you know')
})

test('finds the names of a text in their order, a shorter one only outside a longer', () => {
  const names = list({ Ann: 'A', 'Dr (A': 'B', 'Ann Hall': 'C', $: 'D', ' ': 'E' })
  const text = 'Hall: dr (A saw Ann Hall and Ann, not Anna.'
  const found = namesIn(text, names).map(({ start, end }) => text.slice(start, end))
  expect(found).toEqual(['dr (A', 'Ann Hall', 'Ann'])
  expect(namesIn(text, [])).toEqual([])
})

const names = list({ Ann: 'Beth' })
const applied = applyToDocument(
  makeDocument({ speaker: 'Ann', text: 'Ann here.' }, { text: 'Yes.' }, { text: '' }),
  names,
)

test('pseudonymises every turn and counts those that changed', () => {
  const { document, changed } = applied
  expect(document.segments.map((turn) => [turn.anonymised_speaker, turn.anonymised_text])).toEqual([
    ['Beth', 'Beth here.'],
    ['Participant', 'Yes.'],
    ['Participant', ''],
  ])
  expect(changed).toBe(1)
  expect(document.segments[0]?.text).toBe('Ann here.')
  expect(isFullyPseudonymised(document)).toBe(true)
  expect(pseudonymsOutOfStep(document, names)).toBe(false)
})

test('tells when an interview no longer follows the list', () => {
  const { document } = applied
  expect(pseudonymsOutOfStep(document, list({ Ann: 'Beth', yes: 'no' }))).toBe(true)
  expect(pseudonymsOutOfStep(document, list({ Ann: 'Beth', Zoe: 'Cara' }))).toBe(false)
})

test('names the lines edited since they were pseudonymised', () => {
  const { document } = applied
  const edits = [{ speaker: 'Cara' }, { text: 'No.' }, { text: '', speaker: '' }]
  const segments = document.segments.map((turn, index) => patchSegment(turn, edits[index] ?? {}))
  const edited = { ...document, segments }
  expect(unpseudonymisedLines(edited)).toEqual([1, 2])
  expect(pseudonymsOutOfStep(edited, names)).toBe(true)
})

test('an interview without turns is not pseudonymised', () => {
  expect(isFullyPseudonymised(makeDocument())).toBe(false)
})

test('fills in only the speakers that never had a pseudonym', () => {
  const { segments } = applyToSpeakers(
    makeDocument({ speaker: 'Ann' }, { speaker: 'Ann', anonymised_speaker: '' }),
    names,
  )
  expect(segments.map((turn) => turn.anonymised_speaker)).toEqual(['Beth', ''])
})
