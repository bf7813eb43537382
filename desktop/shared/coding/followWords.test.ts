/*
 * Carries a choice of words through a row of successive texts and checks what the span covers in
 * the last one. The span that followWords returns for one text is the input for the next, while
 * the whole-word flags are taken once and stay as they were.
 */
import { expect, test } from 'vitest'
import { followWords, wholeWordsIn } from './followWords'

const cases: [what: string, chosen: string, texts: string[], now: string][] = [
  ['words behind a correction', 'tea', ['The tea.', 'Well, the tea.'], 'tea'],
  ['words right behind one', 'The', ['The tea.', 'Well, The tea.'], 'The'],
  ['words before one', 'The', ['The tea.', 'The  tea.', 'The hot tea.'], 'The'],
  ['words between two', 'tea', ['Tha tea wos', 'The tea wos', 'The tea was'], 'tea'],
  ['a word in them', 'Tha tea', ['Tha tea.', 'Th tea.', 'The tea.'], 'The tea'],
  ['a word typed anew', 'tae', ['My tae.', 'My t.', 'My te.', 'My tea.'], 'tea'],
  ['a word deleted first', 'tae', ['My tae.', 'My .', 'My t.', 'My te.'], 'te'],
  ['a part of a word', 'tea', ['A teacup', 'One teacup'], 'tea'],
  ['all of it', 'My tea.', ['My tea.', 'My hot tea.', 'Well, My hot tea.'], 'Well, My hot tea.'],
]
for (const [what, chosen, texts, now] of cases) {
  test(`chosen words are followed through corrections: ${what}`, () => {
    const [first = '', ...later] = texts
    const start = first.indexOf(chosen)
    let [text, span] = [first, { start, end: start + chosen.length }]
    // Taken from the first text alone: "tea" in "A teacup" has a letter right behind it, so atEnd
    // is false and letters later typed at its end would not join the span.
    const whole = wholeWordsIn(text, span)
    for (const next of later) {
      span = followWords(text, next, span, whole)
      text = next
    }
    expect(text.slice(span.start, span.end)).toBe(now)
  })
}
