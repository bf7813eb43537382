import { useRef } from 'react'
import { Icon } from '../frame/controls/Icon'
import { useFocusReturn } from '../frame/dialogs/useFocusReturn'
import styles from './TipStrip.module.css'

interface TipStripProps {
  tips: readonly string[]
  onDismiss: () => void
}

/** What can be done here, on one line. */
export function TipStrip({ tips, onDismiss }: TipStripProps) {
  const strip = useRef<HTMLDivElement>(null)
  useFocusReturn(strip)
  return (
    <div ref={strip} role="note" className={styles.strip}>
      <Icon name="help" />
      <p>{tips.join(' · ')}</p>
      <button
        type="button"
        aria-label="Hide these tips"
        title="Hide these tips"
        onClick={onDismiss}
      >
        ×
      </button>
    </div>
  )
}
