/*
 * Shows the library either pinned as a column or in a drawer that a rail button opens. Both places
 * get the same Library element, and the filter is kept here, so the search text outlasts closing
 * the drawer. The drawer has no plain open flag: it remembers the selection it was opened on and
 * shows only while the desk still has that one.
 */
import { type ReactNode, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react'
import { Icon } from '../../frame/controls/Icon'
import { wrapTab } from '../../frame/controlsIn'
import { useFocusReturn } from '../../frame/dialogs/useFocusReturn'
import { useFocusSoon } from '../../frame/useFocusSoon'
import { useKept } from '../../frame/useKept'
import { type StudioDesk, useDesk } from '../StudioDesk'
import { Library } from './Library'
import styles from './Navigator.module.css'

/** The library at the side of the studio: always there, or called when it is needed. */
export function Navigator({ desk }: { desk: StudioDesk }) {
  // Kept for each project by itself. Whatever is kept other than 'pinned', or nothing at all,
  // counts as the drawer.
  const [place, keepPlace] = useKept(`kw-studio-nav-${desk.project.id}`, (kept) =>
    kept === 'pinned' ? 'pinned' : 'drawer',
  )
  const [filter, setFilter] = useState('')
  const selection = useDesk(desk, (state) => state.selection)
  // Whatever is chosen closes it.
  const [openedOn, setOpenedOn] = useState<{ selection: typeof selection }>()
  // Compared by identity, so a new selection closes the drawer in the same render, with no effect
  // needed, wherever in the studio it was made.
  const isOpen = openedOn !== undefined && openedOn.selection === selection
  const close = () => setOpenedOn(undefined)
  const isPinned = place === 'pinned'
  const column = useRef<HTMLDivElement>(null)
  const rail = useRef<HTMLButtonElement>(null)
  const focusSoon = useFocusSoon()
  const library = (
    <Library
      desk={desk}
      filter={filter}
      onFilter={setFilter}
      isPinned={isPinned}
      onPin={(isPinned) => {
        keepPlace(isPinned ? 'pinned' : 'drawer')
        close()
        // The pressed button goes away with its column or drawer. The refs are read inside the
        // callback because rail and column replace each other: once pinned there is no rail, and
        // the column's first button is taken.
        focusSoon(() => rail.current ?? column.current?.querySelector('button'))
      }}
    />
  )
  if (isPinned) {
    return (
      <div ref={column} className={styles.column}>
        {library}
      </div>
    )
  }
  return (
    <>
      <button
        ref={rail}
        type="button"
        title="Open analysis navigator"
        aria-expanded={isOpen}
        className={styles.rail}
        onClick={() => setOpenedOn(isOpen ? undefined : { selection })}
      >
        <Icon name="panelLeft" />
        <span>Navigator</span>
      </button>
      {isOpen && <Drawer onClose={close}>{library}</Drawer>}
    </>
  )
}

/** Over the studio, until something is chosen in it or beside it. */
function Drawer({ onClose, children }: { onClose: () => void; children: ReactNode }) {
  const drawer = useRef<HTMLDivElement>(null)
  useFocusReturn(drawer)
  // Runs before the browser paints, so that what is typed right after opening lands in the search
  // field.
  useLayoutEffect(() => drawer.current?.querySelector('input')?.focus(), [])
  // An effect event sees the latest onClose, which is a new function on each render, while the
  // listener below is added only once.
  const press = useEffectEvent((event: KeyboardEvent) => {
    // An Escape that something else has already used does not close the drawer as well. Preventing
    // the default marks this one as used in turn.
    if (event.key !== 'Escape' || event.defaultPrevented) return
    event.preventDefault()
    onClose()
  })
  useEffect(() => {
    addEventListener('keydown', press)
    return () => removeEventListener('keydown', press)
  }, [])
  return (
    <>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the keys have Escape for it. */}
      <div className={styles.scrim} onMouseDown={onClose} />
      <div
        ref={drawer}
        role="dialog"
        aria-label="Analysis navigator"
        className={styles.drawer}
        onKeyDown={(event) => wrapTab(event, drawer.current)}
      >
        {children}
      </div>
    </>
  )
}
