/*
 * Writes one state of the blob into its svg elements: the body, a copy at the other end while it
 * wraps, and the highlight. It keeps nothing between calls.
 */
import type { NavBand } from './navBand'
import { shapeOutline, shapePath } from './shapeOutline'
import { BLOB_RADIUS, type BlobState } from './stepBlob'

export interface BlobDrawing {
  layer: SVGSVGElement
  body: SVGPathElement
  /** Shows at the other end what overlaps an end. */
  copy: SVGPathElement
  highlight: SVGEllipseElement
}

export function drawBlob(
  { body, copy, highlight }: BlobDrawing,
  { x, shape, wrapping }: BlobState,
  { width, midY }: NavBand,
): void {
  const { points, halfWidth, halfHeight } = shapeOutline(shape, BLOB_RADIUS)
  // On a bar 480 wide with radius 11, a blob at 5 gets its copy at 485, and one at 476 at -4.
  const copyX = x - BLOB_RADIUS < 0 ? x + width : x - width
  body.setAttribute('d', shapePath(points, x, midY))
  if (wrapping) copy.setAttribute('d', shapePath(points, copyX, midY))
  const display = wrapping ? '' : 'none'
  if (copy.style.display !== display) copy.style.display = display

  // Once the middle has passed an end, the copy is the one in view, so the highlight goes there.
  const followed = wrapping && (x < 0 || x > width) ? copyX : x
  highlight.setAttribute('cx', (followed + shape.hx).toFixed(2))
  highlight.setAttribute('cy', (midY + shape.hy).toFixed(2))
  highlight.setAttribute('rx', Math.max(1, halfWidth * 0.34).toFixed(2))
  highlight.setAttribute('ry', Math.max(1, halfHeight * 0.26).toFixed(2))
}
