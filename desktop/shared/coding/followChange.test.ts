/*
 * Checks that marked words are still found once the text around or inside them was changed. The
 * first table gives one change directly, written into the line itself, and follows the mark over
 * it. The second gives whole texts, one after the other, and lets changesBetween find the changes,
 * so the mark left by one text is the start for the next. In both, blanks at the ends of the mark
 * are trimmed against the changed text.
 */
import { expect, test } from 'vitest'
import { changesBetween } from './changesBetween'
import { followChange, withoutBlanks } from './followChange'
import { changeText } from './textChanges'

/** Marked words stand in brackets, and what was typed over others behind these: "{others|typed}". */
function read(line: string) {
  const mark = { start: 0, end: 0 }
  const change = { at: 0, was: '', is: '' }
  let before = ''
  // The bar and what follows it up to the closing brace come as one part, anything else as single
  // characters. Signs never enter the text, so places count in the text before the change: "In
  // truth [no{| }one helped]." marks 9 to 21 and puts a blank in at 11.
  for (const [part] of line.matchAll(/\|[^}]*\}|./g)) {
    if (part === '[') mark.start = before.length
    else if (part === ']') mark.end = before.length
    else if (part === '{') change.at = before.length
    else if (part.startsWith('|')) {
      // Everything since the opening brace has been typed over, marked or not.
      change.was = before.slice(change.at)
      change.is = part.slice(1, -1)
    } else before += part
  }
  return { before, change, mark }
}

/**
 * Last comes what the mark should hold afterwards. In "{the [man|a woman}" both sides have one
 * blank, so the second word stands for the second: "woman". "{Al] Berg|Albert}" has one blank
 * against none, so the mark takes in all of "Albert".
 */
const cases: [what: string, line: string, now: string][] = [
  ['a word that is parted', 'In truth [no{| }one helped].', 'no one helped'],
  ['the same word beside them', 'Well{ I|} [I think] so.', 'I think'],
  ['their last word', 'I said [I had {slept]|been asleep} then.', 'I had been asleep'],
  ['all of them', 'Then {[the dog]|a cat or two} ran.', 'a cat or two'],
  ['letters joined to the last word', 'So [the tide]{|s} fell.', 'the tides'],
  ['letters joined to the first word', 'So {|un}[happy days].', 'unhappy days'],
  [
    'letters joined to the last word, and others behind it',
    '[the tide]{|s and winds} fell.',
    'the tides',
  ],
  ['the end of the last word', '[the ti{ed]|de} fell.', 'the tide'],
  ['the end of the last word, and others behind it', '[the ti{ed]|de and all} fell.', 'the tide'],
  ['the start of the first word, and others before it', 'So {[Ti|on a ti}de fell].', 'tide fell'],
  [
    'the last word, the same again with others behind it',
    '[the {tide]|tide and all} fell.',
    'the tide',
  ],
  ['words before them', '{|One day }[the dog] ran.', 'the dog'],
  ['words behind them', 'So [we met]{|, and sang} there.', 'we met'],
  ['a word of them and the one before', 'Then {the [man|a woman} left].', 'woman left'],
  ['the end of the sentence before', 'Which{, [o|. O}nce she] left.', 'Once she'],
  ['one word for one of them and another', 'So [we met {Al] Berg|Albert} there.', 'we met Albert'],
  ['one word for the same one said twice', 'Well, {I [I|I} think] so.', 'I think'],
  ['their last word twice', 'It [was {there] |there there }then.', 'was there'],
  ['their first word, and one before it', 'Then{ [she| so she} left].', 'she left'],
  [
    'all of their sentence, with a word less before them and another behind',
    '{Then um we [met Al] there|Then we met Al there again}.',
    'met Al',
  ],
  ['a longer word that has their letters, and another', 'So {[his] one|this is} left.', 'this'],
  ['all around them once they are gone, with a word more', '{So[] it was|And So it was}.', ''],
  ['a word around a part that is marked', 'One {|big }tea[cup] fell.', 'cup'],
]
for (const [what, line, now] of cases) {
  test(`marked words are known after something was typed: ${what}`, () => {
    const { before, change, mark } = read(line)
    const after = changeText(before, change)
    const { start, end } = withoutBlanks(after, followChange(before, change, mark))
    expect(after.slice(start, end)).toBe(now)
  })
}

/**
 * The chosen words are marked where they first occur in the first text. A mark can become empty on
 * the way: without "tae" it is 3 to 3, "t" typed there makes it 3 to 4, and the joined "e" 3 to 5.
 */
const corrections: [what: string, chosen: string, texts: string[], now: string][] = [
  ['words behind a correction', 'tea', ['The tea.', 'Well, the tea.'], 'tea'],
  ['words right behind one', 'The', ['The tea.', 'Well, The tea.'], 'The'],
  ['words before one', 'The', ['The tea.', 'The  tea.', 'The hot tea.'], 'The'],
  ['words between two', 'tea', ['Tha tea wos', 'The tea wos', 'The tea was'], 'tea'],
  ['a word in them', 'Tha tea', ['Tha tea.', 'Th tea.', 'The tea.'], 'The tea'],
  ['a word typed anew', 'tae', ['My tae.', 'My t.', 'My te.', 'My tea.'], 'tea'],
  ['a word deleted first', 'tae', ['My tae.', 'My .', 'My t.', 'My te.'], 'te'],
  ['a part of a word', 'tea', ['A teacup', 'One teacup'], 'tea'],
]
for (const [what, chosen, texts, now] of corrections) {
  test(`marked words are followed from text to text: ${what}`, () => {
    const [first = '', ...later] = texts
    const start = first.indexOf(chosen)
    let [text, mark] = [first, { start, end: start + chosen.length }]
    for (const next of later) {
      // The same id on both sides makes them two copies of one turn.
      for (const change of changesBetween([{ id: '', text }], [{ id: '', text: next }])) {
        // The order matters: followChange needs the text as it was before this change,
        // withoutBlanks the text after it. A later change counts its place with the earlier ones
        // made, so the text has to move along with the mark.
        mark = followChange(text, change, mark)
        text = changeText(text, change)
        mark = withoutBlanks(text, mark)
      }
    }
    expect(text.slice(mark.start, mark.end)).toBe(now)
  })
}
