/*
 * Builds each pose of the runner by stacking small letter drawings in one grid. The layers go from
 * back to front, so their order decides what the body hides: arms drawn with p are on the far side
 * and come before it, those with P after it. Blank lines are dropped when a drawing is read, so an
 * empty row has to be written as dots.
 */
import { inCells, layered, leaning } from './cells.mjs'

// The runner: a small tape recorder with headphones, and a sprout that says how it feels.

const HEAD = `
....KKKKPPKKKKKK..
..KKhhhPPhhhhhGKK.
.KhhGGPPGGGGGGGGgK
.KhGGPPGSSSSSSSSgK
KhGGGPPSSSSSSSSSSK
KhGPPPPSSSSSSSSSSK
KGPPPPPPSSSSSSSSSK
KGPPppPPSSSSSSSSSK
KGPPppPPSSSSSSSSSK
KGgPPPPSSSSSSSSSSK
.KggPPGGSSSSSSSSgK
.KKgggggggggggggKK
...KKKKKKKKKKKKK..
`
const AWAKE = `
..EE..EE
..EE..EE
..EE..EE
........
.....OO.
`
const GLAD = `
........
.E....E.
E.E..E.E
........
...OOO..
`
const LOW = `
........
..EE..EE
..EE..EE
........
....OOO.
`
const HURT = `
E......E
.EE..EE.
E......E
...OO...
...OO...
`
const DIZZY = `
E.E..E.E
.E....E.
E.E..E.E
........
..O.O.O.
`
/**
 * A face has 8 cells by 5 rows and lands on columns 8 to 15 and rows 5 to 9, which are all screen
 * in HEAD. One of ten cells would paint over the outline.
 */
const head = (face) => layered(18, 13, [HEAD, 0, 0], [face, 8, 5])

/**
 * In every pose the last row of the sprout falls on the first row of the head, so that no gap
 * shows between them.
 */
const SPROUT = `
.LL...LL.
LLLl.LLLL
.lLl.lLl.
...lll...
....l....
`
const BLOWN_BACK = `
.LLL.....
LLLLL.LL.
..llLLLLl
....llll.
.....l...
`
const HANGING = `
...lll...
.LLl.lLL.
LLL...LLL
LL.....LL
`

const BODY = `
.KKKKKKKKKK.
KCCCCCCCCCcK
KCKKKCCKKKcK
KCKOKCCKOKcK
KCKKKCCKKKcK
KCCCCCCCCCcK
KcccccccccoK
.KKKKKKKKKK.
`

const ARM_BEHIND = `
..PP
.PPP
PPP.
PP..
`
const ARM_AHEAD = `
p...
ppp.
.ppp
..pp
`
const ARM_DOWN = `
.PP
PPP
PP.
PP.
`
const ARM_WAVING = `
...pp
..ppp
..pp.
.pp..
pp...
`

const PASSING = `
....pp.PP...
...pp..PP...
.opp...PP...
ooo....PP...
oo.....PP...
o......OOO..
.......OOOOO
.......KKKKK
`
const EXTENDED = `
.....pp..PP.......
....pp....PP......
...pp......PP.....
..pp........PP.OO.
.op..........POOOK
oo............OOK.
.o.............K..
`
const PUSHING = `
.....PP.pppp....
....PP....ppp...
....PP.....pp...
...PP......pp...
..PP.......ooo..
.OPP.......oooo.
.OOO............
..KOO...........
`
const STANDING = `
.PP...pp...
.PP...pp...
.PP...pp...
.PP...pp...
.PP...pp...
.OOO..ooo..
.OOOO.oooo.
.KKKK.KKKK.
`
const TUCKED = `
.PP...ppp...
..PP...ppp..
.OOOP...ooo.
.OOOO...oooo
.KKK....KKK.
`
const CROUCHING = `
.OOO.......ooo..
OOOOO.....ooooo.
KKKKK.....KKKKK.
`
/**
 * For the fall that goes with these legs, leaning moves the top of 20 rows by 19 * 0.45, rounded
 * to 9 cells. The head starts at column 10, so nothing of it is cut off.
 */
const KICKED_UP = `
.......OO.
PPP..PPOOO
PPPPPPPOOO
..PPPP....
`
const SITTING = `
.........OO.
PPPPPPPP.OOO
ppppppppPOOO
.KKKKKKK.KK.
`
const STARS = `
...Y...........Y...
..YYY....Y....YYY..
...Y....YYY....Y...
.........Y.........
`

/**
 * The legs end on row 32, the ground, and bob lowers all the rest. EXTENDED has 7 rows and starts
 * at 26, so its bob of 1 brings the body's last row from 24 to 25 and closes the gap: rows of legs
 * and bob add up to 8. Only ARM_AHEAD is put behind the body; another far arm would land in front.
 */
const running = (legs, bob, ...arms) =>
  layered(
    28,
    33,
    ...arms.filter(([arm]) => arm === ARM_AHEAD).map(([arm, x, y]) => [arm, x, y + bob]),
    [legs, 28 / 2 - 8, 33 - legs.trim().split('\n').length],
    [BODY, 7, 17 + bob],
    ...arms.filter(([arm]) => arm !== ARM_AHEAD).map(([arm, x, y]) => [arm, x, y + bob]),
    [head(AWAKE), 4, 4 + bob],
    [BLOWN_BACK, 6, bob],
  )

/** From name to drawing. The lowest row is the ground, and the body stands 8 to 19 cells from the left. */
export const pictures = inCells({
  'run-passing': running(PASSING, 0, [ARM_DOWN, 5, 19]),
  'run-extended': running(EXTENDED, 1, [ARM_AHEAD, 18, 18], [ARM_BEHIND, 4, 19]),
  'run-push-off': running(PUSHING, 0, [ARM_AHEAD, 18, 19], [ARM_BEHIND, 4, 19]),
  'run-greeting': layered(
    28,
    33,
    [ARM_WAVING, 19, 15],
    [STANDING, 7, 25],
    [BODY, 7, 18],
    [ARM_DOWN, 5, 20],
    [head(GLAD), 4, 5],
    [SPROUT, 8, 1],
  ),
  jump: layered(
    28,
    31,
    [ARM_WAVING, 19, 15],
    [TUCKED, 7, 25],
    [BODY, 7, 18],
    [ARM_BEHIND, 4, 19],
    [head(AWAKE), 4, 5],
    [SPROUT, 8, 1],
  ),
  duck: layered(28, 19, [CROUCHING, 5, 16], [BODY, 7, 10], [head(LOW), 4, 3], [HANGING, 8, 0]),
  hit: leaning(
    layered(
      34,
      33,
      [ARM_WAVING, 22, 16],
      [EXTENDED, 8, 26],
      [BODY, 10, 19],
      [head(HURT), 7, 6],
      [SPROUT, 11, 2],
    ),
    0.2,
  ),
  tip: layered(
    34,
    24,
    [KICKED_UP, 20, 14],
    [leaning(layered(30, 20, [BODY, 15, 12], [head(HURT), 10, 0]), 0.45), 0, 4],
    [SPROUT, 2, 0],
  ),
  dazed: layered(
    30,
    28,
    [SITTING, 16, 24],
    [BODY, 7, 20],
    [head(DIZZY), 4, 8],
    [HANGING, 8, 5],
    [STARS, 3, 0],
  ),
})
