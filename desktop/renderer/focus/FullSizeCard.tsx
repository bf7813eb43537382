/*
 * Shows the harvest card at full size in a modal dialog, with the caller doing the drawing, saving
 * and closing. Pressing beside the box, Escape and the Close button all end in the same callback.
 */
import { type ReactNode, type RefCallback, useLayoutEffect, useRef } from 'react'
import buttons from '../frame/controls/buttons.module.css'
import dialogs from '../frame/dialogs/dialogs.module.css'
import { useFocusReturn } from '../frame/dialogs/useFocusReturn'
import { Veil } from '../frame/dialogs/Veil'
import styles from './FullSizeCard.module.css'

interface FullSizeCardProps {
  /**
   * React calls this with the canvas once it is mounted, which is when the card can be painted.
   */
  draw: RefCallback<HTMLCanvasElement>
  onSave: () => void
  onClose: () => void
  /** What became of saving it. */
  children: ReactNode
}

export function FullSizeCard({ draw, onSave, onClose, children }: FullSizeCardProps) {
  const box = useRef<HTMLDivElement>(null)
  useFocusReturn(box)
  // Focus moves in before the first paint; the box can take it only because of its tabIndex of -1.
  useLayoutEffect(() => box.current?.focus(), [])
  return (
    <Veil onPressBeside={onClose} onEscape={onClose}>
      <div
        ref={box}
        role="dialog"
        aria-modal="true"
        aria-label="Focus Harvest card"
        tabIndex={-1}
        className={`${dialogs.box} ${styles.box}`}
      >
        <canvas ref={draw} />
        {children}
        <div className={dialogs.buttons}>
          <button type="button" className={buttons.quiet} onClick={onClose}>
            Close
          </button>
          <button type="button" className={buttons.primary} onClick={onSave}>
            Save image…
          </button>
        </div>
      </div>
    </Veil>
  )
}
