import { useEffect, useRef } from 'react'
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
  // They were asked for above the speakers, which can fill a small window.
  useEffect(() => {
    strip.current?.scrollIntoView({ block: 'nearest' })
  }, [])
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
