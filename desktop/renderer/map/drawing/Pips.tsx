import styles from './MapNodeView.module.css'

const MOST = 18

/** A dot for each statement that is folded away, around the theme. */
export function Pips({ count }: { count: number }) {
  const shown = Math.min(count, MOST)
  return (
    shown > 0 && (
      <span aria-hidden="true" className={styles.pips}>
        {Array.from({ length: shown }, (_, at) => {
          const angle = (at / shown) * 2 * Math.PI - Math.PI / 2
          const [left, top] = [50 + 50 * Math.cos(angle), 50 + 50 * Math.sin(angle)]
          return <i key={angle} style={{ left: `${left}%`, top: `${top}%` }} />
        })}
      </span>
    )
  )
}
