import { usePart } from '../../frame/SharedState'
import type { MapStage } from '../stage/MapStage'
import styles from './DropHint.module.css'

/** Pixels at the right edge of the window, where the words stand on the other side of the pointer. */
const NEAR_EDGE = 360

/** Pixels of the window in which the words always find room. */
const HIGHEST = 80

/** Says above the pointer what letting go will do: below it hangs what is dragged. */
export function DropHint({ stage }: { stage: MapStage }) {
  const hint = usePart(stage, (now) => now.hint)
  return (
    <div
      role="status"
      data-map-drop-hint=""
      data-flip={(hint && hint.x > innerWidth - NEAR_EDGE) || undefined}
      className={styles.hint}
      hidden={!hint}
      style={hint && { left: hint.x + 16, bottom: innerHeight - Math.max(hint.y - 18, HIGHEST) }}
    >
      {hint?.text}
    </div>
  )
}
