/*
 * Turns short words and symbols into the signs of the game. Text becomes letter cells, which get a
 * border or are laid on a board, and inCells adds the colours at the end. Every step before that
 * takes and returns a string of rows, so the steps can be nested freely.
 */
import { inCells, layered, rows } from './cells.mjs'

// Letters are five cells wide and seven high, each drawn as rows of bits.
const LETTERS = {
  A: '01110 10001 10001 11111 10001 10001 10001',
  C: '01110 10001 10000 10000 10000 10001 01110',
  E: '11111 10000 10000 11110 10000 10000 11111',
  G: '01110 10001 10000 10111 10001 10001 01110',
  H: '10001 10001 10001 11111 10001 10001 10001',
  I: '111 010 010 010 010 010 111',
  L: '10000 10000 10000 10000 10000 10000 11111',
  M: '10001 11011 10101 10101 10001 10001 10001',
  N: '10001 11001 10101 10101 10011 10001 10001',
  O: '01110 10001 10001 10001 10001 10001 01110',
  P: '11110 10001 10001 11110 10000 10000 10000',
  R: '11110 10001 10001 11110 10100 10010 10001',
  S: '01111 10000 10000 01110 00001 00001 11110',
  T: '11111 00100 00100 00100 00100 00100 00100',
  V: '10001 10001 10001 10001 10001 01010 00100',
  Y: '10001 10001 01010 00100 00100 00100 00100',
  0: '01110 10001 10011 10101 11001 10001 01110',
  1: '010 110 010 010 010 010 111',
  '+': '00000 00100 00100 11111 00100 00100 00000',
  '!': '1 1 1 1 1 0 1',
  ' ': '000 000 000 000 000 000 000',
}

function words(text, colour) {
  // A character that LETTERS lacks throws here, as a small letter or a 2 would, and an empty text
  // throws on the next line.
  const letters = [...text].map((letter) => LETTERS[letter].split(' '))
  return letters[0]
    .map((_, y) => letters.map((letter) => letter[y]).join('0'))
    .map((bits) => bits.replaceAll('0', '.').replaceAll('1', colour))
    .join('\n')
}

/** The same shape in one colour, a cell larger all around. */
function outlined(drawing, colour) {
  const lines = rows(drawing)
  const [width, height] = [lines[0].length, lines.length]
  const shape = drawing.replaceAll(/[^.\n]/g, colour)
  // Nine copies, each moved by 0 to 2 cells, make the border, and the drawing then covers the
  // middle one.
  const around = [-1, 0, 1].flatMap((x) => [-1, 0, 1].map((y) => [shape, 1 + x, 1 + y]))
  return layered(width + 2, height + 2, ...around, [drawing, 1, 1])
}

/** A board with rounded corners, lit from above. */
function board(width, height, { face, light, shade }) {
  const row = (edge, fill) =>
    edge + fill.repeat(width - 2 * edge.length) + [...edge].reverse().join('')
  // Two rows above and three below leave height - 5 for the face, which is 14 of 19.
  return [
    row('..', 'K'),
    row('.K', light),
    ...Array(height - 5).fill(row('K', face)),
    row('K', shade),
    row('.K', shade),
    row('..', 'K'),
  ].join('\n')
}

function button(text, symbol) {
  const label = words(text, 'C')
  // The label starts at column 20 and keeps 8 cells free behind it. START is 29 wide, five letters
  // of 5 and four gaps, so its button has 57.
  const width = rows(label)[0].length + 28
  const green = { face: 'd', light: 'g', shade: 'k' }
  return layered(width, 19, [board(width, 19, green), 0, 0], [symbol, 7, 5], [label, 20, 6])
}

const PLAY = `
CC.......
CCCC.....
CCCCCC...
CCCCCCCC.
CCCCCCCCC
CCCCCCCC.
CCCCCC...
CCCC.....
CC.......
`
const AGAIN = `
..CCCC..C
.CC..CCCC
CC....CCC
CC...CCCC
CC.......
CC.....CC
CC.....CC
.CC...CC.
..CCCCC..
`
const STAR = `
....Y....
....Y....
...YYY...
YYYYYYYYY
.YYYYYYY.
..YYYYY..
..YYYYY..
.YYY.YYY.
.Y.....Y.
`

/**
 * The places in high-score fit its text: with the border it is 59 wide and fills columns 14 to 72,
 * three cells from either star. Other words need other numbers.
 */
export const pictures = inCells({
  score: layered(26, 11, [outlined(words('+100', 'Y'), 'N'), 1, 1]),
  start: button('START', PLAY),
  retry: button('PLAY AGAIN', AGAIN),
  'game-over': outlined(words('GAME OVER', 'C'), 'K'),
  'high-score': layered(
    87,
    13,
    [outlined(STAR, 'N'), 0, 1],
    [outlined(words('HIGH SCORE!', 'Y'), 'N'), 14, 2],
    [outlined(STAR, 'N'), 76, 1],
  ),
})
