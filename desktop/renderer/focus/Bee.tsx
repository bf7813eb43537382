/*
 * Draws a bee over the focus world and moves her by writing to the element directly, so a frame
 * needs no React render. BeeFlight works out each pose and place, and whileInView calls it frame
 * by frame. When she is to be still, she is put in a resting place and no frames are asked for.
 */
import { useEffectEvent, useLayoutEffect, useRef } from 'react'
import { assetUrls } from '../frame/assetUrls'
import { useReducedMotion } from '../frame/motion/useReducedMotion'
import styles from './Bee.module.css'
import { BeeFlight, type BeePose, type WorldPhase } from './BeeFlight'
import type { Point, WorldLayout } from './worldLayout'

const POSES: Record<BeePose, { width: number; height: number }> = {
  bee: { width: 46, height: 44 },
  beeUp: { width: 62, height: 56 },
  beeDown: { width: 62, height: 56 },
}

interface BeeProps {
  layout: WorldLayout
  phase: WorldPhase
  fraction: number
}

/** She flies while a session runs, and home when it is complete. */
export function Bee({ layout, phase, fraction }: BeeProps) {
  const holder = useRef<HTMLSpanElement>(null)
  const flight = useRef<BeeFlight>(undefined)
  const completedAt = useRef(0)
  const isStill = useReducedMotion() || phase === 'idle' || phase === 'paused'

  function show(pose: BeePose, { x, y }: Point) {
    const shown = holder.current
    if (!shown) return
    shown.style.transform = `translate(${Math.round(x)}px, ${Math.round(y)}px)`
    shown.dataset.pose = pose
    shown.dataset.facing = flight.current?.facing === 1 ? 'right' : 'left'
  }

  // Running gets here only under reduced motion, and shows the first waypoint. A pause keeps her
  // where she last flew; otherwise she sits on the perch.
  function restingPlace(): Point {
    if (phase === 'running') return layout.waypoints[0] ?? layout.perch
    return (phase === 'paused' && flight.current?.position) || layout.perch
  }

  /** Answers whether she flies on. */
  const step = useEffectEvent((bee: BeeFlight, now: number): boolean => {
    const world = { layout, fraction, completedAt: completedAt.current }
    const { pose, shownAt } = bee.step(now, world)
    show(pose, shownAt)
    return pose !== 'bee'
  })

  // Depends on the phase alone, so a new layout doesn't restart the time since completion.
  useLayoutEffect(() => {
    completedAt.current = phase === 'complete' ? performance.now() : 0
  }, [phase])
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new phase sets her up anew, though she may fly in both.
  useLayoutEffect(() => {
    if (isStill) return show('bee', restingPlace())
    // The same flight is kept through later phases, so she goes on from where she was after a
    // pause.
    flight.current ??= new BeeFlight(layout.perch)
    const bee = flight.current
    bee.stayInside(layout)
    show('beeDown', bee.position)
    return whileInView(holder.current?.offsetParent, (now) => step(bee, now))
  }, [layout, phase, isStill])

  return (
    <span ref={holder} className={styles.bee} data-still={isStill ? '' : undefined}>
      {Object.entries(POSES).map(([pose, size]) => {
        const width = Math.round(size.width * layout.beeScale)
        const height = Math.round(size.height * layout.beeScale)
        // Pulls each picture back by half its size, so the translated point is its middle. At a
        // scale of 1, 46 by 44 gives -22px above and -23px to the left.
        const margin = `${-Math.round(height / 2)}px 0 0 ${-Math.round(width / 2)}px`
        return (
          <img
            key={pose}
            src={assetUrls[pose as BeePose]}
            alt=""
            data-pose={pose}
            style={{ width, height, margin }}
          />
        )
      })}
    </span>
  )
}

/** Steps with every frame for as long as some of the world can be seen and the step wants another one. */
function whileInView(
  world: Element | null | undefined,
  step: (now: number) => boolean,
): () => void {
  let frame = 0
  let isDone = false
  // Once the step answers false, isDone stops the loop, and coming back into view doesn't start it
  // again.
  function next(now: number) {
    isDone = !step(now)
    if (!isDone) frame = requestAnimationFrame(next)
  }
  const observer = new IntersectionObserver(([entry]) => {
    // Cancelling first keeps a second report from the observer from starting a second loop beside
    // the first.
    cancelAnimationFrame(frame)
    if (entry?.isIntersecting && !isDone) frame = requestAnimationFrame(next)
  })
  if (world) observer.observe(world)
  return () => {
    observer.disconnect()
    cancelAnimationFrame(frame)
  }
}
