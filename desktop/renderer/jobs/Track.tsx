import styles from './Track.module.css'
import { toFraction } from './toFraction'

interface TrackProps {
  progress: number
  /** Moves to a new length instead of jumping there. */
  smooth?: boolean
}

/** How far a job is, as a line. The words beside it say so too. */
export const Track = ({ progress, smooth }: TrackProps) => (
  <span className={styles.track} aria-hidden="true">
    <span
      className={smooth ? styles.smooth : styles.fill}
      style={{ width: `${toFraction(progress) * 100}%` }}
    />
  </span>
)
