import { type KeyboardEvent, type MouseEvent, useRef, useState } from 'react'
import { useTopLayer } from '../dialogs/useTopLayer'
import { useOutsidePress } from '../menus/useOutsidePress'
import styles from './ColorDot.module.css'

/** Sage, slate blue, terracotta, ochre, plum, teal, rose, tan and stone. */
const TAG_COLORS = [
  '#5f7457',
  '#4a6d8c',
  '#9a4a3b',
  '#7a6428',
  '#6d4a8c',
  '#3b7a72',
  '#a8577a',
  '#8c6d4a',
  '#8b8578',
]

interface ColorDotProps {
  /** Empty for none. */
  color: string
  onChange: (color: string) => void
  /** Pixels. */
  size?: number
  title?: string
  palette?: readonly string[]
  /** What its colours are called; else they go by their numbers. */
  names?: Readonly<Partial<Record<string, string>>>
  /** Tab passes it by, where there are many and colours can be given elsewhere. */
  isAside?: boolean
}

/** A colour tag that opens its swatches. Its clicks stay its own: the row around it doesn't hear them. */
export function ColorDot({
  color,
  onChange,
  size = 12,
  title = 'Set a colour tag',
  palette = TAG_COLORS,
  names = {},
  isAside = false,
}: ColorDotProps) {
  const [open, setOpen] = useState(false)
  const trigger = useRef<HTMLButtonElement>(null)
  const swatches = useRef<HTMLDivElement>(null)
  useTopLayer(open, swatches, trigger)
  useOutsidePress(open, trigger, swatches, () => setOpen(false))

  function choose(event: MouseEvent, chosen: string) {
    event.stopPropagation()
    event.preventDefault()
    trigger.current?.focus()
    setOpen(false)
    onChange(chosen)
  }

  function pressKey(event: KeyboardEvent) {
    if (event.key !== 'Escape' || !open) return
    event.stopPropagation()
    trigger.current?.focus()
    setOpen(false)
  }

  return (
    <>
      <button
        ref={trigger}
        type="button"
        title={title}
        aria-label={title}
        tabIndex={isAside ? -1 : undefined}
        aria-expanded={open}
        className={styles.trigger}
        style={{ width: size + 8, height: size + 8 }}
        onKeyDown={pressKey}
        onClick={(event) => {
          event.stopPropagation()
          event.preventDefault()
          setOpen(!open)
        }}
      >
        <span
          className={color ? styles.dot : styles.none}
          style={{ width: size, height: size, background: color || undefined }}
        />
      </button>
      {open && (
        // biome-ignore lint/a11y/useSemanticElements: a fieldset is for fields.
        <div
          ref={swatches}
          role="group"
          aria-label={title}
          className={styles.swatches}
          onKeyDown={pressKey}
          style={{ gridTemplateColumns: `repeat(${Math.min(5, palette.length + 1)}, 20px)` }}
        >
          {palette.map((swatch) => (
            <button
              key={swatch}
              type="button"
              title={names[swatch] ?? swatch}
              aria-label={`Colour ${names[swatch] ?? swatch}`}
              aria-pressed={swatch === color}
              className={styles.swatch}
              style={{ background: swatch }}
              onClick={(event) => choose(event, swatch)}
            />
          ))}
          <button
            type="button"
            title="No colour"
            aria-label="Remove colour"
            className={styles.noColour}
            onClick={(event) => choose(event, '')}
          />
        </div>
      )}
    </>
  )
}
