import { type MouseEvent, type ReactNode, useEffect, useEffectEvent, useId } from 'react'
import { Icon } from '../frame/controls/Icon'
import { useMenuPanel } from '../frame/menus/useMenuPanel'
import styles from './ViewMenu.module.css'

interface ViewMenuProps {
  label: string
  /** The edge of its button that it keeps to, as it stands at one end of a line or the other. */
  align?: 'start' | 'end'
  /** Choice rows, `MenuAction`, `MenuHint` and `MenuDivider`. */
  children: ReactNode
  onOpenChange?: (open: boolean) => void
  /** What the keyboard finds first; else what is chosen in the first row of choices. */
  initialFocusSelector?: string
}

const CHOSEN = '[role="radio"][aria-checked="true"]:enabled'
const FIRST = ':is(button, input):enabled:not([aria-disabled="true"])'

const isAction = ({ target }: MouseEvent) =>
  (target as Element).closest('[data-menu-action]:not([aria-disabled="true"])')

/** How a screen is shown, in rows that stay open while one tries them. */
export function ViewMenu(props: ViewMenuProps) {
  const { label, align = 'end', children, onOpenChange, initialFocusSelector } = props
  const { open, toggle, trigger, panel, closeAndReturn, closesWhenLeft } =
    useMenuPanel<HTMLDivElement>({ align, gap: 6 }, (rows) =>
      [initialFocusSelector, CHOSEN, FIRST]
        .map((place) => place && rows.querySelector<HTMLElement>(place))
        .find((found) => found instanceof HTMLElement),
    )
  const id = useId()

  const tell = useEffectEvent((isOpen: boolean) => onOpenChange?.(isOpen))
  useEffect(() => {
    if (!open) return
    tell(true)
    return () => tell(false)
  }, [open])

  return (
    <span {...closesWhenLeft}>
      <button
        ref={trigger}
        type="button"
        data-view-menu=""
        aria-haspopup="dialog"
        aria-expanded={open}
        aria-controls={open ? id : undefined}
        className={styles.trigger}
        onClick={toggle}
      >
        {label} <Icon name="chevronDown" size={14} />
      </button>
      {open && (
        // biome-ignore lint/a11y/useKeyWithClickEvents: hears the clicks of its rows.
        <div
          ref={panel}
          id={id}
          role="dialog"
          aria-label={label}
          tabIndex={-1}
          className={styles.panel}
          // Before the action runs: what it opens has to lead back to a place that is still there.
          onClickCapture={(event) => isAction(event) && trigger.current?.focus()}
          onClick={(event) => isAction(event) && closeAndReturn()}
        >
          {children}
        </div>
      )}
    </span>
  )
}

interface MenuActionProps {
  label: string
  detail?: string
  disabled?: boolean
  onSelect: () => void
}

/** Does something at once, and closes the menu. Disabled it can still be read. */
export const MenuAction = ({ label, detail, disabled = false, onSelect }: MenuActionProps) => (
  <button
    type="button"
    data-menu-action=""
    aria-disabled={disabled || undefined}
    className={styles.action}
    onClick={() => !disabled && onSelect()}
  >
    {label}
    {detail && <small>{detail}</small>}
  </button>
)

/** Says under a row what its choice means. */
export const MenuHint = ({ children }: { children: string }) => (
  <p aria-live="polite" className={styles.hint}>
    {children}
  </p>
)

export const MenuDivider = () => <hr className={styles.divider} />
