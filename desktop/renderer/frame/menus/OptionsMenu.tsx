import { type KeyboardEvent, type MouseEvent, type ReactNode, useId } from 'react'
import buttons from '../controls/buttons.module.css'
import { Icon } from '../controls/Icon'
import { controlsIn } from '../controlsIn'
import styles from './menu.module.css'
import { pressKeyAmong } from './pressMenuKey'
import { useMenuPanel } from './useMenuPanel'

interface OptionsMenuProps {
  label: string
  align?: 'start' | 'end'
  /** Buttons and links, each a row of the menu. */
  children: ReactNode
}

/** The three dots of a row or a header, with what else can be done there. */
export function OptionsMenu({ label, align = 'end', children }: OptionsMenuProps) {
  const { open, toggle, trigger, panel, closeAndReturn, closesWhenLeft } =
    useMenuPanel<HTMLDivElement>({ align, gap: 6 })
  const id = useId()
  /** From the dots on, which keep the focus as the menu opens. */
  const pressKey = (event: KeyboardEvent) => open && pressKeyAmong(controlsIn(panel.current), event)

  /** A control inside a row leaves the menu open. */
  const isRow = ({ target, currentTarget }: MouseEvent) =>
    (target as Element).closest('button, a')?.parentElement === currentTarget

  return (
    <>
      <button
        ref={trigger}
        type="button"
        className={buttons.icon}
        aria-label={label}
        title={label}
        aria-expanded={open}
        aria-controls={open ? id : undefined}
        onClick={toggle}
        onKeyDown={pressKey}
        {...closesWhenLeft}
      >
        <Icon name="more" size={18} />
      </button>
      {open && (
        // biome-ignore lint/a11y/useSemanticElements: a fieldset is for fields.
        <div
          ref={panel}
          id={id}
          role="group"
          aria-label={label}
          className={styles.options}
          // Before the row acts: what it asks has to lead back to a place that is still there.
          onClickCapture={(event) => isRow(event) && trigger.current?.focus()}
          onClick={(event) => isRow(event) && closeAndReturn()}
          onKeyDown={pressKey}
          {...closesWhenLeft}
        >
          {children}
        </div>
      )}
    </>
  )
}
