import { takesTyping } from '../../frame/takesTyping'
import { somethingOpen } from '../../layout/somethingOpen'
import { advanceMapAmbientMotion } from '../advanceMapAmbientMotion'
import type { MapStage } from './MapStage'

/** Milliseconds from one step to the next; longer ones while there is a reason to hold still. */
const STEP = 1000 / 24
const STILL_STEP = 100

/** Hints and lists too: they stand beside what would move away. */
const STILLS_MAPS = ':popover-open, [data-stills-maps]'
/** While these are open, one watches what they do to the movement. */
const isMapControls = (part: Element) =>
  document.querySelector('[data-map-controls]')?.getAttribute('aria-controls') === part.id

/** Lets a map at rest drift as if afloat, until the answer is called. `surface` tells whether it does. */
export function driftAbout(stage: MapStage, surface: HTMLElement): () => void {
  let timer = 0
  let frame = 0
  let last = performance.now()

  function step(now: number) {
    const reason = whyStill(stage, surface)
    surface.dataset.mapMotion = reason ?? 'living'
    // Frames stop while nobody sees them, and a step is never longer than a moment.
    const seconds = (now - last) / 1000
    last = now
    if (!reason) move(stage, seconds)
    timer = window.setTimeout(next, reason ? STILL_STEP : STEP)
  }
  const next = () => {
    frame = requestAnimationFrame(step)
  }
  next()
  return () => {
    clearTimeout(timer)
    cancelAnimationFrame(frame)
    surface.dataset.mapMotion = 'still'
  }
}

function move(stage: MapStage, seconds: number): void {
  const focused = stage.nodeIn(document.activeElement)?.id ?? ''
  const held = new Set([stage.get().pointedAt, stage.host.selected, focused])
  const amount = stage.movement
  const drift = stage.scene.drifting()
  if (advanceMapAmbientMotion(drift, seconds, { amount, held })) stage.paint()
}

/** What would be disturbed by a map that moves. */
function whyStill(stage: MapStage, surface: HTMLElement): string | undefined {
  const { activeElement } = document
  if (takesTyping(activeElement) || activeElement instanceof HTMLSelectElement) return 'editing'
  const isOther = (part: Element) => part !== surface && !isMapControls(part)
  const isStilling = (part: Element) => isOther(part) && part.checkVisibility()
  if (somethingOpen(isOther) || [...document.querySelectorAll(STILLS_MAPS)].some(isStilling)) {
    return 'dialog'
  }
  if (stage.motion.isHeld) return 'dragging'
  return stage.motion.isRunning ? 'settling' : undefined
}
