import { useLayoutEffect, useRef } from 'react'
import styles from './PhaseNavigation.module.css'

/** A line that glides under the current phase of the navigation around it. */
export function PhaseIndicator({ current }: { current: string }) {
  const line = useRef<HTMLSpanElement>(null)
  // biome-ignore lint/correctness/useExhaustiveDependencies: the phase is what moves the line.
  useLayoutEffect(() => {
    const shown = line.current
    const navigation = shown?.parentElement
    if (!navigation) return
    function place() {
      const phase = navigation?.querySelector<HTMLElement>('[aria-current="page"]')
      shown?.toggleAttribute('data-placed', Boolean(phase))
      if (!phase || !shown) return
      shown.style.width = `${phase.offsetWidth}px`
      shown.style.translate = `${phase.offsetLeft}px`
    }
    place()
    const sizes = new ResizeObserver(place)
    sizes.observe(navigation)
    return () => sizes.disconnect()
  }, [current])
  return <span ref={line} aria-hidden="true" className={styles.indicator} />
}
