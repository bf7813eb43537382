/*
 * Draws the "Aa" button and, while the pointer or the focus is within its wrapper, a panel with
 * the choices of size and typeface. A single open flag is set by pointer, focus, click and Escape
 * alike. The chosen values are not held here: they come in as props and are handed on to the rows
 * together with their callbacks.
 */
import { useEffect, useId, useRef, useState } from 'react'
import buttons from '../frame/controls/buttons.module.css'
import { useTopLayer } from '../frame/dialogs/useTopLayer'
import styles from './ReadingSize.module.css'
import { type ReadingTypography, ReadingTypographyRows } from './ReadingTypographyRows'
import { READING_FONTS } from './readingTypography'

/** Opens the choice of size and typeface for whoever comes near it, by pointer or by keyboard. */
export function ReadingSize(props: ReadingTypography) {
  const [open, setOpen] = useState(false)
  const trigger = useRef<HTMLButtonElement>(null)
  const panel = useRef<HTMLFieldSetElement>(null)
  const id = useId()
  useTopLayer(open, panel, trigger)
  // Listens on the window, and only while open, so that Escape also closes a panel opened by
  // pointer while the focus is elsewhere.
  useEffect(() => {
    if (!open) return
    const pressKey = ({ key }: KeyboardEvent) => {
      if (key !== 'Escape') return
      // Before it closes: the focus opens it.
      if (panel.current?.contains(document.activeElement)) trigger.current?.focus()
      setOpen(false)
    }
    addEventListener('keydown', pressKey)
    return () => removeEventListener('keydown', pressKey)
  }, [open])

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: hears what happens to the button and the choices in it.
    <div
      className={styles.wrapper}
      onPointerEnter={() => setOpen(true)}
      onPointerLeave={() => setOpen(false)}
      onFocus={() => setOpen(true)}
      onBlur={({ currentTarget, relatedTarget }) => {
        // Moving from the button to an option stays inside and keeps the panel. When the focus
        // goes to nothing, relatedTarget is null, which contains() answers with false, so the
        // panel closes.
        if (!currentTarget.contains(relatedTarget)) setOpen(false)
      }}
    >
      <button
        ref={trigger}
        type="button"
        className={`${buttons.quiet} ${styles.trigger}`}
        style={{ fontFamily: READING_FONTS[props.font].face }}
        aria-label="Reading size and typeface"
        title="Reading size and typeface"
        aria-haspopup="true"
        aria-expanded={open}
        aria-controls={open ? id : undefined}
        onClick={() => setOpen(true)}
      >
        Aa
      </button>
      {open && (
        <fieldset ref={panel} id={id} aria-label="Reading typography" className={styles.panel}>
          <ReadingTypographyRows {...props} />
        </fieldset>
      )}
    </div>
  )
}
