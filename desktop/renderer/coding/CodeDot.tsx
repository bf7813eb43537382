import styles from './CodeDot.module.css'

/** The colour of a code, beside its name. It is a square: themes are round. */
export const CodeDot = ({ colour }: { colour: string }) => (
  <span aria-hidden="true" className={styles.dot} style={{ background: colour }} />
)
