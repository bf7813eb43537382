import { useLayoutEffect, useRef } from 'react'
import { Icon } from '../frame/controls/Icon'
import type { IconName } from '../frame/controls/iconPaths'
import styles from './SelectionToolbar.module.css'

export interface SelectionAction {
  icon: IconName
  label: string
  run: () => void
}

interface SelectionToolbarProps {
  /** The point it belongs to, in window pixels. */
  x: number
  y: number
  actions: readonly SelectionAction[]
}

/** Pixels to the window's edges, and to the point when the toolbar is above or below it. */
const EDGE = 8
const ABOVE = 12
const BELOW = 18

/** What can be done with highlighted words, beside them. */
export function SelectionToolbar({ x, y, actions }: SelectionToolbarProps) {
  const toolbar = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => {
    const shown = toolbar.current
    if (!shown) return
    const { offsetWidth: width, offsetHeight: height } = shown
    const above = y - height - ABOVE
    shown.style.left = `${Math.min(Math.max(EDGE, x - width / 2), innerWidth - width - EDGE)}px`
    shown.style.top = `${above > EDGE ? above : y + BELOW}px`
  }, [x, y])
  return (
    <div
      ref={toolbar}
      role="toolbar"
      aria-label="Actions for the highlighted text"
      className={styles.toolbar}
      style={{ left: x, top: y }}
      // The words stay highlighted.
      onMouseDown={(event) => event.preventDefault()}
    >
      {actions.map(({ icon, label, run }) => (
        <button key={label} type="button" onClick={run}>
          <Icon name={icon} size={13} />
          {label}
        </button>
      ))}
    </div>
  )
}
