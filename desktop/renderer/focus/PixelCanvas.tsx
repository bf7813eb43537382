import { useLayoutEffect, useRef } from 'react'
import { useDevicePixelRatio } from '../avatars/useDevicePixelRatio'
import { fitCanvas } from './fitCanvas'
import type { Rectangle } from './worldLayout'

interface PixelCanvasProps {
  box: Rectangle
  /** Called anew whenever it is another function. */
  draw: (context: CanvasRenderingContext2D) => void
  className?: string
}

/** A part of the world that is painted by itself. */
export function PixelCanvas({ box: { x, y, width, height }, draw, className }: PixelCanvasProps) {
  const canvas = useRef<HTMLCanvasElement>(null)
  const ratio = useDevicePixelRatio()
  // biome-ignore lint/correctness/useExhaustiveDependencies: another screen needs another bitmap.
  useLayoutEffect(() => {
    const context = canvas.current && fitCanvas(canvas.current, width, height)
    if (context) draw(context)
  }, [width, height, draw, ratio])
  return <canvas ref={canvas} className={className} style={{ left: x, top: y }} />
}
