import { themeHue } from './themeHues'

/** What a code can be coloured with; the names are shown. */
const CODE_SWATCHES = [
  ['Clay', '#9a4a3b'],
  ['Slate blue', '#4a6d8c'],
  ['Ochre', '#7a6428'],
  ['Plum', '#6d4a8c'],
  ['Dusty teal', '#397976'],
  ['Rose', '#a24e70'],
  ['Sienna', '#a0603a'],
  ['Indigo', '#545c9a'],
  ['Warm brown', '#8c6d4a'],
  ['Mulberry', '#8a4a78'],
] as const

const AUTO_COLOURS: readonly string[] = CODE_SWATCHES.map(([, colour]) => colour)

/** For codes from before codes had colours, by the slot of their id. */
const LEGACY_SWATCHES = [
  '#5f7457',
  '#7a6428',
  '#9a4a3b',
  '#4a6d8c',
  '#6d4a8c',
  '#8c6d4a',
  '#397976',
  '#a24e70',
]

type Stored = string | null | undefined

export const savedCodeColour = (codeId: string, stored: Stored): string =>
  stored?.trim() || (LEGACY_SWATCHES[themeHue(codeId)] as string)

/** The first colour that no code has, else the one that the fewest have. */
export function nextCodeColour(existing: readonly Stored[]): string {
  const used = existing.map((colour) => colour?.trim().toLowerCase())
  const uses = (colour: string) => used.filter((other) => other === colour).length
  return AUTO_COLOURS.reduce((best, colour) => (uses(colour) < uses(best) ? colour : best))
}

/** The colours to choose from, led by the present one when it is none of them. */
export function swatchChoices(current: string): (readonly [label: string, colour: string])[] {
  const colour = current.trim().toLowerCase()
  if (!colour || AUTO_COLOURS.includes(colour)) return [...CODE_SWATCHES]
  return [['Current colour', colour], ...CODE_SWATCHES]
}
