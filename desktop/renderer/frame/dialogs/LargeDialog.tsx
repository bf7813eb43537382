/*
 * Frames any content with a veil, a heading and a button to close. Whether it is open is up to the
 * parent, which renders it and takes it away again on `onClose`.
 */
import { type ReactNode, useId, useLayoutEffect, useRef } from 'react'
import buttons from '../controls/buttons.module.css'
import text from '../controls/text.module.css'
import styles from './LargeDialog.module.css'
import { useFocusReturn } from './useFocusReturn'
import { Veil } from './Veil'

interface LargeDialogProps {
  title: string
  /** What it holds, in a few words. */
  about: string
  className?: string
  /** It stays open until what was asked for is done. */
  isBusy?: boolean
  onClose: () => void
  children: ReactNode
}

/** A dialog that takes most of the window. */
export function LargeDialog(props: LargeDialogProps) {
  const { title, about, className = '', isBusy = false, onClose, children } = props
  const box = useRef<HTMLDivElement>(null)
  const id = useId()
  useFocusReturn(box)
  // The box can take the focus by its `tabIndex` of -1. The veil hears keys only from inside
  // itself, so Escape would not reach it while the focus stayed on the page.
  useLayoutEffect(() => box.current?.focus(), [])

  function close() {
    // The button is disabled while busy, but Escape and a press on the veil still arrive here, and
    // have to be turned away.
    if (!isBusy) onClose()
  }
  return (
    <Veil onPressBeside={close} onEscape={close}>
      <div
        ref={box}
        role="dialog"
        aria-modal="true"
        aria-labelledby={id}
        tabIndex={-1}
        className={`${styles.box} ${className}`}
      >
        <header className={styles.head}>
          <h2 id={id}>{title}</h2>
          <span className={text.quiet}>{about}</span>
          <button type="button" className={buttons.button} disabled={isBusy} onClick={close}>
            Close
          </button>
        </header>
        {children}
      </div>
    </Veil>
  )
}
