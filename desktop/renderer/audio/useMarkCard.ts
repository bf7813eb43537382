import { type RefObject, useEffect, useEffectEvent, useRef, useState } from 'react'
import { prefersReducedMotion } from '../frame/motion/prefersReducedMotion'
import { type CardPlacement, cardPlacement } from './cardPlacement'
import type { MarkGroup } from './groupAudioMarks'

/** Milliseconds that the pointer may be away, and that a docked card takes to settle back into its bar. */
const CLOSE_AFTER = 260
const SETTLE = 150

interface Shown {
  group: MarkGroup
  placement: CardPlacement
  leaving?: boolean
}

interface Bar {
  bar: RefObject<Element | null>
  groups: readonly MarkGroup[]
  docked: boolean
  current: number
}

/** Which passages a bar shows on a card, on which side, and for how long. */
export function useMarkCard({ bar, groups, docked, current }: Bar) {
  const [shown, setShown] = useState<Shown>()
  const timer = useRef(0)
  const after = (delay: number, action: () => void) => {
    clearTimeout(timer.current)
    timer.current = window.setTimeout(action, delay)
  }

  function show(group: MarkGroup) {
    clearTimeout(timer.current)
    const box = bar.current?.getBoundingClientRect() ?? new DOMRect()
    setShown((now) => ({
      group,
      // The side stays while the pointer goes from tick to tick.
      placement: now?.placement ?? cardPlacement(box, innerHeight, docked ? 'above' : 'below'),
    }))
  }
  function hide() {
    clearTimeout(timer.current)
    setShown(undefined)
  }
  function stay() {
    clearTimeout(timer.current)
    setShown((now) => now && { ...now, leaving: false })
  }
  const leave = () =>
    after(CLOSE_AFTER, () => {
      if (!docked || prefersReducedMotion()) return hide()
      setShown((now) => now && { ...now, leaving: true })
      after(SETTLE, hide)
    })

  useEffect(() => () => clearTimeout(timer.current), [])
  const ticks = groups.map(({ id, marks }) => `${id} ${marks.length}`).join()
  const hideNow = useEffectEvent(hide)
  // biome-ignore lint/correctness/useExhaustiveDependencies: the card stands for one of these ticks.
  useEffect(hideNow, [ticks])

  const hideWithBar = useEffectEvent(() => {
    const isSeen = bar.current?.checkVisibility({
      contentVisibilityAuto: true,
      opacityProperty: true,
      visibilityProperty: true,
    })
    if (shown && !isSeen) hide()
  })
  // biome-ignore lint/correctness/useExhaustiveDependencies: looked at whenever the recording moves on.
  useEffect(hideWithBar, [current])

  return { shown, show, hide, stay, leave }
}
