import { type ReactNode, useRef, useState } from 'react'
import { ActionMenu, type ActionMenuItem } from '../frame/menus/ActionMenu'

interface MenuButtonProps {
  className?: string
  /** What the menu is about. */
  label: string
  items: readonly ActionMenuItem[]
  children: ReactNode
}

/** Pixels. */
const GAP = 4

/** Opens what can be done, or chosen, right below it. */
export function MenuButton({ className, label, items, children }: MenuButtonProps) {
  const [at, openAt] = useState<{ x: number; y: number }>()
  const button = useRef<HTMLButtonElement>(null)
  function close() {
    openAt(undefined)
    // What follows may take the button away: its neighbour is known only while it has the focus.
    button.current?.focus({ preventScroll: true })
  }
  return (
    <>
      <button
        ref={button}
        type="button"
        aria-haspopup="menu"
        className={className}
        onClick={({ currentTarget }) => {
          const { left, bottom } = currentTarget.getBoundingClientRect()
          openAt({ x: left, y: bottom + GAP })
        }}
      >
        {children}
      </button>
      {at && <ActionMenu label={label} at={at} items={items} close={close} />}
    </>
  )
}
