import { hexText, mixInto, plainHex, type Rgb, rgb } from '../../shared/plain/colourMath'

/** Pixels along each side of a picture in a document. */
export const PICTURE_SIDE = 192

const WHITE: Rgb = [255, 255, 255]
const INSET = '#f0ece4'
const BORDER = '#d9d2c5'

/** The square behind a participant's face or initials, in the pale colour of their interview. */
export function pictureTint(colour: string | null | undefined): { fill: string; ring: string } {
  const known = plainHex(colour ?? '')
  if (!known) return { fill: INSET, ring: BORDER }
  return {
    fill: hexText(mixInto(rgb(known), WHITE, 0.22)),
    ring: hexText(mixInto(rgb(known), rgb(BORDER), 0.45)),
  }
}
