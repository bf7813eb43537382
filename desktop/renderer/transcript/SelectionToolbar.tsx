import {
  type FocusEvent,
  type KeyboardEvent,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'
import { clamp } from '../../shared/plain/clamp'
import { stepFocus } from '../audio/stepFocus'
import { Icon } from '../frame/controls/Icon'
import type { IconName } from '../frame/controls/iconPaths'
import styles from './SelectionToolbar.module.css'

export interface SelectionAction {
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

/** Pixels to the window's edges, and to the point when the toolbar is above or below it. */
const EDGE = 8
const ABOVE = 12
const BELOW = 18

/** What can be done with highlighted words, beside them. Tab leads to it from their field, and on from there. */
export function SelectionToolbar({ x, y, actions, onLeave }: SelectionToolbarProps) {
  const toolbar = useRef<HTMLDivElement>(null)
  const [field] = useState(() => document.activeElement as HTMLElement | null)
  useLayoutEffect(() => {
    const shown = toolbar.current
    if (!shown) return
    const { offsetWidth: width, offsetHeight: height } = shown
    const above = y - height - ABOVE
    shown.style.left = `${clamp(x - width / 2, EDGE, innerWidth - width - EDGE)}px`
    shown.style.top = `${above > EDGE ? above : y + BELOW}px`
  }, [x, y])
  useEffect(() => {
    function goIn(event: globalThis.KeyboardEvent) {
      if (event.key !== 'Tab' || event.shiftKey) return
      event.preventDefault()
      toolbar.current?.querySelector('button')?.focus()
    }
    field?.addEventListener('keydown', goIn)
    return () => field?.removeEventListener('keydown', goIn)
  }, [field])

  function pressKey(event: KeyboardEvent) {
    stepFocus(event)
    if (event.key === 'Escape') onLeave()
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
      style={{ left: x, top: y }}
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
