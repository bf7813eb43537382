import { expect, test } from 'vitest'
import { withoutThemes } from './withoutThemes'

const lines: [line: string, left?: string][] = [
  ['PET created: "Her "small" garden"', 'PET created: "…"'],
  ['PET renamed: "Her garden" → "Her hedge"', 'PET renamed: "…" → "…"'],
  ['Case theme "Her hedge" moved to "Outside".', 'Case theme "…" moved to "Outside".'],
  ['Case theme "Her hedge" removed from its GET.', 'Case theme "…" removed from its GET.'],
  [
    'PET built from selected experiential statements: "Her hedge" (2 statements).',
    'PET built from selected experiential statements: "…" (2 statements).',
  ],
  [
    'Experiential statement moved from "Not yet in a theme" to "Her hedge".',
    'Experiential statement moved from "Not yet in a theme" to "…".',
  ],
  ['PET deleted: "Her hedge"', 'PET deleted: "…"'],
  ['PET created: "A boat"'],
  ['PET renamed: "A boat" → "The boat"'],
  ['GET created: "Outside"'],
  ['code created: "Her hedge"'],
]
test('the audit trail keeps the themes of others alone', () => {
  const trail = (column: 0 | 1) =>
    lines.map((line) => `- 2027-01-01T10:00:00.000Z: ${line[column] ?? line[0]}`).join('\n')
  expect(withoutThemes(trail(0), ['The boat', 'Outside'])).toBe(trail(1))
})
