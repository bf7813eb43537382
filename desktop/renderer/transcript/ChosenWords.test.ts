import { expect, test } from 'vitest'
import { ChosenWords } from './ChosenWords'

const fieldWith = (selectionStart: number, selectionEnd: number) => ({
  selectionStart,
  selectionEnd,
  getBoundingClientRect: () => ({ left: 100, width: 500, top: 300 }) as DOMRect,
})

// With no pointer released, the toolbar goes to the middle of the field's top edge: 100 + 500 / 2
// = 350, at 300.
test('three letters are a choice, two are not', () => {
  const words = new ChosenWords()
  words.follow('one', fieldWith(4, 6))
  expect(words.get()).toBeUndefined()
  words.follow('one', fieldWith(4, 7))
  expect(words.get()).toEqual({ segmentId: 'one', start: 4, end: 7, x: 350, y: 300 })
  words.follow('one', fieldWith(7, 7))
  expect(words.get()).toBeUndefined()
})

// The loop assigns the outer top, which the field reports: 300 to 250 to 200 moves y from the
// pointer's 310 to 260, then 210.
test('the toolbar goes with the words when the page is scrolled', () => {
  const words = new ChosenWords()
  let top = 300
  const getBoundingClientRect = () => ({ left: 100, width: 500, top }) as DOMRect
  words.releasePointer({ clientX: 140, clientY: 310 })
  words.follow('one', { selectionStart: 0, selectionEnd: 5, getBoundingClientRect })
  for (top of [250, 200]) words.moveAlong()
  expect(words.get()).toMatchObject({ x: 140, y: 210 })
})

test('another line lets go only of its own words', () => {
  const words = new ChosenWords()
  words.follow('one', fieldWith(0, 5))
  words.drop('two')
  expect(words.get()?.segmentId).toBe('one')
  words.drop('one')
  expect(words.get()).toBeUndefined()
})

test('words that were let go of are offered again when they are chosen again, not when their field is', () => {
  const words = new ChosenWords()
  words.follow('one', fieldWith(0, 5))
  words.drop()
  words.follow('one', fieldWith(0, 5))
  expect(words.get()).toBeUndefined()
  // A release forgets what was seen last, so the same range counts as new.
  words.releasePointer({ clientX: 140, clientY: 310 })
  words.follow('one', fieldWith(0, 5))
  expect(words.get()).toMatchObject({ x: 140, y: 310 })
})
