/*
 * Checks finished pictures cell by cell, to pin down which layer ends up on top. Each case changes
 * a few parts of one plain person, turns them into a token and reads letters from the grid that
 * comes back.
 */
import { expect, test } from 'vitest'
import {
  type MadeToken,
  madeTokenId,
  TOKEN_HAIRS,
  type TokenHair,
} from '../../shared/avatars/avatarTokens'
import { cellAt } from './cells'
import { fineGrid } from './fineGrid'

const plain: MadeToken = {
  tone: 3,
  hair: 'none',
  hairColour: 'brown',
  cover: 'none',
  coverColour: 'blue',
  also: [],
  top: 'sage',
}

const draw = (worn: Partial<MadeToken>) => {
  // The parts go through the token's text, so a token that cannot be parsed back fails here and
  // not as a wrong letter.
  const grid = fineGrid(madeTokenId({ ...plain, ...worn }))
  if (!grid) throw new Error('This is no token.')
  return grid
}

/**
 * Rows 12 to 19 are those in which fineGrid wipes the outline. One 'k' left in these columns
 * counts as an outline, so a hidden ear must have none.
 */
const hasEarOutline = (hair: TokenHair, columns: number[]) =>
  draw({ hair })
    .slice(12, 20)
    .some((row) => columns.some((x) => row[x] === 'k'))

const hanging: TokenHair[] = ['wavy', 'long', 'curly', 'coily', 'locs', 'braids']
for (const hair of TOKEN_HAIRS) {
  const isCovered = hanging.includes(hair)
  test(`${hair} hair ${isCovered ? 'hides' : 'leaves'} the outline of the ears`, () => {
    expect(hasEarOutline(hair, [2, 3, 4])).toBe(!isCovered)
    expect(hasEarOutline(hair, [27, 28, 29])).toBe(!isCovered)
  })
}

/**
 * Columns and rows count from 0 on the doubled grid; '.' means that nothing is drawn there.
 */
const painted: [rule: string, worn: Partial<MadeToken>, x: number, y: number, letter: string][] = [
  ['a beanie lies over hair', { hair: 'curly', cover: 'beanie' }, 15, 5, 'c'],
  ['no curls stand out over a beanie', { hair: 'curly', cover: 'beanie' }, 7, 0, '.'],
  ['a headscarf hides all hair', { hair: 'coily', cover: 'headscarf' }, 1, 5, '.'],
  ['a headscarf lies over a hearing aid', { cover: 'headscarf', also: ['aid'] }, 27, 15, 's'],
  ['a scarf lies over a beard', { also: ['beard', 'scarf'] }, 15, 24, 's'],
  ['a headband lies over hair', { hair: 'fringe', also: ['headband'] }, 15, 6, 'x'],
  ['glasses lie over headphones', { also: ['glasses', 'headphones'] }, 4, 13, 'g'],
]
for (const [rule, worn, x, y, letter] of painted) {
  test(rule, () => expect(cellAt(draw(worn), x, y)).toBe(letter))
}
