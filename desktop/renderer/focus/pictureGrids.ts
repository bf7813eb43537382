/*
 * Holds the pictures of the focus harvest as rows of letters, one letter to a cell, with the
 * colours kept apart in `PIXEL_PALETTE`, where the dot has none. `gridSize` gives a picture's size
 * in cells, which the card and the world multiply by a scale to place it. Adding a row or column
 * therefore moves what is laid out around the picture.
 */
import type { PixelGrid } from '../avatars/drawGrid'

/**
 * The inside has its own letter `i`, though its colour equals that of `g`, because `drawJar` fills
 * it: keep the two apart.
 */
export const JAR_GRID: PixelGrid = [
  '..LLLLLLLL..',
  '..llllllll..',
  '..LLLLLLLL..',
  '.GggggggggG.',
  'GgiiiiiiiigG',
  'GgiiiiiiiigG',
  'GgiiiiiiiigG',
  'GgiippppiigG',
  'GgiippppiigG',
  'GgiiiiiiiigG',
  'GgiiiiiiiigG',
  'GgiiiiiiiigG',
  'GgiiiiiiiigG',
  'GgiiiiiiiigG',
  '.GgiiiiiiigG',
  '..GGGGGGGG..',
]

/**
 * The door is the `d` cells in columns 7 and 8, rows 10 to 13, counted from 0. `worldLayout` sends
 * the bee home to it by a fixed 11 rows from the top.
 */
export const HIVE_GRID: PixelGrid = [
  '.....wwwwww.....',
  '....wwwwwwww....',
  '...wwwwwwwwww...',
  '..wwwwwwwwwwww..',
  '..wwwwwwwwwwww..',
  '.wwwwwwwwwwwwww.',
  '.WWWWWWWWWWWWWW.',
  'wwwwwwwwwwwwwwww',
  'wwwwwwwwwwwwwwww',
  'WWWWWWWWWWWWWWWW',
  'wwwwwwwddwwwwwww',
  'wwwwwwwddwwwwwww',
  '.wwwwwwddwwwwww.',
  '.wwwwwwddwwwwww.',
  '..LLLLLLLLLLLL..',
  '..LL........LL..',
]

export const FLOWER_GRID: PixelGrid = [
  '..ffff..',
  '.fFffFf.',
  'fffyyfff',
  'ffyyyyff',
  'fffyyfff',
  '.fFffFf.',
  '..ffff..',
  '...ss...',
  '...ss.e.',
  '.e.ssee.',
  '.eessee.',
  '..eess..',
  '...ss...',
  '...ss...',
]

export const FLOWER_TALL_GRID: PixelGrid = [
  '...v...',
  '..vvv..',
  '..vVv..',
  '.vvvvv.',
  '.vVvVv.',
  '..vvv..',
  '.vvVvv.',
  'vvVvVvv',
  '.vvvvv.',
  '.vVvVv.',
  '..VsV..',
  '...s...',
  '.e.s...',
  '.ees.e.',
  '..esee.',
  '...se..',
  '...s...',
  '...s...',
]

export const FLOWER_SMALL_GRID: PixelGrid = [
  '..ooo..',
  '.oOoOo.',
  'ooyyyoo',
  'oOyyyOo',
  '.ooooo.',
  '..OsO..',
  '...s...',
  '.e.s.e.',
  '..ese..',
  '...s...',
]

export const CLOUD_SMALL_GRID: PixelGrid = ['...ccc....', '.cccccccc.', 'cccccccccc', '.DDDDDDDD.']

export const CLOUD_LONG_GRID: PixelGrid = [
  '.....cccc.......',
  '...cccccccccc...',
  '.cccccccccccccc.',
  'cccccccccccccccc',
  '..DDDDDDDDDDDD..',
]

export const TREE_GRID: PixelGrid = [
  '...ttttt...',
  '..ttttttt..',
  '.ttttttttt.',
  'ttttttttttt',
  'ttttttttttt',
  'ttttttttttt',
  'tttttttttTt',
  'TtTtttTtTTT',
  '.TTTTTTTTT.',
  '..TTTTTTT..',
  '....lll....',
  '....lll....',
  '....lll....',
  '....LLL....',
]

export const BUSH_GRID: PixelGrid = [
  '..ttttt..',
  '.ttttttt.',
  'ttttttttt',
  'ttttttttt',
  'TTTTTTTTT',
]

export const GRASS_TUFT_GRID: PixelGrid = ['n.n', 'nNn', 'NNN']

export const TABLE_GRID: PixelGrid = [
  'wwwwwwwwwwwwww',
  'WWWWWWWWWWWWWW',
  '..WW......WW..',
  '..WW......WW..',
  '..WW......WW..',
  '..WW......WW..',
  '..WW......WW..',
  '..WW......WW..',
]

/**
 * The five rows of `q` are the surface that `SIGN_FACE` measures; change both together.
 */
export const SIGN_GRID: PixelGrid = [
  'LLLLLLLLLLLLLLLLLLLLLLLLLLLL',
  'LQQQQQQQQQQQQQQQQQQQQQQQQQQL',
  'LqqqqqqqqqqqqqqqqqqqqqqqqqqL',
  'LqqqqqqqqqqqqqqqqqqqqqqqqqqL',
  'LqqqqqqqqqqqqqqqqqqqqqqqqqqL',
  'LqqqqqqqqqqqqqqqqqqqqqqqqqqL',
  'LqqqqqqqqqqqqqqqqqqqqqqqqqqL',
  'LQQQQQQQQQQQQQQQQQQQQQQQQQQL',
  'LLLLLLLLLLLLLLLLLLLLLLLLLLLL',
]

/** Where the sign is written on, in its cells: as high as a digit. */
export const SIGN_FACE = { x: 2, y: 2, width: 24, height: 5 }

/**
 * The first row stands for all, so the rows of a grid need the same length. An empty grid is 0 by
 * 0.
 */
export const gridSize = (grid: PixelGrid) => ({ width: grid[0]?.length ?? 0, height: grid.length })
