/*
 * Turns browser events around a bar into calls on the scene, which holds the state, and on the
 * loop, which runs the frames. The scene is measured before the loop first wakes, since it can't
 * advance without a band. With reduced motion only size changes are followed, and the blob is
 * redrawn without a loop.
 */
import { prefersReducedMotion } from '../../frame/motion/prefersReducedMotion'
import type { BlobLoop } from './BlobLoop'
import type { BlobScene } from './BlobScene'
import { isBarVisible } from './barVisibility'
import { CURSOR_REPULSION_RADIUS } from './meetPointer'

/** Tells the blob what happens around its bar, until the function that is returned is called. */
export function followBar(bar: HTMLElement, scene: BlobScene, loop: BlobLoop): () => void {
  const moves = !prefersReducedMotion()
  const sizes = new ResizeObserver(() => {
    scene.remeasure()
    if (moves) loop.wake()
  })
  sizes.observe(bar)
  scene.remeasure()
  if (!moves) return () => sizes.disconnect()

  const views = new IntersectionObserver((entries) => {
    // Several changes can arrive together; only the latest still holds.
    const last = entries.at(-1)
    if (last) loop.setVisible(last.isIntersecting)
  })
  views.observe(bar)
  // Some layouts settle late.
  const settled = requestAnimationFrame(() => scene.remeasure())
  // One signal takes off all the listeners at once.
  const listening = new AbortController()
  listen(bar, scene, loop, listening.signal)
  loop.wake()
  return () => {
    loop.end()
    cancelAnimationFrame(settled)
    listening.abort()
    views.disconnect()
    sizes.disconnect()
  }
}

function listen(bar: HTMLElement, scene: BlobScene, loop: BlobLoop, signal: AbortSignal): void {
  addEventListener(
    'pointermove',
    ({ clientX: x, clientY: y }) => {
      if (!isBarVisible(bar)) return
      scene.movePointer({ x, y, time: performance.now() })
      loop.setBlurred(false)
      // A distant pointer is still noted, for a loop that is already running, but doesn't start
      // one.
      if (isNear(bar, x, y)) loop.wake()
    },
    { signal, passive: true },
  )
  document.documentElement.addEventListener(
    'pointerleave',
    () => {
      scene.movePointer(undefined)
      loop.wake()
    },
    { signal },
  )
  addEventListener(
    'blur',
    () => {
      loop.setBlurred(true)
      // Without this the blob would go on shying from a place the pointer may have left.
      scene.movePointer(undefined)
      loop.stop()
    },
    { signal },
  )
  addEventListener(
    'focus',
    () => {
      loop.setBlurred(false)
      loop.wake()
    },
    { signal },
  )
  document.addEventListener(
    'visibilitychange',
    () => (document.hidden ? loop.stop() : loop.wake()),
    { signal },
  )
  // Before the button itself hears of it, and changes the phase.
  document.addEventListener(
    'click',
    ({ target }) => {
      const button = target instanceof Element && target.closest('button')
      // The click may land on something inside the button, hence closest; only direct children of
      // the bar count, as in measure.
      if (button && button.parentElement === bar && isBarVisible(bar)) {
        scene.pressButton(performance.now())
      }
    },
    { signal, capture: true },
  )
}

/**
 * The box grows by the reach of the pointer's push, 76 pixels: a bar whose left edge is at 100
 * counts from just past 24.
 */
function isNear(bar: HTMLElement, x: number, y: number): boolean {
  const { left, top, right, bottom } = bar.getBoundingClientRect()
  const margin = CURSOR_REPULSION_RADIUS
  return x > left - margin && x < right + margin && y > top - margin && y < bottom + margin
}
