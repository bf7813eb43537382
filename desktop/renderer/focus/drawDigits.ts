import { drawGrid, type PixelGrid } from '../avatars/drawGrid'
import { PIXEL_PALETTE } from './pixelPalette'

/** Three cells wide and five high. */
const DIGIT_GLYPHS: Readonly<Record<string, PixelGrid>> = {
  '0': ['111', '1.1', '1.1', '1.1', '111'],
  '1': ['.1.', '11.', '.1.', '.1.', '111'],
  '2': ['111', '..1', '111', '1..', '111'],
  '3': ['111', '..1', '111', '..1', '111'],
  '4': ['1.1', '1.1', '111', '..1', '..1'],
  '5': ['111', '1..', '111', '..1', '111'],
  '6': ['111', '1..', '111', '1.1', '111'],
  '7': ['111', '..1', '..1', '..1', '..1'],
  '8': ['111', '1.1', '111', '1.1', '111'],
  '9': ['111', '1.1', '111', '..1', '111'],
  ':': ['...', '.1.', '...', '.1.', '...'],
  '-': ['...', '...', '111', '...', '...'],
}

/** Cells from one character to the next. */
const DIGIT_ADVANCE = 4

/** Writes a time; a character that the font lacks leaves its place empty. */
export function drawDigits(
  context: CanvasRenderingContext2D,
  text: string,
  x: number,
  y: number,
  cell: number,
  colour: string = PIXEL_PALETTE.d,
): void {
  for (const [index, character] of [...text].entries()) {
    const left = x + index * DIGIT_ADVANCE * cell
    drawGrid(context, DIGIT_GLYPHS[character] ?? [], left, y, cell, { 1: colour })
  }
}

export const digitsWidth = (text: string, cell: number): number =>
  Math.max(0, text.length * DIGIT_ADVANCE - 1) * cell
