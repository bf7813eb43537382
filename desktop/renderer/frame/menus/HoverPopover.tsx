import { type ReactNode, type Ref, useId, useImperativeHandle } from 'react'
import text from '../controls/text.module.css'
import styles from './HoverPopover.module.css'
import { type PopoverSide, useHoverPopover } from './useHoverPopover'

export interface HoverPopoverHandle {
  /** Opens the panel with the focus on its first control. */
  open: () => void
}

interface HoverPopoverProps {
  label: string
  triggerLabel?: string
  triggerDataAttrs?: Record<`data-${string}`, string>
  trigger: ReactNode
  /** A function is given a way to close the popover, with the focus back on its trigger. */
  children: ReactNode | ((close: () => void) => ReactNode)
  className?: string
  panelClassName?: string
  side?: PopoverSide
  hoverOpens?: boolean
  focusOpens?: boolean
  /** Something in it is being written: neither a press beside it nor the pointer's leaving closes it. */
  holds?: boolean
  /** The trigger stands for the page that is shown. */
  isCurrent?: boolean
  ref?: Ref<HoverPopoverHandle>
}

/** A trigger with a small form or a set of choices that opens beside it. */
export function HoverPopover({
  label,
  triggerLabel = label,
  triggerDataAttrs,
  trigger,
  children,
  className,
  panelClassName = '',
  side = 'right',
  hoverOpens = true,
  focusOpens = hoverOpens,
  holds = false,
  isCurrent = false,
  ref,
}: HoverPopoverProps) {
  const popover = useHoverPopover({ side, hoverOpens, focusOpens, holds })
  const { open, show, close } = popover
  const id = useId()
  useImperativeHandle(ref, () => ({ open: () => show(true) }))

  return (
    <>
      <button
        {...triggerDataAttrs}
        {...popover.triggerEvents}
        ref={popover.trigger}
        id={`${id}-opener`}
        type="button"
        className={className}
        aria-label={triggerLabel}
        aria-current={isCurrent ? 'page' : undefined}
        aria-haspopup="dialog"
        aria-expanded={open}
        aria-controls={open ? id : undefined}
      >
        {trigger}
      </button>
      {open && (
        <div
          {...popover.panelEvents}
          ref={popover.panel}
          id={id}
          role="dialog"
          aria-label={label}
          // Takes the focus of a press between its controls, which would count as leaving.
          tabIndex={-1}
          className={`${styles.panel} ${panelClassName}`}
        >
          <header className={styles.header}>
            <strong title={label} className={text.twoLines}>
              {label}
            </strong>
            <button
              type="button"
              className={styles.close}
              aria-label={`Close ${label.toLowerCase()}`}
              onClick={() => close()}
            >
              ×
            </button>
          </header>
          <div ref={popover.content}>
            {typeof children === 'function' ? children(() => close()) : children}
          </div>
        </div>
      )}
    </>
  )
}
