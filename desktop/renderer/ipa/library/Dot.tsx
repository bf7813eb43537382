import styles from './Dot.module.css'

/** The colour that something was given, before its name. */
export const Dot = ({ colour }: { colour: string }) => (
  <span className={styles.dot} style={{ background: colour }} />
)
