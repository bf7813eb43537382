import {
  type KeyboardEvent,
  type PointerEvent,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from 'react'
import { clamp } from '../../../shared/plain/clamp'
import styles from './ColumnResize.module.css'

interface ColumnResizeProps {
  /** Of the column. */
  label: string
  /** How narrow and how wide the column can be, in pixels as all the widths are: those of the whole heading. */
  limits: (widths: readonly number[]) => { min: number; max: number }
  onResize: (width: number) => void
  onReset: () => void
}

/** Pixels for each press of an arrow key. */
const STEP = 20

/**
 * The edge of a column, by which it is made wider or narrower. It comes last in the cell that heads the column. That has
 * a label of its own, or it would be read out with its width.
 */
export function ColumnResize({ label, limits, onResize, onReset }: ColumnResizeProps) {
  const grip = useRef<HTMLSpanElement>(null)
  const [{ width, min, max }, setMeasured] = useState({ width: 0, min: 0, max: 0 })
  const held = useRef({ x: 0, width: 0 })

  const measure = useEffectEvent((cell: Element, row: Element) => {
    const widths = Array.from(row.children, (each) => each.getBoundingClientRect().width)
    setMeasured({ width: cell.getBoundingClientRect().width, ...limits(widths) })
  })
  useEffect(() => {
    const cell = grip.current?.parentElement
    const row = cell?.parentElement
    if (!cell || !row) return
    const observer = new ResizeObserver(() => measure(cell, row))
    observer.observe(cell)
    observer.observe(row)
    return () => observer.disconnect()
  }, [])

  const resize = (wanted: number) => onResize(clamp(wanted, min, max))

  function press(event: KeyboardEvent) {
    const step = { ArrowLeft: -STEP, ArrowRight: STEP }[event.key]
    if (step === undefined && event.key !== 'Home') return
    event.preventDefault()
    event.stopPropagation()
    if (step === undefined) onReset()
    else resize(width + step)
  }

  function take(event: PointerEvent<HTMLElement>) {
    event.preventDefault()
    held.current = { x: event.clientX, width }
    event.currentTarget.setPointerCapture(event.pointerId)
  }

  return (
    // biome-ignore lint/a11y/useSemanticElements: a rule can't be moved.
    <span
      ref={grip}
      role="separator"
      aria-orientation="vertical"
      aria-label={`Resize ${label.toLowerCase()} column`}
      aria-valuenow={Math.round(width)}
      aria-valuemin={Math.round(min)}
      aria-valuemax={Math.round(max)}
      tabIndex={0}
      title="Drag to share space between columns. Arrow keys adjust; double-click to reset."
      data-column-resize=""
      className={styles.grip}
      onPointerDown={take}
      onPointerMove={({ currentTarget, pointerId, clientX }) => {
        if (!currentTarget.hasPointerCapture(pointerId)) return
        resize(held.current.width + clientX - held.current.x)
      }}
      onDoubleClick={onReset}
      onKeyDown={press}
    />
  )
}
