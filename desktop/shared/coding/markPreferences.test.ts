/*
 * Reads preferences from a plain record that stands in for the page's storage, and compares them
 * with what an empty storage gives. Each row therefore names only the fields that differ from
 * these defaults.
 */
import { expect, test } from 'vitest'
import { changeMarkStyle, readMarkPreferences } from './markPreferences'

const KEY = 'kw-rta-annotation-view-v1'
const read = (stored: Record<string, string>) =>
  readMarkPreferences({ getItem: (key) => stored[key] ?? null })
const defaults = read({})

/**
 * In version 2 the colours "one" turn into "code" and followVoice is ignored, which leaves the
 * style. The text "null" parses, but reading a field of it throws, so the defaults return without
 * a look at the earlier key.
 */
const cases: [rule: string, stored: Record<string, string>, differs: object][] = [
  [
    'of version 2 lose what was no choice then',
    { [KEY]: '{"v":2,"style":"margin","colours":"one","followVoice":false}' },
    { style: 'margin' },
  ],
  [
    'of today are kept',
    { [KEY]: '{"v":4,"colours":"theme","followVoice":false,"quietReading":false,"style":"x"}' },
    { colours: 'theme', followVoice: false, quietReading: false },
  ],
  ['that are no record are the usual ones', { [KEY]: 'null', 'kw-rta-highlight': 'theme' }, {}],
  [
    'under the earlier key are taken over',
    { 'kw-rta-highlight': 'minimal' },
    { style: 'underline', lastVisible: 'underline', colours: 'one' },
  ],
]
for (const [rule, stored, differs] of cases) {
  test(`preferences ${rule}`, () => expect(read(stored)).toEqual({ ...defaults, ...differs }))
}

test('hidden marks remember how they were shown', () => {
  const margin = changeMarkStyle(defaults, 'margin')
  expect(changeMarkStyle(margin, 'hidden')).toMatchObject({
    style: 'hidden',
    lastVisible: 'margin',
  })
})
