import { clamp } from '../../shared/plain/clamp'

/** Gives a canvas a size on the page, sharp on its screen, and a cleared context that counts in page pixels. */
export function fitCanvas(
  canvas: HTMLCanvasElement,
  width: number,
  height: number,
): CanvasRenderingContext2D | null {
  const density = clamp(Math.round(window.devicePixelRatio || 1), 1, 3)
  const backing = {
    width: Math.max(1, Math.round(width * density)),
    height: Math.max(1, Math.round(height * density)),
  }
  // Even the size it has would make the canvas anew.
  if (canvas.width !== backing.width) canvas.width = backing.width
  if (canvas.height !== backing.height) canvas.height = backing.height
  canvas.style.width = `${width}px`
  canvas.style.height = `${height}px`
  const context = canvas.getContext('2d')
  if (!context) return null
  context.setTransform(density, 0, 0, density, 0, 0)
  context.imageSmoothingEnabled = false
  context.clearRect(0, 0, width, height)
  return context
}

/** A context out of sight on which the same drawing gives the same pixels. */
export function offscreenLike(context: CanvasRenderingContext2D): CanvasRenderingContext2D | null {
  const canvas = document.createElement('canvas')
  canvas.width = context.canvas.width
  canvas.height = context.canvas.height
  const offscreen = canvas.getContext('2d')
  if (!offscreen) return null
  offscreen.setTransform(context.getTransform())
  offscreen.imageSmoothingEnabled = false
  return offscreen
}
