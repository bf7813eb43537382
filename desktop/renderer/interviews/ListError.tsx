import type { WayToMend } from '../../bridge/messages'
import { Failure } from '../frame/controls/Failure'
import { WayTo } from '../studio/WayTo'
import styles from './ListError.module.css'

/** What went wrong on a screen with a long list. A new one needs a new key to come into sight. */
export const ListError = ({ text, way }: { text: string; way?: WayToMend | undefined }) => (
  <div className={styles.error}>
    <Failure error={text} action={way && <WayTo {...way} />} />
  </div>
)
