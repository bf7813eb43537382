import { Notice } from '../frame/controls/Notice'
import styles from './ListError.module.css'

/** What went wrong on a screen with a long list. A new one needs a new key to come into sight. */
export const ListError = ({ text }: { text: string }) => (
  <div className={styles.error}>
    <Notice tone="danger">{text}</Notice>
  </div>
)
