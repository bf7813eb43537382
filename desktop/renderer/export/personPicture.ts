/*
 * Draws small square portraits on a canvas and returns them as PNG data URLs. Both exported
 * functions begin with the same tinted square and ring, then put a face or initials on top through
 * the context it returns. Without a 2D context, both answer with an empty string.
 */
import { isAvatarToken } from '../../shared/avatars/avatarTokens'
import type { TranscriptMeta } from '../../shared/study/projectRecords'
import { drawAvatar } from '../avatars/drawAvatar'
import { initials } from '../avatars/initials'
import { PICTURE_SIDE, pictureTint } from './pictureTint'

/** Pixels. */
const RING = 3

/** A rounded square with its ring wholly inside. */
function square({ fill, ring }: { fill: string; ring: string }) {
  const canvas = document.createElement('canvas')
  canvas.width = PICTURE_SIDE
  canvas.height = PICTURE_SIDE
  const context = canvas.getContext('2d')
  if (!context) return undefined
  // A stroke lies half on each side of its path. With a side of 192 and a ring of 3, the path runs
  // from 1.5 to 190.5, so the ring covers 0 to 192 and nothing is cut off.
  const side = PICTURE_SIDE - RING
  context.beginPath()
  context.roundRect(RING / 2, RING / 2, side, side, PICTURE_SIDE * 0.3)
  context.fillStyle = fill
  context.fill()
  context.lineWidth = RING
  context.strokeStyle = ring
  context.stroke()
  return { canvas, context }
}

function write(context: CanvasRenderingContext2D, name: string, font: string, ink: string): void {
  context.font = font
  context.fillStyle = ink
  context.textAlign = 'center'
  context.textBaseline = 'middle'
  // Slightly below the middle: 99.84 down instead of 96.
  context.fillText(initials(name), PICTURE_SIDE / 2, PICTURE_SIDE * 0.52)
}

/** The face of a participant, or their initials, as a PNG data URL; empty when the page can't draw. */
export function participantPicture(
  name: string,
  { avatar_id: token, color }: Pick<TranscriptMeta, 'avatar_id' | 'color'>,
): string {
  const drawn = square(pictureTint(color))
  if (!drawn) return ''
  const { canvas, context } = drawn
  if (isAvatarToken(token)) {
    // The face gets 186 pixels, starting 3 in from each edge, and the clip must be set before it
    // is drawn. Otherwise its square corners would cover the rounded ring.
    const side = PICTURE_SIDE - 2 * RING
    const face = document.createElement('canvas')
    drawAvatar(face, token, side, { smooth: true })
    context.beginPath()
    context.roundRect(RING, RING, side, side, PICTURE_SIDE * 0.28)
    context.clip()
    context.imageSmoothingEnabled = true
    context.drawImage(face, RING, RING, side, side)
  } else {
    write(context, name, '500 73px Georgia, Gelasio, serif', '#5c584f')
  }
  return canvas.toDataURL('image/png')
}

/** Always initials: the researcher's own face is in no document. */
export function interviewerPicture(name: string): string {
  const drawn = square({ fill: '#e7ecf2', ring: '#d6dee7' })
  if (!drawn) return ''
  write(drawn.context, name, '600 69px "Helvetica Neue", Arial, sans-serif', '#4b5d6e')
  return drawn.canvas.toDataURL('image/png')
}
