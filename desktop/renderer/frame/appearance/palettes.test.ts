/*
 * Guards the palettes' colours: a few fixed values for the first palette, and least contrasts for
 * every one.
 */
import { expect, test } from 'vitest'
import { contrastRatio } from './colour'
import { palettes } from './palettes'

test('Paper by day has the borders it was given, and the first control border that stands out', () => {
  expect(palettes[0]?.tokens).toMatchObject({
    '--border': '#e3ddd1',
    '--control-border': '#898883',
    '--accent-strong': '#4a5d44',
  })
})

// By day the inset paper is the darkest of the three, so dark ink has its hardest ground there.
// `--ink-faint` is held to the plain paper only.
for (const { name, tokens } of palettes) {
  test(`${name} can be read`, () => {
    const ratio = (ink: string, ground: string) =>
      contrastRatio(tokens[ink] ?? '', tokens[ground] ?? '')
    expect(ratio('--ink', '--paper-inset')).toBeGreaterThan(7)
    expect(ratio('--ink-soft', '--paper-inset')).toBeGreaterThan(4.5)
    expect(ratio('--ink-faint', '--paper')).toBeGreaterThan(4.5)
    expect(ratio('--accent-ink', '--accent')).toBeGreaterThan(4.5)
    expect(ratio('--control-border', '--paper-inset')).toBeGreaterThan(3)
  })
}
