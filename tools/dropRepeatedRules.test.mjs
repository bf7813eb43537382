/*
 * Checks the two functions that decide which CSS rules a sheet keeps, on short sheets written as
 * text.
 */
import { expect, test } from 'vitest'
import { newRules, repeatedRules } from './dropRepeatedRules.mjs'

test('a copied rule stays where it stood first, with all that is nested in it', () => {
  // All three calls share this set, so the second and third leave out what the first one kept.
  const known = new Set()
  const field = '.field{min-height:36px}'
  const narrow = '@media (width<900px){.field{width:100%}.row{gap:0}}'
  expect(newRules(`@import "a;b";${field}${narrow}${field}`, known)).toBe(
    `@import "a;b";${field}${narrow}`,
  )
  expect(newRules(`/* What isn't {needed} */\n${field}\n/* "again */ .row{gap:0}`, known)).toBe(
    '.row{gap:0}',
  )
  const quoted = '.quote:before{content:"}"}'
  expect(newRules(`${field}${quoted}.field{width:auto}${narrow}`, known)).toBe(
    `${quoted}.field{width:auto}`,
  )
})

test('rules of several sheets are told from those of one, in their order', () => {
  // The last of these stands twice, but in one sheet only, so it does not count as repeated.
  const [pane, head, own] = ['.pane{gap:0}', '.head{gap:8px}', '.pane{gap:4px}']
  expect(repeatedRules([pane + head + own + own, `/* As elsewhere */${pane}${head}`])).toBe(
    pane + head + pane + head,
  )
})
