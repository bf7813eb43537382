/*
 * Checks at which times the words of a corrected text are placed, and when an earlier answer is
 * given again. The turns of the table last from 9 to 20 s, and their heard words begin at 10 s,
 * which leaves time free at both edges to be shared out.
 */
import { expect, test } from 'vitest'
import { makeTurn } from '../../testing/makeTurn'
import { alignSegment } from './alignSegment'

/** Words of 0.4 s, one every half second from 10 s on. */
const heard = (text: string) =>
  text.split(' ').map((word, index) => ({
    id: `w${index}`,
    text: word,
    start: 10 + index / 2,
    end: 10.4 + index / 2,
  }))

/**
 * Without a pair, a word gets an even share of the gap: "um" lies between the end of "went" at
 * 10.9 and the start of "home" at 11. Two unpaired words share 9 to 20 s, 5.5 s each.
 */
const cases: [rule: string, text: string, heard: string, timings: string[]][] = [
  [
    'times a word that was added between its neighbours',
    'I went, um, home',
    'I went home',
    ['asr 10–10.4', 'asr 10.5–10.9', 'inferred 10.9–11', 'asr 11–11.4'],
  ],
  ['keeps the time of a word that was corrected', 'Colour!', 'color', ['inherited 10–10.4']],
  ['never pairs short or unlike words', 'a dog', 'an cat', ['inferred 9–14.5', 'inferred 14.5–20']],
  [
    'never pairs punctuation',
    'Yes – no',
    'yes – no',
    ['asr 10–10.4', 'inferred 10.4–11', 'asr 11–11.4'],
  ],
  [
    'spreads words at the edges from the start and to the end of the turn',
    'Well now yes then',
    'yes',
    ['inferred 9–9.5', 'inferred 9.5–10', 'asr 10–10.4', 'inferred 10.4–20'],
  ],
  ['is empty without text', ' ', 'yes', []],
  [
    'times each letter where words are written without blanks',
    '时间候。Yes',
    '时候 Yes',
    ['asr 10–10.2', 'inferred 10.2–10.2', 'asr 10.2–10.4', 'asr 10.5–10.9'],
  ],
]
for (const [rule, text, words, timings] of cases) {
  test(`alignment ${rule}`, () => {
    const aligned = alignSegment(makeTurn({ start: 9, end: 20, text, words: heard(words) }))
    // Sums and divisions of seconds leave tiny binary remainders, which would show in the compared
    // strings.
    const seconds = (time: number) => Number(time.toFixed(6))
    expect(
      aligned.map((word) => `${word.timing} ${seconds(word.start)}–${seconds(word.end)}`),
    ).toEqual(timings)
  })
}

test('a word is placed by UTF-16 units, whatever white space is around it', () => {
  // The emoji is a word of its own and takes two units, the two blanks one each, so "Yes" begins
  // at 4.
  const [, word] = alignSegment(makeTurn({ text: '🙂\u00a0 Yes', words: heard('yes') }))
  expect(word).toMatchObject({ text: 'Yes', charStart: 4, charEnd: 7, sourceId: 'w0' })
})

test('the answer is remembered until the turn changes', () => {
  const turn = makeTurn({ text: 'Yes', words: heard('yes') })
  // The memo isn't compared, and the copied turn holds the same list of words, by which the answer
  // is found.
  expect(alignSegment(makeTurn({ ...turn, memo: 'Louder' }))).toBe(alignSegment(turn))
  expect(alignSegment({ ...turn, text: 'Yes. No.' })).toHaveLength(2)
  expect(alignSegment({ ...turn, text: 'No.', end: 12 })).toMatchObject([{ end: 12 }])
})
