/*
 * Holds coarse pictures of hair, covers, beard and scarf as rows of letters, where each letter is
 * a key into the palette and "." leaves a cell empty. A row's place in the array is its y and a
 * letter's place in the row is its x, so leading blank rows and dots are what put a shape in
 * position. The tables at the end match the words of a made token to these layers, while presets
 * pick layers directly.
 */
import type { MadeToken } from '../../shared/avatars/avatarTokens'
import type { PixelGrid } from './drawGrid'

/** Side of a coarse layer in cells. Missing rows and cells are empty. */
export const AVATAR_CELLS = 16

/**
 * With no rows it draws nothing. A shaved head still needs a layer, because `MADE_HAIR` must have
 * an entry for every kind of hair.
 */
export const BALD: PixelGrid = []

export const CROPPED: PixelGrid = [
  '',
  '',
  '.....hhhhhh.....',
  '...hhdhhhdhhh...',
  '...h........h...',
]

/**
 * Rows may end early, since missing cells are empty. Dots on the left can't be dropped:
 * "....hhhhhhhh" fills columns 4 to 11, and without them the hair would move to the left edge.
 */
export const SHORT: PixelGrid = [
  '',
  '....hhhhhhhh',
  '...hhhhdhhhhh',
  '..hhhhhdhhhhhh',
  '..hh........hh',
]

export const FRINGE: PixelGrid = [
  '',
  '....hhhhhhhh....',
  '...hhhhhhhhhh...',
  '..hhhdhhhhdhhh..',
  '..hhhdhhdhdhhh..',
  '..h..........h..',
]

export const WAVY: PixelGrid = [
  '',
  '....hhhhhhhh....',
  '...hhhhhdhhhhh..',
  '..hhhhhdhhhhhh..',
  '..hhhhh....hhh..',
  '.hhh........hhh.',
  '.hdh........hdh.',
  '..hh........hh..',
  '..hh........hh..',
  '.hhh........hhh.',
  '.hdhh......hhdh.',
  '..hh........hh..',
]

export const LONG: PixelGrid = [
  '',
  '....hhhhhhhh....',
  '...hhhhdhhhhh...',
  '..hhhhhdhhhhhh..',
  '..hhhh....hhhh..',
  '..hh........hh..',
  '..hd........dh..',
  '..hh........hh..',
  '..hh........hh..',
  '..hd........dh..',
  '..hh........hh..',
  '..hh........hh..',
]

/**
 * The knot takes rows 0 and 1, columns 6 to 9, so there is no room to move this layer up.
 */
export const BUN: PixelGrid = [
  '......hhhh......',
  '......hhhh......',
  '....hhhhdhhh....',
  '...hhdhhhhdhh...',
  '...hh......hh...',
]

export const CURLY: PixelGrid = [
  '...hhh.hh.hhh...',
  '..hhdhhhhhdhhh..',
  '.hhhhdhhdhhdhhh.',
  '.hhdhhhhhdhhhhh.',
  '..hhdh.hh.hdhh..',
  '.hhh........hhh.',
  '.hh..........hh.',
]

/**
 * Rows 2 to 4 use all 16 columns, so a shift to either side would cut hair off.
 */
export const COILY: PixelGrid = [
  '...hhhhhhhhhh...',
  '.hhhhdhhhhdhhhh.',
  'hhhdhhhhdhhhhdhh',
  'hhhhhhdhhhhhhhhh',
  'hhdhhh....hhhdhh',
  '.hhh........hhh.',
  '.hhh........hhh.',
]

/**
 * From row 9 each side grows from two cells to three, and the gaps in row 12 part the ends.
 */
export const LOCS: PixelGrid = [
  '',
  '....hhhhhhhh....',
  '...hhdhhhhdhh...',
  '..hhhdhhhhdhhh..',
  '..hhhh....hhhh..',
  '..hd........dh..',
  '..hh........hh..',
  '..hd........dh..',
  '..hh........hh..',
  '..hdh......hdh..',
  '..hhh......hhh..',
  '..hdh......hdh..',
  '..h.h......h.h..',
]

