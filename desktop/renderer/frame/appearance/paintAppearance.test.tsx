/*
 * Checks the way from stored keys to a resolved look, and from there to the colours on the
 * document root. Storage is emptied around each test, but the root keeps its last look, so tests
 * that read colours first apply one themselves.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import '../base.css'
import { type Appearance, loadAppearance, resolveAppearance } from './appearance'
import { applyAppearance, chooseAppearance } from './paintAppearance'

const root = document.documentElement
const token = (name: string) => getComputedStyle(root).getPropertyValue(name)
/**
 * Without a zone the text is read as local time.
 */
const at = (clock: string) => new Date(`2026-03-04T${clock}:00`)

beforeEach(() => localStorage.clear())
afterEach(() => localStorage.clear())

/**
 * The minute before and the minute of each turn, at 5:00 and 21:00.
 */
const hours: [clock: string, theme: string][] = [
  ['04:59', 'dark'],
  ['05:00', 'light'],
  ['20:59', 'light'],
  ['21:00', 'dark'],
]
for (const [clock, theme] of hours) {
  test(`following the day, it is ${theme} at ${clock}`, () => {
    const choice = { when: 'follow-day', room: 'standard', contrast: 'standard' } as const
    expect(resolveAppearance(choice, at(clock)).theme).toBe(theme)
  })
}

/**
 * Only the named fields are compared. In the second row 'midnight' leads to the room tide, and
 * with no stored time the theme 'dark' is read as night; together they give 'tide-night'. In the
 * last row the stored time is day, so the same room gives 'tide'.
 */
const stored: [rule: string, keys: Record<string, string>, loaded: Partial<Appearance>][] = [
  ['follows the system at first', {}, { when: 'follow-system', room: 'standard' }],
  [
    'reads an old palette as its room',
    { 'kw-palette': 'midnight', 'kw-theme': 'dark' },
    { when: 'night', room: 'tide', palette: 'tide-night' },
  ],
  [
    'reads an old tone as its room',
    { 'kw-palette': 'standard', 'kw-colour-tone': 'lilac' },
    { room: 'clay' },
  ],
  [
    'takes the room alone from the stored palette',
    { 'kw-appearance-when': 'day', 'kw-palette': 'tide-night', 'kw-contrast': 'higher' },
    { when: 'day', palette: 'tide', contrast: 'higher' },
  ],
]
for (const [rule, keys, loaded] of stored) {
  test(rule, () => {
    for (const [key, value] of Object.entries(keys)) localStorage.setItem(key, value)
    expect(loadAppearance()).toMatchObject(loaded)
  })
}

// The palette sets `--border` to #e3ddd1. Higher contrast puts 48 hundredths of the way from paper
// to ink in its place, for red 248 - 0.48 × 205, about 150, or 96 in hex.
test('clearer edges replace the palette’s own borders', () => {
  applyAppearance({ when: 'day', room: 'standard', contrast: 'higher' })
  expect(token('--border')).toBe('#969490')
  expect(token('--control-border')).toBe('#64635f')
})

// Tide sets no `--ink-deep`, so the second value comes from the stylesheet, and shows only if the
// repaint removed the first.
test('what one palette sets does not stay behind for the next', () => {
  applyAppearance({ when: 'night', room: 'standard', contrast: 'higher' })
  expect(token('--ink-deep')).toBe('#e6e0d5')
  applyAppearance({ when: 'night', room: 'tide', contrast: 'higher' })
  expect(token('--ink-deep')).toBe('#ffffff')
})

// The root still shows day when the second choice comes, so that one is painted directly. The
// first fade paints later and must take the latest look, not the night it began with.
test('two choices in a row end with the last, also while the first still fades', async () => {
  applyAppearance({ when: 'day', room: 'standard', contrast: 'standard' })
  chooseAppearance({ when: 'night', room: 'standard', contrast: 'standard' })
  chooseAppearance({ when: 'day', room: 'standard', contrast: 'standard' })
  await expect.poll(() => root.hasAttribute('data-appearance-dim')).toBe(false)
  expect(root.dataset.palette).toBe('standard')
  expect(loadAppearance().when).toBe('day')
})

// With a transition of five seconds, the exact inks of Clay, #452d2a and #f3ead7, can be read at
// once only if the repaint finishes running transitions.
test('colours change at once, and transitions run again afterwards', async () => {
  const box = document.body.appendChild(document.createElement('div'))
  box.style.cssText = 'transition: color 5s; color: var(--ink)'
  applyAppearance({ when: 'day', room: 'clay', contrast: 'standard' })
  expect(getComputedStyle(box).color).toBe('rgb(69, 45, 42)')
  applyAppearance({ when: 'night', room: 'clay', contrast: 'standard' })
  expect(getComputedStyle(box).color).toBe('rgb(243, 234, 215)')
  await expect.poll(() => root.hasAttribute('data-theme-changing')).toBe(false)
  box.remove()
})

test('the bundled fonts load', async () => {
  const faces = await Promise.all([
    document.fonts.load('14px "Source Sans 3 Variable"'),
    document.fonts.load('italic 18px "Source Serif 4 Variable"'),
  ])
  expect(faces.flat().map(({ status }) => status)).toEqual(['loaded', 'loaded'])
})
