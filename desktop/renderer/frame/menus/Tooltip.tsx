import {
  cloneElement,
  type FocusEvent,
  isValidElement,
  type PointerEvent,
  type ReactElement,
  type ReactNode,
  type RefObject,
  useEffect,
  useId,
  useRef,
  useState,
} from 'react'
import { createPortal } from 'react-dom'
import type { BesideOptions } from '../dialogs/placeBeside'
import { useTopLayer } from '../dialogs/useTopLayer'
import { prefersReducedMotion } from '../motion/prefersReducedMotion'
import styles from './Tooltip.module.css'

/** Milliseconds that the pointer rests on an element before its tooltip shows. */
const DEFAULT_DELAY_MS = 400

type Side = 'top' | 'bottom'

/** It never changes sides: it may cover its element at the window's edge. */
const BESIDE: Record<Side, BesideOptions> = {
  top: { side: 'above', align: 'middle', gap: 6, tight: 'stay' },
  bottom: { side: 'below', align: 'middle', gap: 6, tight: 'stay' },
}

interface ElementProps {
  'aria-describedby'?: string
  onPointerEnter?: (event: PointerEvent) => void
  onPointerLeave?: (event: PointerEvent) => void
  onFocus?: (event: FocusEvent) => void
  onBlur?: (event: FocusEvent) => void
}

interface TooltipProps {
  label: string
  delay?: number
  side?: Side
  children: ReactNode
}

/** Names the one control inside it, on hover and on keyboard focus. */
export function Tooltip({ children, ...options }: TooltipProps) {
  if (!isValidElement<ElementProps>(children)) return children
  return <TooltipOf {...options} element={children} />
}

interface TooltipOfProps extends Omit<TooltipProps, 'children'> {
  element: ReactElement<ElementProps>
}

function TooltipOf({ label, delay = DEFAULT_DELAY_MS, side = 'top', element }: TooltipOfProps) {
  const [isShown, setShown] = useState(false)
  const anchor = useRef<Element>(null)
  const timer = useRef(0)
  /** A touch is followed by the focus: neither asks for a name. */
  const touched = useRef(false)
  const id = useId()
  const { props } = element

  function show(at: Element, wait: number) {
    clearTimeout(timer.current)
    anchor.current = at
    if (wait <= 0 || prefersReducedMotion()) setShown(true)
    else timer.current = window.setTimeout(() => setShown(true), wait)
  }
  function hide() {
    clearTimeout(timer.current)
    setShown(false)
  }
  useEffect(() => () => clearTimeout(timer.current), [])

  const described = cloneElement(element, {
    'aria-describedby': isShown ? id : props['aria-describedby'],
    onPointerEnter(event) {
      props.onPointerEnter?.(event)
      touched.current = event.pointerType === 'touch'
      if (!touched.current) show(event.currentTarget, delay)
    },
    onPointerLeave(event) {
      props.onPointerLeave?.(event)
      hide()
    },
    onFocus(event) {
      props.onFocus?.(event)
      // A pressed control takes the focus too, and a press is what hides its tooltip.
      if (!touched.current && event.currentTarget.matches(':focus-visible')) {
        show(event.currentTarget, 0)
      }
      touched.current = false
    },
    onBlur(event) {
      props.onBlur?.(event)
      hide()
    },
  })
  return (
    <>
      {described}
      {isShown && <Label id={id} text={label} anchor={anchor} side={side} hide={hide} />}
    </>
  )
}

interface LabelProps {
  id: string
  text: string
  anchor: RefObject<Element | null>
  side: Side
  hide: () => void
}

function Label({ id, text, anchor, side, hide }: LabelProps) {
  const label = useRef<HTMLDivElement>(null)
  useTopLayer(true, label, anchor, BESIDE[side])

  // biome-ignore lint/correctness/useExhaustiveDependencies: any of them hides the same tooltip.
  useEffect(() => {
    const pressKey = (event: KeyboardEvent) => event.key === 'Escape' && hide()
    addEventListener('pointerdown', hide, true)
    addEventListener('keydown', pressKey, true)
    return () => {
      removeEventListener('pointerdown', hide, true)
      removeEventListener('keydown', pressKey, true)
    }
  }, [])

  return createPortal(
    <div ref={label} id={id} role="tooltip" data-side={side} className={styles.tooltip}>
      <span>{text}</span>
    </div>,
    document.body,
  )
}
