import { useEffect, useRef, useState } from 'react'
import { prefersReducedMotion } from '../motion/prefersReducedMotion'
import styles from './TopControl.module.css'

/** The button hides at the top, and would take the focus with it. */
function takeFocus(container: HTMLElement): void {
  if (!container.hasAttribute('tabindex')) container.tabIndex = -1
  container.focus({ preventScroll: true })
}

/** Leads back to the start of a long list: the last child of the container that scrolls. */
export function TopControl() {
  const holder = useRef<HTMLDivElement>(null)
  const [past, setPast] = useState(false)

  useEffect(() => {
    const container = holder.current?.parentElement as HTMLElement
    function look() {
      const isPast = container.scrollTop > 0.9 * container.clientHeight
      if (!isPast && holder.current?.contains(document.activeElement)) takeFocus(container)
      setPast(isPast)
    }
    look()
    container.addEventListener('scroll', look, { passive: true })
    return () => container.removeEventListener('scroll', look)
  }, [])

  const goUp = () =>
    holder.current?.parentElement?.scrollTo({
      top: 0,
      behavior: prefersReducedMotion() ? 'instant' : 'smooth',
    })
  return (
    <div ref={holder} data-past={past ? '' : undefined} className={styles.holder}>
      <button
        type="button"
        title="Back to the top"
        aria-hidden={!past}
        tabIndex={past ? 0 : -1}
        className={styles.button}
        onClick={goUp}
      >
        ↑ Top
      </button>
    </div>
  )
}
