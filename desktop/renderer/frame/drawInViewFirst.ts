/** Elements that wait for their picture, each once, with its latest drawing. */
const waiting = new Map<Element, () => void>()
let isScheduled = false

function isInView(element: Element): boolean {
  // What the browser skips would have to be laid out to be measured.
  if (!element.checkVisibility({ contentVisibilityAuto: true })) return false
  const { top, bottom, left, right } = element.getBoundingClientRect()
  return bottom > 0 && top < innerHeight && right > 0 && left < innerWidth
}

function drawNow(element: Element): void {
  const draw = waiting.get(element)
  waiting.delete(element)
  draw?.()
}

function drawTheRest(idle: IdleDeadline): void {
  for (const element of waiting.keys()) {
    drawNow(element)
    if (idle.timeRemaining() <= 0) break
  }
  if (waiting.size > 0) requestIdleCallback(drawTheRest)
}

function drawThoseInView(): void {
  isScheduled = false
  // All are measured before the first is drawn, as each drawing makes the page lay itself out again.
  for (const element of [...waiting.keys()].filter(isInView)) drawNow(element)
  if (waiting.size > 0) requestIdleCallback(drawTheRest)
}

/** Draws an element before the next frame when it is in view, and otherwise when there is time. */
export function drawInViewFirst(element: Element, draw: () => void): () => void {
  waiting.set(element, draw)
  if (!isScheduled) queueMicrotask(drawThoseInView)
  isScheduled = true
  return () => waiting.delete(element)
}
