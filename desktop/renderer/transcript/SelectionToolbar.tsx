import { type FocusEvent, type KeyboardEvent, useEffect, useMemo, useRef, useState } from 'react'
import { Icon } from '../frame/controls/Icon'
import type { IconName } from '../frame/controls/iconPaths'
import type { BesideOptions } from '../frame/dialogs/placeBeside'
import { anchorAt, useTopLayer } from '../frame/dialogs/useTopLayer'
import { letGoOfWords } from '../frame/letGoOfWords'
import { pressRowKey } from '../frame/menus/pressMenuKey'
import styles from './SelectionToolbar.module.css'

interface SelectionAction {
  icon: IconName
  label: string
  run: () => void
}

interface SelectionToolbarProps {
  /** The point it belongs to, in window pixels. */
  x: number
  y: number
  actions: readonly SelectionAction[]
  /** The person goes on without any of them. */
  onLeave: () => void
}

/** Whether the focus goes from highlighted words to what can be done with them. */
export const goesToToolbar = ({ relatedTarget }: FocusEvent): boolean =>
  relatedTarget?.closest('[data-selection-toolbar]') != null

/** Pixels below the point that the pointer takes, and above it that the toolbar does. */
const POINTER = 6
const ABOVE = 52
const BESIDE: BesideOptions = { side: 'above', align: 'middle', gap: 12, tight: 'cover' }

/** Not over what stays at the top of the page, when the words begin above the window. */
function highestFor(field: Element | null): number {
  const covered = field && getComputedStyle(field).getPropertyValue('--covered')
  return covered ? Number.parseFloat(covered) + ABOVE : 0
}

/** What can be done with highlighted words, beside them. Tab leads to it from their field, and on from there. */
export function SelectionToolbar({ x, y, actions, onLeave }: SelectionToolbarProps) {
  const toolbar = useRef<HTMLDivElement>(null)
  const [field] = useState(() => document.activeElement as HTMLElement | null)
  const point = useMemo(() => anchorAt(x, Math.max(y, highestFor(field)), POINTER), [x, y, field])
  useTopLayer(true, toolbar, point, BESIDE)
  useEffect(() => {
    function goIn(event: globalThis.KeyboardEvent) {
      if (event.key !== 'Tab' || event.shiftKey) return
      event.preventDefault()
      toolbar.current?.querySelector('button')?.focus()
    }
    field?.addEventListener('keydown', goIn)
    return () => field?.removeEventListener('keydown', goIn)
  }, [field])

  function pressKey(event: KeyboardEvent<HTMLElement>) {
    pressRowKey(event)
    if (event.key === 'Escape') {
      onLeave()
      letGoOfWords(field)
    }
    // From the field, the browser finds what comes next.
    if (event.key === 'Escape' || event.key === 'Tab') field?.focus({ preventScroll: true })
    if (event.key === 'Tab' && event.shiftKey) event.preventDefault()
  }

  return (
    <div
      ref={toolbar}
      role="toolbar"
      data-selection-toolbar=""
      aria-label="Actions for the highlighted text"
      className={styles.toolbar}
      // The words stay highlighted.
      onMouseDown={(event) => event.preventDefault()}
      onKeyDown={pressKey}
      onBlur={(event) => {
        if (!goesToToolbar(event) && event.relatedTarget !== field) onLeave()
      }}
    >
      {actions.map(({ icon, label, run }) => (
        <button
          key={label}
          type="button"
          onClick={() => {
            // What opens gives the focus back to where it was.
            field?.focus({ preventScroll: true })
            run()
          }}
        >
          <Icon name={icon} size={13} />
          {label}
        </button>
      ))}
    </div>
  )
}
