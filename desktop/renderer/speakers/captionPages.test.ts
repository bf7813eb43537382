/*
 * Checks how a turn's text is cut into pages, by slicing it at the spans returned, so blanks
 * between words stay with the page before them.
 */
import { expect, test } from 'vitest'
import { captionPages } from './captionPages'

/**
 * Its 55 characters up to the bracket exceed half the measure of 96, so a page may end here.
 */
const sentence = 'Then he asked her whether the road was dark (“Was it?”) '
const long = 'a'.repeat(120)

const cases: [rule: string, text: string, pages: string[]][] = [
  [
    'keeps a short text whole',
    'It was fine. Then we moved on.',
    ['It was fine. Then we moved on.'],
  ],
  ['ends a page with its sentence', `${sentence}And then`, [sentence, 'And then']],
  ['gives a very long word a page of its own', `So ${long} it was`, ['So ', `${long} `, 'it was']],
  ['has a page for no words', '', ['']],
  [
    'reads Chinese too, which has no blanks',
    `${'我'.repeat(30)}。${'他'.repeat(50)}`,
    [`${'我'.repeat(30)}。`, '他'.repeat(48), '他他'],
  ],
]
for (const [rule, text, pages] of cases) {
  test(rule, () =>
    expect(captionPages(text).map(({ start, end }) => text.slice(start, end))).toEqual(pages),
  )
}

test('no word reaches past the measure', () => {
  const text = 'drove '.repeat(40)
  const pages = captionPages(text)
  // Sixteen words of six characters fill 96; the seventeenth would end at 101.
  expect(pages.map(({ start, end }) => end - start)).toEqual([96, 96, 48])
})
