import {
  type KeyboardEvent,
  type SyntheticEvent,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from 'react'
import { createPortal, flushSync } from 'react-dom'
import { controlsIn } from '../controlsIn'
import type { BesideOptions } from '../dialogs/placeBeside'
import { giveFocusBack, returnTarget } from '../dialogs/returnFocus'
import { anchorAt, useTopLayer } from '../dialogs/useTopLayer'
import styles from './ActionMenu.module.css'
import { type MenuRow, MenuRows } from './MenuRows'
import { pressMenuKey } from './pressMenuKey'
import { useOutsidePress } from './useOutsidePress'

export interface ActionMenuItem extends MenuRow {
  /** The menu that it leads to, in place of an action. Their rows lead no further. */
  children?: readonly ActionMenuItem[]
  select?: () => void
}

export interface ActionMenuProps {
  label: string
  /** Where it was asked for, in window pixels. */
  at: { x: number; y: number }
  items: readonly ActionMenuItem[]
  /** Shows the label above them. */
  hasHeading?: boolean | undefined
  /** The control that it belongs to: it goes once the pointer has left both. */
  control?: Element | undefined
  /** Takes the menu away. */
  close: () => void
}

/** Milliseconds that the pointer may take from the control to its menu. */
const CROSSING = 200

const BESIDE: BesideOptions = { gap: 0, tight: 'stay', margin: [10, 10] }

const keepInside = {
  onPointerDown: (event: SyntheticEvent) => event.stopPropagation(),
  onMouseDown: (event: SyntheticEvent) => event.stopPropagation(),
  onClick: (event: SyntheticEvent) => event.stopPropagation(),
  onContextMenu: (event: SyntheticEvent) => event.stopPropagation(),
}

/** What can be done with the thing under the pointer. */
export function ActionMenu(props: ActionMenuProps) {
  const { label, at, items, hasHeading, control, close } = props
  const { x, y } = at
  const panel = useRef<HTMLDivElement>(null)
  const [branchId, setBranchId] = useState<string>()
  // Shorter than what led there, it would leave the pointer by itself.
  const [heightLeft, setHeightLeft] = useState<number>()
  const branch = items.find(({ id, children }) => id === branchId && children)
  const closeAndReturn = useReturn(close)

  // biome-ignore lint/correctness/useExhaustiveDependencies: a branch has a size of its own.
  const point = useMemo(() => anchorAt(x, y), [x, y, branch?.id])
  useTopLayer(true, panel, point, BESIDE)
  // biome-ignore lint/correctness/useExhaustiveDependencies: each time that it is placed.
  useLayoutEffect(() => {
    const first = controlsIn(panel.current)[0] ?? panel.current
    first?.focus({ preventScroll: true })
  }, [point])
  useOutsidePress(true, panel, panel, close)
  useOutsideMoves(panel, closeAndReturn)
  useLeaving(panel, control, closeAndReturn)

  function choose(item: ActionMenuItem) {
    if (item.children) {
      setHeightLeft(panel.current?.offsetHeight)
      return setBranchId(item.id)
    }
    // First, so that a menu or dialog that the action opens stays, and later gives the focus back to the same place.
    closeAndReturn()
    item.select?.()
  }

  function pressKey(event: KeyboardEvent<HTMLElement>) {
    const closes = event.key === 'Escape' || event.key === 'Tab'
    const goesBack = event.key === 'ArrowLeft' && branch
    if (!closes && !goesBack) return pressMenuKey(event)
    event.preventDefault()
    event.stopPropagation()
    if (closes) closeAndReturn()
    else setBranchId(undefined)
  }

  return createPortal(
    <div
      {...keepInside}
      ref={panel}
      role="menu"
      tabIndex={-1}
      aria-label={branch?.label ?? label}
      className={styles.menu}
      style={{ minHeight: control && branch && heightLeft }}
      onKeyDown={pressKey}
    >
      {hasHeading && !branch && <strong className={styles.heading}>{label}</strong>}
      {branch && (
        <button
          type="button"
          role="menuitem"
          className={styles.back}
          onClick={() => setBranchId(undefined)}
        >
          ‹ {label}
        </button>
      )}
      <MenuRows role="menuitem" rows={branch?.children ?? items} choose={choose} />
    </div>,
    document.body,
  )
}

/** Closes with the focus back where it was as the menu came, unless what happens next takes it. */
function useReturn(close: () => void): () => void {
  const origin = useRef<Element>(null)
  useLayoutEffect(() => {
    origin.current = returnTarget()
  }, [])
  return () => {
    // At once: as long as it is there, the focus is in it.
    flushSync(close)
    giveFocusBack(origin.current)
  }
}

/** Hears, before anyone else, what would move the page away under the menu. */
function useOutsideMoves(panel: { current: Element | null }, leave: () => void): void {
  const moved = useEffectEvent(({ target }: Event) => {
    if (!(target instanceof Node && panel.current?.contains(target))) leave()
  })
  useEffect(() => {
    const early = { capture: true, passive: true }
    const names = ['wheel', 'touchmove', 'resize']
    for (const name of names) addEventListener(name, moved, early)
    return () => {
      for (const name of names) removeEventListener(name, moved, early)
    }
  }, [])
}

function useLeaving(
  panel: { current: Element | null },
  control: Element | undefined,
  leave: () => void,
) {
  const left = useEffectEvent(leave)
  useEffect(() => {
    if (!control) return
    let timer = 0
    const both = [control, panel.current]
    const stay = () => clearTimeout(timer)
    const go = () => {
      stay()
      timer = window.setTimeout(() => left(), CROSSING)
    }
    for (const each of both) each?.addEventListener('pointerenter', stay)
    for (const each of both) each?.addEventListener('pointerleave', go)
    return () => {
      stay()
      for (const each of both) each?.removeEventListener('pointerenter', stay)
      for (const each of both) each?.removeEventListener('pointerleave', go)
    }
  }, [control, panel])
}
