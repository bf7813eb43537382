import type { MapStage } from './MapStage'

/** Lets the map follow the window that it is seen through, until the answer is called. */
export function watchViewport(stage: MapStage, viewport: HTMLElement): () => void {
  const { view, arrangement } = stage
  const listeners = new AbortController()
  const { signal } = listeners
  let wasExpanded = isExpanded(viewport)
  view.attach(viewport)

  const sizes = new ResizeObserver(() => {
    const change = view.measure()
    const fills = isExpanded(viewport)
    if (change === 'appeared' || fills !== wasExpanded) arrangement.frame('focus')
    // What stands above the map may come later than the map.
    else if (change) arrangement.open()
    if (change) stage.paint()
    wasExpanded = fills
  })
  sizes.observe(viewport)
  viewport.addEventListener('wheel', (event) => turnWheel(stage, event), { passive: false, signal })
  for (const act of ['pointerdown', 'wheel', 'keydown']) {
    addEventListener(act, () => arrangement.hasOpened(), { capture: true, passive: true, signal })
  }
  // Before anybody looks whether all is saved.
  addEventListener('beforeunload', () => stage.save(), { capture: true, signal })
  return () => {
    listeners.abort()
    sizes.disconnect()
    stage.end()
  }
}

const isExpanded = (viewport: Element): boolean => viewport.closest(':popover-open') !== null

/** A pinch on a trackpad arrives as a wheel with Control. */
function turnWheel(stage: MapStage, event: WheelEvent): void {
  event.preventDefault()
  event.stopPropagation()
  const { deltaX, deltaY, clientX: x, clientY: y, ctrlKey, metaKey } = event
  if (ctrlKey || metaKey) stage.zoom(Math.exp(-0.006 * deltaY), { x, y })
  else stage.pan({ x: -deltaX, y: -deltaY })
}
