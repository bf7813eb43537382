import { Failure } from '../frame/controls/Failure'
import styles from './ListError.module.css'

/** What went wrong on a screen with a long list. A new one needs a new key to come into sight. */
export const ListError = ({ text }: { text: string }) => (
  <div className={styles.error}>
    <Failure error={text} />
  </div>
)
