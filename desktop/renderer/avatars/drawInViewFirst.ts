/** Canvases that wait for their picture, each once, with its latest drawing. */
const waiting = new Map<HTMLCanvasElement, () => void>()
let isScheduled = false

function isInView(canvas: HTMLCanvasElement): boolean {
  const { top, bottom, left, right } = canvas.getBoundingClientRect()
  return bottom > 0 && top < innerHeight && right > 0 && left < innerWidth
}

function drawNow(canvas: HTMLCanvasElement): void {
  const draw = waiting.get(canvas)
  waiting.delete(canvas)
  draw?.()
}

function drawTheRest(idle: IdleDeadline): void {
  for (const canvas of waiting.keys()) {
    drawNow(canvas)
    if (idle.timeRemaining() <= 0) break
  }
  if (waiting.size > 0) requestIdleCallback(drawTheRest)
}

function drawThoseInView(): void {
  isScheduled = false
  // All are measured before the first is drawn, as each drawing makes the page lay itself out again.
  for (const canvas of [...waiting.keys()].filter(isInView)) drawNow(canvas)
  if (waiting.size > 0) requestIdleCallback(drawTheRest)
}

/** Draws a canvas before the next frame when it is in view, and otherwise when there is time. */
export function drawInViewFirst(canvas: HTMLCanvasElement, draw: () => void): () => void {
  waiting.set(canvas, draw)
  if (!isScheduled) queueMicrotask(drawThoseInView)
  isScheduled = true
  return () => waiting.delete(canvas)
}
