/*
 * Checks the finished SVG text: ids that stay apart between pictures, labels that can't become
 * markup, and fallbacks for odd options. Two calls never give equal text, so comparisons go
 * through a helper that strips the ids first.
 */
import { expect, test } from 'vitest'
import type { Phase } from '../../frame/timeOfDay'
import { coverSvg } from './coverSvg'

/** Without the ids, which differ from picture to picture. */
const drawn = (...cover: Parameters<typeof coverSvg>) => coverSvg(...cover).replace(/kwc\w+/g, '')

const idsIn = (svg: string) => Array.from(svg.matchAll(/ id="([^"]+)"/g), ([, id]) => id)

test('pictures on one page share no id, and use only their own', () => {
  // The same cover stands here twice on purpose: ids made from the cover alone would clash.
  const pictures = ['plum/dots', 'plum/dots', 'heather/plain'].map((id) => coverSvg(id, 'day'))
  const ids = pictures.flatMap(idsIn)
  expect(new Set(ids).size).toBe(ids.length)
  for (const picture of pictures) {
    const used = Array.from(picture.matchAll(/url\(#([^)]+)\)/g), ([, id]) => id)
    // Equal sets catch both a reference without a definition and a definition that nothing uses.
    expect(new Set(used)).toEqual(new Set(idsIn(picture)))
  }
})

test('a label is text on one line, never markup, and nothing for spaces alone', () => {
  const label = ' Tea &\n "<b>" '
  expect(drawn('sea/dots', 'day', { label })).toContain('>Tea &amp; &quot;&lt;b&gt;&quot;</text>')
  expect(drawn('sea/dots', 'day', { label: ' \n ' })).toBe(drawn('sea/dots', 'day'))
})

test('an unknown hour is drawn by day, and a tiny cover as one of 24 pixels', () => {
  expect(drawn('sea/dots', 'noon' as Phase)).toBe(drawn('sea/dots', 'day'))
  expect(drawn('sky/dots', 'day', { width: 10 })).toBe(drawn('sky/dots', 'day', { width: 24 }))
})
