/*
 * Renders the button that leads one step up from the map's detail panel: a node id opens that
 * branch, an empty string goes to the overview, and the button is disabled while the map is
 * blocked.
 */
import buttons from '../../frame/controls/buttons.module.css'
import { openBranch, showOverview } from './branches'
import styles from './MapPanel.module.css'
import { type ThemeMap, useIsBlocked } from './ThemeMap'

interface BackButtonProps {
  map: ThemeMap
  /** A node; empty for all themes. */
  to: string
  children: string
}

/** To what the chosen thing belongs to. */
export function BackButton({ map, to, children }: BackButtonProps) {
  const blocked = useIsBlocked(map)
  return (
    <button
      type="button"
      disabled={blocked}
      title={children}
      className={`${buttons.quiet} ${styles.back}`}
      onClick={() => (to ? openBranch(map, to) : showOverview(map))}
    >
      ‹ {children}
    </button>
  )
}
