import {
  cloneElement,
  type FocusEvent,
  isValidElement,
  type PointerEvent,
  type ReactElement,
  type ReactNode,
  useEffect,
  useId,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'
import { createPortal } from 'react-dom'
import { lift } from '../dialogs/topLayer'
import { prefersReducedMotion } from '../motion/prefersReducedMotion'
import styles from './Tooltip.module.css'

/** Milliseconds that the pointer rests on an element before its tooltip shows. */
export const DEFAULT_DELAY_MS = 400
/** Pixels to the window's edges, and to the element. */
const MARGIN = 8
const GAP = 6

type Side = 'top' | 'bottom'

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
  const [anchor, setAnchor] = useState<Element | null>(null)
  const timer = useRef(0)
  /** A touch is followed by the focus: neither asks for a name. */
  const touched = useRef(false)
  const id = useId()
  const { props } = element

  function show(at: Element, wait: number) {
    clearTimeout(timer.current)
    if (wait <= 0 || prefersReducedMotion()) setAnchor(at)
    else timer.current = window.setTimeout(() => setAnchor(at), wait)
  }
  function hide() {
    clearTimeout(timer.current)
    setAnchor(null)
  }
  useEffect(() => () => clearTimeout(timer.current), [])

  const described = cloneElement(element, {
    'aria-describedby': anchor ? id : props['aria-describedby'],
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
      {anchor && <Label id={id} text={label} anchor={anchor} side={side} hide={hide} />}
    </>
  )
}

interface LabelProps {
  id: string
  text: string
  anchor: Element
  side: Side
  hide: () => void
}

function Label({ id, text, anchor, side, hide }: LabelProps) {
  const label = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => {
    const shown = label.current
    if (!shown) return
    lift(shown)
    const place = () => {
      const box = anchor.getBoundingClientRect()
      const { offsetWidth: width, offsetHeight: height } = shown
      const left = box.left + box.width / 2 - width / 2
      shown.style.left = `${Math.max(MARGIN, Math.min(left, innerWidth - width - MARGIN))}px`
      shown.style.top =
        side === 'top'
          ? `${Math.max(MARGIN, box.top - height - GAP)}px`
          : `${Math.min(box.bottom + GAP, innerHeight - height - MARGIN)}px`
    }
    place()
    addEventListener('resize', place)
    addEventListener('scroll', place, true)
    return () => {
      removeEventListener('resize', place)
      removeEventListener('scroll', place, true)
    }
  }, [anchor, side])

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
