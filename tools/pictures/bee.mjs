/** The bee of the focus harvest and of the game. She looks to the left. */
const palette = {
  k: '#3b2a1a', // outline, stripes and eye
  K: '#5b4128', // stripes where the light falls
  b: '#f7d980', // light honey
  h: '#edb045', // honey
  H: '#cf8a2a', // honey in the shade
  p: '#e59a86', // cheek
  o: '#fffaf0', // glint
  w: '#eef6f8e0', // wing
  W: '#9fb9c6', // edge of a wing
}

/**
 * The flying bee without her wings, 30 cells wide and 28 rows high. A dot is an empty cell. The
 * size of every flying picture comes from here, as lay goes through these rows: wing cells outside
 * them would be lost.
 */
const BODY = [
  '..............................',
  '..............................',
  '..............................',
  '..............................',
  '..............................',
  '..............................',
  '..............................',
  '..............................',
  '..............................',
  '..kk...kk.....................',
  '..kkk..kkk....................',
  '....k....k....................',
  '.....k...kkkkkkkkk............',
  '.....kkkkbbbKKKbbbkk..........',
  '....kbbbbbbbKKKbbbbKkk........',
  '...kbbbbbbbbbKKKbbbKKKk.......',
  '..kbbhhhhhhhhkkkhhhhkkkk......',
  '..kbhhkkhhhhhkkkhhhhkkkhk.....',
  '..khhhkohhhhhkkkhhhhkkkhkk....',
  '..khhhkkhhhhhkkkhhhhkkkhkkkk..',
  '..khhhkkhhhhhkkkhhhhkkkhkk....',
  '..khpphhhhhhhkkkhhhhkkkHk.....',
  '..kHpphhhhhhhkkkhhhhkkkk......',
  '...kHHHhhhhhkkkhhhhkkkk.......',
  '....kHHHHHHHkkkHHHHkkk........',
  '.....kkkHHHHkkkHHHkk..........',
  '........kkkkkkkkkk............',
  '..............................',
]

/**
 * Wings have no offset of their own: lay matches them to BODY cell by cell, so the dots hold them
 * in place. The list may end early. It has 16 rows, and from row 16 on, counted from 0, the body
 * stays as it is.
 */
const WINGS_UP = [
  '............WWW......WWW......',
  '...........WwwwW....WwwwW.....',
  '..........WwwwwwW..WwwwwwW....',
  '..........WwwwwwW.WwwwwwwW....',
  '..........WwwwwwWWwwwwwwwW....',
  '..........WwwwwwWWwwwwwwwW....',
  '..........WwwwwwWwwwwwwwwW....',
  '...........WwwwwWwwwwwwwW.....',
  '...........WwwwwWwwwwwwwW.....',
  '...........WwwwwWwwwwwwW......',
  '............WwwwWwwwwwwW......',
  '............WwwwWwwwwwW.......',
  '.............WwwWwwwwW........',
  '..............WwwwwwW.........',
  '..............WwwwwW..........',
  '...............WWWW...........',
]

/**
 * Five empty rows push the wings down to row 5. Their lowest edge covers columns 15 to 18, as in
 * WINGS_UP, so that they turn about one place on her back.
 */
const WINGS_LEVEL = [
  '..............................',
  '..............................',
  '..............................',
  '..............................',
  '..............................',
  '.....................WWWWW....',
  '...........WWWW....WWwwwwwW...',
  '..........WwwwwWWWWwwwwwwwwW..',
  '..........WwwwwwwWwwwwwwwwwW..',
  '..........WwwwwwwWwwwwwwwwW...',
  '...........WwwwwwWwwwwwwwW....',
  '............WwwwwWwwwwwWW.....',
  '.............WwwwwWwwWW.......',
  '..............WwwwwWW.........',
  '...............WWWW...........',
]

/**
 * Eleven empty rows put the upper edge at row 11, again from column 15. A wing cell replaces the
 * letter of the body, so the two colours do not mix.
 */
const WINGS_DOWN = [
  '..............................',
  '..............................',
  '..............................',
  '..............................',
  '..............................',
  '..............................',
  '..............................',
  '..............................',
  '..............................',
  '..............................',
  '..............................',
  '...............WWWWWW.........',
  '..............WwwwwwwWWW......',
  '..............WwwwwwwwwwWW....',
  '..............WwwwwwwwwwwwW...',
  '...............WwwwwwwwwwwwW..',
  '................WwwwwwwwwwwW..',
  '.................WWwwwwwwwwW..',
  '...................WWwwwwwW...',
  '.....................WWWWW....',
]

/**
 * Drawn whole, with wings and legs, so it needs no lay and can have its own size: 23 cells by 22
 * rows. The feet stand on the last row, which is empty in BODY.
 */
const RESTING = [
  '.......................',
  '.......................',
  '.......................',
  '..............WWWWWW...',
  '............WWwwwwwwW..',
  '.kk..kk....WwwwwwwwwW..',
  '.kkk.kkk..WwwwwwwwwwW..',
  '...k...k.WwwwwwwwwwW...',
  '...kkkkkkWwwwwwwwWW....',
  '..kbbbbbbKWwwwWWWkk....',
  '.kbbbbbbbbKWWWbbKKKk...',
  '.kbhhhhhhhkkkhhhkkkkk..',
  'kbhhhhhhhhkkkhhhkkkhk..',
  'khkhhkhhhhkkkhhhkkkhkk.',
  'khhkkhhhhhkkkhhhkkkhkkk',
  'khpphhhhhhkkkhhhkkkHk..',
  'kHpphhhhhhkkkhhhkkkk...',
  '.kHHHhhhhkkkhhhkkkk....',
  '..kkHHHHHkkkHHHkkk.....',
  '....kkkkkkkkkkkk.......',
  '.....k..k....k.........',
  '....kk.kk...kk.........',
]

/** What lies above covers what is below, except where it is empty. */
const lay = (above, below) =>
  below.map((row, y) =>
    [...row].map((letter, x) => ((above[y]?.[x] ?? '.') === '.' ? letter : above[y][x])).join(''),
  )

/**
 * Each key becomes a file name in make.mjs, where an equal key from a later module would win. The
 * palette comes along because COLOURS gives the same letters other meanings: b is a book's cloth
 * there, and H is missing.
 */
export const pictures = {
  'bee-up': { rows: lay(WINGS_UP, BODY), palette, cell: 2 },
  'bee-bank': { rows: lay(WINGS_LEVEL, BODY), palette, cell: 2 },
  'bee-down': { rows: lay(WINGS_DOWN, BODY), palette, cell: 2 },
  bee: { rows: RESTING, palette, cell: 2 },
}
