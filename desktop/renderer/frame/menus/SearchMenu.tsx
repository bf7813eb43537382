import { type ReactNode, useId, useRef, useState } from 'react'
import { Icon } from '../controls/Icon'
import { giveFocusBack } from '../dialogs/returnFocus'
import { type MenuAction, SearchMenuPanel, type SearchOption } from './SearchMenuPanel'

interface SearchMenuProps {
  label: string
  buttonText: ReactNode
  /** The text of the button says by itself what is chosen there. */
  saysAll?: boolean
  options: readonly SearchOption[]
  /** At the foot of the menu. */
  actions?: readonly MenuAction[]
  onSelect: (value: string) => void
  onOpenChange?: (open: boolean) => void
  /** Called with the option under the pointer or the focus, and with nothing when there is none. */
  onPreview?: (value?: string) => void
  className?: string
}

/** A button that opens a list to choose from; a long list can be searched. */
export function SearchMenu({
  label,
  buttonText,
  saysAll,
  options,
  actions = [],
  onSelect,
  onOpenChange,
  onPreview,
  className,
}: SearchMenuProps) {
  const [open, setOpen] = useState(false)
  const trigger = useRef<HTMLButtonElement>(null)
  const id = useId()

  function change(opens: boolean) {
    setOpen(opens)
    onOpenChange?.(opens)
    if (!opens) onPreview?.()
  }

  function close(returnFocus = false) {
    change(false)
    if (returnFocus) trigger.current?.focus({ preventScroll: true })
    else giveFocusBack(trigger.current)
  }

  return (
    <>
      <button
        ref={trigger}
        type="button"
        className={className}
        id={id}
        aria-label={label}
        // What is chosen now is seen, and so comes first.
        aria-labelledby={saysAll ? `${id}-text` : `${id}-text ${id}`}
        aria-haspopup="dialog"
        aria-expanded={open}
        onClick={() => change(!open)}
      >
        <span id={`${id}-text`}>{buttonText}</span> <Icon name="chevronDown" size={14} />
      </button>
      {open && (
        <SearchMenuPanel
          label={label}
          trigger={trigger}
          options={options}
          actions={actions}
          onPreview={onPreview}
          onClose={close}
          onSelect={(value) => {
            // What follows may take the button away: its neighbour is known only while it has the focus.
            trigger.current?.focus({ preventScroll: true })
            close()
            onSelect(value)
          }}
        />
      )}
    </>
  )
}
