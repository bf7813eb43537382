/*
 * Draws a button that opens a menu of tools, where an entry is either a link or something to
 * press. `useMenuPanel` holds whether the menu is open, and the panel is drawn only while it is. A
 * link closes the menu and lets the router move on; a pressed tool closes it by way of
 * `closeAndReturn`.
 */
import { Link } from 'react-router'
import { Icon } from '../frame/controls/Icon'
import { controlsIn } from '../frame/controlsIn'
import menu from '../frame/menus/menu.module.css'
import { pressMenuKey } from '../frame/menus/pressMenuKey'
import { useMenuPanel } from '../frame/menus/useMenuPanel'
import type { Tool } from './standardTools'
import styles from './WorkspaceShell.module.css'

interface ToolsMenuProps {
  /**
   * The label is also the React key of its entry, so no two tools may share one.
   */
  tools: readonly Tool[]
  /** The control is out of sight: an open menu goes with it. */
  folded: boolean
}

/** What a studio offers beside its phases. */
export function ToolsMenu({ tools, folded }: ToolsMenuProps) {
  // The second argument picks the entry that the keyboard finds first: here the first control in
  // the panel.
  const menuPanel = useMenuPanel<HTMLDivElement>(
    { align: 'end', gap: 6 },
    (entries) => controlsIn(entries)[0],
  )
  const { open, toggle, close, closeAndReturn, trigger, panel, closesWhenLeft } = menuPanel
  // Runs during rendering, so the check for `open` matters: once the menu is closed, a folded bar
  // asks for nothing more.
  if (open && folded) close()
  return (
    <div {...closesWhenLeft}>
      <button
        ref={trigger}
        type="button"
        aria-haspopup="menu"
        aria-expanded={open}
        className={styles.tool}
        onClick={toggle}
      >
        Tools <Icon name="chevronDown" size={14} />
      </button>
      {open && (
        <div
          ref={panel}
          role="menu"
          aria-label="Tools"
          tabIndex={-1}
          className={menu.options}
          onKeyDown={pressMenuKey}
        >
          {tools.map((tool) =>
            'href' in tool ? (
              <Link key={tool.label} to={tool.href} role="menuitem" onClick={close}>
                {tool.label}
              </Link>
            ) : (
              <button
                key={tool.label}
                type="button"
                {...roleOf(tool.pressed)}
                onClick={() => {
                  // Closing comes first, so that a tool which moves the focus itself has the last
                  // word.
                  closeAndReturn()
                  tool.onClick()
                }}
              >
                {tool.label}
                {tool.pressed && <Icon name="check" />}
              </button>
            ),
          )}
        </div>
      )}
    </div>
  )
}

/** A plain entry can't say that it is on. */
const roleOf = (pressed?: boolean) =>
  pressed === undefined
    ? { role: 'menuitem' }
    : { role: 'menuitemcheckbox', 'aria-checked': pressed }
