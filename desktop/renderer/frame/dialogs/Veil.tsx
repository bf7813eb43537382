import { type KeyboardEvent, type MouseEvent, type ReactNode, useRef } from 'react'
import { wrapTab } from '../controlsIn'
import styles from './dialogs.module.css'
import { useTopLayerBackdrop } from './useTopLayer'

interface VeilProps {
  /** A press on the veil itself, beside the dialog. */
  onPressBeside: () => void
  onEscape?: () => void
  /** The dialog. */
  children: ReactNode
}

/** Dims the window behind a dialog, and keeps the keys in front. */
export function Veil({ onPressBeside, onEscape, children }: VeilProps) {
  const veil = useRef<HTMLDivElement>(null)
  useTopLayerBackdrop(veil, true)

  function pressKey(event: KeyboardEvent) {
    // The application's own shortcuts, such as the one for the sidebar, hold everywhere. What Enter saves is in front.
    if (event.key === 'Enter' || !(event.metaKey || event.ctrlKey)) event.stopPropagation()
    wrapTab(event, veil.current)
    if (!onEscape || event.key !== 'Escape') return
    event.preventDefault()
    onEscape()
  }

  function press(event: MouseEvent) {
    const { target, currentTarget, clientX, detail } = event
    // A dialog taller than the window has a scroll bar, which belongs to the veil.
    if (target !== currentTarget || clientX >= currentTarget.clientWidth) return
    // The press would take the focus to the page, away from where the dialog gives it back.
    event.preventDefault()
    // Many people click twice on what opens a dialog: the second press was not meant for this one.
    if (detail < 2) onPressBeside()
  }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the keys come from the dialog, and have their own way out.
    <div ref={veil} className={styles.veil} onKeyDown={pressKey} onMouseDown={press}>
      {children}
    </div>
  )
}
