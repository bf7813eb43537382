import {
  type FocusEvent,
  type MouseEvent,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from 'react'
import type { BesideOptions } from '../dialogs/placeBeside'
import { useTopLayer } from '../dialogs/useTopLayer'
import { useOutsidePress } from './useOutsidePress'

/** A panel beside the button that opens it. A press elsewhere closes it; Escape also leads back to the button. */
export function useMenuPanel<Panel extends HTMLElement>(
  beside: BesideOptions,
  /** Where the keyboard goes on once it has opened the panel; else it stays at the button. */
  firstIn?: (panel: Panel) => HTMLElement | null | undefined,
) {
  const [open, setOpen] = useState(false)
  const trigger = useRef<HTMLButtonElement>(null)
  const panel = useRef<Panel>(null)

  useTopLayer(open, panel, trigger, beside)
  useOutsidePress(open, trigger, panel, () => setOpen(false))

  function toggle({ detail }: MouseEvent) {
    setOpen(!open)
    const isByKeyboard = detail === 0
    if (open || !isByKeyboard || !firstIn) return
    requestAnimationFrame(() => {
      const first = panel.current && firstIn(panel.current)
      first?.focus({ preventScroll: true })
    })
  }

  function closeAndReturn() {
    setOpen(false)
    trigger.current?.focus({ preventScroll: true })
  }

  const pressKey = useEffectEvent((event: KeyboardEvent) => {
    if (event.key !== 'Escape') return
    event.preventDefault()
    event.stopPropagation()
    closeAndReturn()
  })
  useEffect(() => {
    if (!open) return
    // After the controls inside the panel: what they opened closes first.
    document.addEventListener('keydown', pressKey)
    return () => document.removeEventListener('keydown', pressKey)
  }, [open])

  return {
    open,
    toggle,
    close: () => setOpen(false),
    trigger,
    panel,
    closeAndReturn,
    /** For an element around both, or for each of them, when the panel is to close as the focus goes on. */
    closesWhenLeft: {
      onBlur({ currentTarget, relatedTarget }: FocusEvent) {
        const parts = [currentTarget, trigger.current, panel.current]
        const isLeft = relatedTarget && !parts.some((part) => part?.contains(relatedTarget))
        if (isLeft) setOpen(false)
      },
    },
  }
}
