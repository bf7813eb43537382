/*
 * Holds the things of the game as letter drawings, and works out the clouds from circles. Both are
 * strings of rows, so inCells can colour them alike. Only the email is put together from several
 * drawings, where a later layer covers an earlier one.
 */
import { inCells, layered, mirrored } from './cells.mjs'

const CUP = `
...w...w.....
..w...w......
..w...w......
...w...w.....
..w...w......
.KKKKKKKKK...
KCNNNNNNNCK..
KCCCCCCCCCKK.
KCCCCCCCCCKCK
KCLLCCCLLCK.K
KCLLlClLLCK.K
KCClllllCCKCK
KCCCClCCCcKK.
KCCCCCCCccK..
.KccccccKK...
..KKKKKKK....
`
/**
 * The wave repeats every 7 cells and is 28 wide, so copies side by side join without a seam.
 */
const SQUIGGLE = `
..RR.....RR.....RR.....RR...
.RRRR...RRRR...RRRR...RRRR..
RR..RR.RR..RR.RR..RR.RR..RR.
R....RRR....RRR....RRR....RR
`
const BOOKS = `
...KKKKKKKKKKKKKKKK....
...KBBBYYBBBBBBBCCK....
...KbbbyybbbbbbbCCK....
.KKKKKKKKKKKKKKKKKKKK..
.KCCOOOOOOOOOOOOYYOOK..
.KCCOOOOOOOOOOOOYYOOK..
.KccooooooooooooyyooK..
KKKKKKKKKKKKKKKKKKKKKKK
KGGGYYYYYYYYYGGGGGGGCCK
KGGGGGGGGGGGGGGGGGGGCCK
KGGGYYYYYGGGGGGGGGGGCCK
KgggggggggggggggggggccK
KKKKKKKKKKKKKKKKKKKKKKK
`
const CABLE = `
....KKKKKKKK...........
..KKPPPPPPPPKK.........
.KPPPKKKKKKPPPK....KKKK
KPPKKppppppKKPPK.KKYYYK
KPPKppKKKKppKPPKKPPYYYK
KPPKKppppppKKPPKPPKKKKK
.KPPPKKKKKKPPPKPPK.....
..KKPPPPPPPPKKPPK......
....KKKKKPPPPPPK.......
........KKKKKKK........
`
const ENVELOPE = `
KKKKKKKKKKKKKKKKKKKKKKKKKK
KKCCCCCCCCCCCCCCCCCCCCCCKK
KCKCCCCCCCCCCCCCCCCCCCCKCK
KCCKKCCCCCCCCCCCCCCCCKKCCK
KCCCCKKCCCCCCCCCCCCKKCCCCK
KCCCCCCKKCCCCCCCCKKCCCCCCK
KCCCCCCCCKKCCCCKKCCCCCCCCK
KCCCCKKCCCCKKKKCCCCKKCCCCK
KCCCCKKCCCCCRRCCCCCKKCCCCK
KCCCCCCCCCCCRRCCCCCCCCCCCK
KCCCCCCCCCCCCCCCCCCCCCCCCK
KCCCCCCCCCKKKKKKCCCCCCCCCK
KCCCCCCCCKCCCCCCKCCCCCCCCK
KcCCCCCCCCCCCCCCCCCCCCCCcK
KccccccccccccccccccccccccK
KKKKKKKKKKKKKKKKKKKKKKKKKK
`
const MORTARBOARD = `
........BB..........
.....BBBBBBBB.......
..BBBBBBBBBBBBBB....
bbBBBBBBBBBBBBBBbbYY
..bbbbBBBBBBbbbb..Y.
....bbbbbbbbbb....Y.
....bbbbbbbbbb...YYY
....bbbbbbbbbb...YYY
`
/**
 * The left wing of the email, at columns 0 to 8; its mirror image takes 23 to 31. The envelope is
 * laid over both from row 14 on and hides their lower inner parts.
 */
const WING = `
.KKK.....
KWWWKK...
KWWWWWKK.
KwWWWWWWK
.KwWWWWWW
.KwwWWWWW
..KwwwWWW
...KKwwww
.....KKKK
`

/** Puffs with a flat foot, each a circle: its middle, the height of that, and its radius. */
function cloud(width, height, ...puffs) {
  const isCloud = (x, y) =>
    y < height && puffs.some(([left, top, radius]) => Math.hypot(x - left, y - top) < radius)
  const cells = Array.from({ length: height }, (_, y) =>
    Array.from({ length: width }, (_, x) => {
      if (!isCloud(x, y)) return '.'
      // The lowest two cells of a column are in the shade. In cloud-small, with 14 rows, column 13
      // is cloud from row 1 to 13: row 11 still has cloud two cells below and gets A, while rows
      // 12 and 13 get a.
      return isCloud(x, y + 2) ? 'A' : 'a'
    }).join(''),
  )
  return cells.join('\n')
}

/** What lies in the way or flies past, and what is picked up. */
export const pictures = inCells({
  coffee: CUP,
  squiggle: SQUIGGLE,
  books: BOOKS,
  cable: CABLE,
  'cloud-small': cloud(35, 14, [5, 10, 4.6], [13, 7, 6.6], [22, 8, 5.6], [29, 10, 4.6]),
  'cloud-long': cloud(
    60,
    13,
    [6, 11, 5.6],
    [15, 9, 6.6],
    [25, 7, 7],
    [34, 10, 6],
    [43, 8, 6.6],
    [53, 11, 5.6],
  ),
  email: layered(
    32,
    30,
    [WING, 0, 10],
    [mirrored(WING), 23, 10],
    [ENVELOPE, 3, 14],
    [MORTARBOARD, 7, 7],
  ),
})
