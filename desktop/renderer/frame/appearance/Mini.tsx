import type { CSSProperties } from 'react'
import styles from './Mini.module.css'
import { paletteFor, type Room, type Theme } from './palettes'

interface MiniProps {
  room: Room
  theme: Theme
  /** This is the palette in force. */
  now: boolean
}

/** A small page in the colours of a room. */
export const Mini = ({ room, theme, now }: MiniProps) => (
  <span
    aria-hidden="true"
    data-now={now ? '' : undefined}
    className={styles.mini}
    style={paletteFor(room, theme).tokens as CSSProperties}
  >
    <span className={styles.rail} />
    <span className={styles.page}>
      <span className={styles.name}>Rowan</span>
      <span className={styles.line} />
      <span className={styles.marked} />
      <span className={styles.faint} />
      <span className={styles.foot} />
    </span>
  </span>
)
