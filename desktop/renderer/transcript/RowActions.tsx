import type { ReactNode } from 'react'
import { Icon } from '../frame/controls/Icon'
import type { IconName } from '../frame/controls/iconPaths'
import { firstClick } from '../frame/firstClick'
import styles from './RowActions.module.css'

interface RowActionsProps {
  children: ReactNode
  /** A rail's labels open to the left. */
  orientation?: 'horizontal' | 'vertical'
  labelSide?: 'right' | 'left'
}

/** What can be done with one row, beside it. */
export const RowActions = ({
  children,
  orientation = 'horizontal',
  labelSide = 'right',
}: RowActionsProps) => (
  // biome-ignore lint/a11y/useSemanticElements: a fieldset is for fields.
  <div
    role="group"
    aria-label="Line actions"
    className={styles.actions}
    data-orientation={orientation}
    data-label-side={orientation === 'vertical' ? 'left' : labelSide}
  >
    {children}
  </div>
)

interface RowActionProps {
  icon: IconName
  label: string
  /** As it is drawn, such as "⌘↵". */
  shortcut?: string
  onClick: () => void
  disabled?: boolean
  tabIndex?: number
}

/** An icon that names itself to whoever points at it or reaches it by keyboard. */
export const RowAction = ({ icon, label, shortcut, onClick, ...button }: RowActionProps) => (
  <button
    {...button}
    type="button"
    className={styles.action}
    aria-label={shortcut ? `${label} (${shortcut})` : label}
    aria-keyshortcuts={shortcut && announcedKeys(shortcut)}
    // Whoever writes in the row goes on writing.
    onMouseDown={(event) => event.preventDefault()}
    // The line, or the place of its tools, is another one after the first click.
    onClick={firstClick(onClick)}
  >
    <Icon name={icon} size={15} />
    <span aria-hidden="true" className={styles.label}>
      {label}
      {shortcut && <kbd>{shortcut}</kbd>}
    </span>
  </button>
)

const announcedKeys = (shortcut: string) =>
  shortcut.replace('⌘', 'Meta+').replace('Ctrl', 'Control').replace('↵', 'Enter')
