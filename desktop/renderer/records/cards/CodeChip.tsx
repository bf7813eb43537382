import type { Code } from '../../../shared/coding/codes'
import styles from './CodeChip.module.css'

/** A code by its name, in its colour. */
export const CodeChip = ({ name, color }: Pick<Code, 'name' | 'color'>) => (
  <span className={styles.chip}>
    {color && <span className={styles.dot} style={{ background: color }} />}
    {name}
  </span>
)