/**
 * Below the head, rows of "d" and "h" take turns, and this change of shade is what makes the
 * plaits visible.
 */
export const BRAIDS: PixelGrid = [
  '',
  '....hhhhhhhh....',
  '...hdhdhhdhdh...',
  '..hhdhdhhdhdhh..',
  '..hhhh....hhhh..',
  '..dd........dd..',
  '..hh........hh..',
  '..dd........dd..',
  '..hh........hh..',
  '..dd........dd..',
  '..hh........hh..',
  '...d........d...',
]

/**
 * The last row holds two cells of "h", so hair shows under the brim and the hair colour matters
 * even when the token's hair is "none".
 */
export const BEANIE: PixelGrid = [
  '......nnnn......',
  '....cccccccc....',
  '..cccncccccncc..',
  '..ccncccccccnc..',
  '..nnnnnnnnnnnn..',
  '..h..........h..',
]

/**
 * Uses "s" and "w", the letters of the neck scarf, where the other covers use "c" and "n". A
 * palette must therefore give the scarf colour for it, not just the cover colour.
 */
export const HEADSCARF: PixelGrid = [
  '',
  '....ssssssss....',
  '...ssssssssss...',
  '..ssswwwwwwsss..',
  '..skw......wks..',
  '.ssk........kss.',
  '.ssk........kss.',
  '.ssk........kss.',
  '.ssk........kss.',
  '.ssk........kss.',
  '..sks......sks..',
  '..ssss....ssss..',
  '..ssswwwwwwsss..',
  '.ssssssssswssss.',
]

export const TURBAN: PixelGrid = [
  '....cccccccc....',
  '...ccccncccnc...',
  '..ccccncccnccc..',
  '..cccncccncccn..',
  '..nnnnnnnnnnnn..',
]

const SMALL_CAP: PixelGrid = ['', '......cccc', '.....cccccc']

/**
 * Eight blank rows put the beard in rows 8 to 11. It has a letter of its own, though the palette
 * gives "b" the same colour as the hair.
 */
export const BEARD: PixelGrid = [
  '',
  '',
  '',
  '',
  '',
  '',
  '',
  '',
  '...b........b...',
  '...bbbbbbbbbb...',
  '....bbb..bbb....',
  '....bbbbbbbb....',
]

/**
 * Twelve blank rows put it in rows 12 to 14, with one end hanging in the last row, to the right of
 * the middle.
 */
export const NECK_SCARF: PixelGrid = [
  '',
  '',
  '',
  '',
  '',
  '',
  '',
  '',
  '',
  '',
  '',
  '',
  '...ssssssssss...',
  '..swwsswwsswws..',
  '.........sws....',
]

/** These three only mark what a token wears: their pictures are finer than a layer can hold. */
export const GLASSES: PixelGrid = ['glasses']
export const MOUSTACHE: PixelGrid = ['moustache']
export const HEARING_AID: PixelGrid = ['aid']

/**
 * The Record type demands a layer for every hair a token can have, so a new kind of hair does not
 * compile until it is added here.
 */
export const MADE_HAIR: Record<MadeToken['hair'], PixelGrid> = {
  none: BALD,
  cropped: CROPPED,
  short: SHORT,
  fringe: FRINGE,
  wavy: WAVY,
  long: LONG,
  bun: BUN,
  curly: CURLY,
  coily: COILY,
  locs: LOCS,
  braids: BRAIDS,
}

/**
 * "none" has no entry, so a caller must rule it out before looking up a cover.
 */
export const MADE_COVER: Record<Exclude<MadeToken['cover'], 'none'>, PixelGrid> = {
  beanie: BEANIE,
  headscarf: HEADSCARF,
  turban: TURBAN,
  cap: SMALL_CAP,
}
