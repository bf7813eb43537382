import { Icon } from '../frame/controls/Icon'
import styles from './TipStrip.module.css'

interface TipStripProps {
  tips: readonly string[]
  onDismiss: () => void
}

/** What can be done here, on one line. */
export const TipStrip = ({ tips, onDismiss }: TipStripProps) => (
  <div role="note" className={styles.strip}>
    <Icon name="help" />
    <p>{tips.join(' · ')}</p>
    <button type="button" aria-label="Hide these tips" title="Hide these tips" onClick={onDismiss}>
      ×
    </button>
  </div>
)
