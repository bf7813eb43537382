import { usePart } from '../../frame/SharedState'
import type { MapStage } from '../stage/MapStage'
import styles from './MapViewport.module.css'

/** Until somebody has dragged something for the first time. */
export function GestureHint({ stage }: { stage: MapStage }) {
  const isNew = usePart(stage, (now) => now.isNew)
  return (
    <p aria-hidden={!isNew} data-gone={!isNew || undefined} className={styles.gestureHint}>
      Drag to arrange · pinch to zoom
    </p>
  )
}
