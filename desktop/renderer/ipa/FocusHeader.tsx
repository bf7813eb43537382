import {
  type CSSProperties,
  type FocusEvent,
  type KeyboardEvent,
  type MouseEvent,
  type PointerEvent,
  type ReactNode,
  type Ref,
  type RefObject,
  useEffect,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'
import buttons from '../frame/controls/buttons.module.css'
import { Icon } from '../frame/controls/Icon'
import { controlsIn } from '../frame/controlsIn'
import { takesTyping } from '../frame/takesTyping'
import { isInMenuOrDialog } from '../layout/somethingOpen'
import styles from './FocusHeader.module.css'

export interface FocusHeaderHandle {
  /** Closes a folded header that was opened. */
  dismiss: () => void
}

interface FocusHeaderProps {
  ref?: Ref<FocusHeaderHandle>
  collapsed: boolean
  keepRevealed?: boolean
  /** What turns of the wheel over the header scroll. */
  scroller: RefObject<HTMLElement | null>
  /** What is left of it while it is folded. */
  summary: ReactNode
  /** Its controls. */
  children: ReactNode
}

/** Controls above a long text, which fold away while one reads. Called back, they lie over the text and move nothing. */
export function FocusHeader(props: FocusHeaderProps) {
  const { ref, keepRevealed = false, scroller, summary, children } = props
  const header = useRef<HTMLElement>(null)
  const panel = useRef<HTMLDivElement>(null)
  const bar = useRef<HTMLDivElement>(null)
  const call = useRef<HTMLButtonElement>(null)
  const height = useHeight(panel)
  const { isFolded, isCalled, callBack, letGo, hold } = useCalled(props.collapsed, header, panel)
  const isShown = !isFolded || isCalled || keepRevealed
  useImperativeHandle(ref, () => ({ dismiss: () => isFolded && letGo() }))
  useWheelThrough(header, scroller)
  useSameControl(isShown ? bar : panel, isShown ? panel : bar, call)

  function pressKey(event: KeyboardEvent) {
    // While the controls aren't shown, there is nothing here to close.
    if (event.key !== 'Escape' || !isFolded || !isShown || keepRevealed) return
    event.stopPropagation()
    letGo()
    requestAnimationFrame(() => call.current?.focus({ preventScroll: true }))
  }
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: follows what is done with the controls inside.
    <header
      ref={header}
      tabIndex={-1}
      data-focus-header={isFolded ? (isShown ? 'revealed' : 'collapsed') : 'expanded'}
      className={styles.header}
      style={{ '--header-height': height } as CSSProperties}
      onKeyDown={pressKey}
      {...hold}
    >
      <div ref={bar} className={styles.bar} inert={isShown}>
        {summary}
        <button
          ref={call}
          type="button"
          aria-description="Show analysis controls"
          aria-expanded={isShown}
          className={`${buttons.quiet} ${styles.call}`}
          onClick={callBack}
        >
          Controls
          <Icon name="chevronDown" size={14} />
        </button>
      </div>
      <div className={styles.surface} inert={!isShown}>
        <div ref={panel} className={styles.controls}>
          {children}
        </div>
      </div>
    </header>
  )
}

/** Milliseconds that the pointer may be away. */
const STAYS_FOR = 320

/** Whether somebody called a folded header back, and still needs it. */
function useCalled(
  collapsed: boolean,
  header: RefObject<HTMLElement | null>,
  panel: RefObject<HTMLElement | null>,
) {
  const [isHeld, setHeld] = useState(false)
  const [hasKeys, setHasKeys] = useState(false)
  const [isTypedIn, setTypedIn] = useState(false)
  const leaving = useRef(0)
  useEffect(() => () => clearTimeout(leaving.current), [])
  // Nothing goes from under the hands of whoever writes in it.
  const isFolded = collapsed && !isTypedIn

  function letGo() {
    clearTimeout(leaving.current)
    setHeld(false)
    setHasKeys(false)
  }
  return {
    isFolded,
    isCalled: isHeld || hasKeys,
    letGo,
    callBack({ detail }: MouseEvent) {
      const isByKey = detail === 0
      clearTimeout(leaving.current)
      setHeld(true)
      setHasKeys(isByKey)
      requestAnimationFrame(() => {
        const next = isByKey ? controlsIn(panel.current)[0] : header.current
        next?.focus({ preventScroll: true })
      })
    },
    hold: {
      onPointerDown({ target }: PointerEvent) {
        if (!panel.current?.contains(target as Node)) return
        clearTimeout(leaving.current)
        setHeld(true)
        setHasKeys(false)
      },
      onPointerEnter: () => clearTimeout(leaving.current),
      onPointerLeave() {
        clearTimeout(leaving.current)
        leaving.current = window.setTimeout(() => setHeld(false), STAYS_FOR)
      },
      onFocus({ target }: FocusEvent) {
        if (!panel.current?.contains(target)) return
        setHasKeys(target.matches(':focus-visible'))
        setTypedIn(!isFolded && takesTyping(target))
      },
      onBlur({ currentTarget, relatedTarget }: FocusEvent) {
        setTypedIn(false)
        if (!currentTarget.contains(relatedTarget)) setHasKeys(false)
      },
    },
  }
}

const labelOf = (control: Element) => control.getAttribute('aria-label') ?? control.textContent

/**
 * When one form of the header gives way to the other, whoever was at a control goes on at the same one there: the key
 * that plays the recording also stops it. Where there is none, the way back to all of them takes the focus.
 */
function useSameControl(
  gone: RefObject<HTMLElement | null>,
  shown: RefObject<HTMLElement | null>,
  call: RefObject<HTMLElement | null>,
): void {
  useLayoutEffect(() => {
    const { activeElement } = document
    if (!activeElement || !gone.current?.contains(activeElement)) return
    const next = controlsIn(shown.current).find((control) => {
      // The short form stands alone and says more: "Play interview audio".
      const [short, long] = [labelOf(control), labelOf(activeElement)].sort()
      return short && long?.startsWith(short)
    })
    const heir = next ?? call.current
    heir?.focus({ preventScroll: true })
  }, [gone, shown, call])
}

/** In pixels as CSS has them; none until it is measured, so that the first height doesn't come in a movement. */
function useHeight(part: RefObject<HTMLElement | null>): string | undefined {
  const [height, setHeight] = useState<string>()
  useLayoutEffect(() => {
    const { current: shown } = part
    if (!shown) return
    const measure = () => setHeight(`${Math.ceil(shown.getBoundingClientRect().height)}px`)
    measure()
    const observer = new ResizeObserver(measure)
    observer.observe(shown)
    return () => observer.disconnect()
  }, [part])
  return height
}

/** Turns of the wheel over an element scroll the text, as if they were made over that. */
function useWheelThrough(
  header: RefObject<HTMLElement | null>,
  scroller: RefObject<HTMLElement | null>,
): void {
  useEffect(() => {
    const { current: shown } = header
    const turn = (event: WheelEvent) => {
      const { current: text } = scroller
      const { deltaX, deltaY, deltaMode, target, ctrlKey } = event
      if (!text || ctrlKey || (!deltaX && !deltaY)) return
      const over = target as Element
      if (over.closest('[role="listbox"], select') || isInMenuOrDialog(over)) return
      event.preventDefault()
      const scale = [1, 16, text.clientHeight][deltaMode] ?? 1
      text.scrollBy({ left: deltaX * scale, top: deltaY * scale, behavior: 'instant' })
    }
    shown?.addEventListener('wheel', turn, { passive: false })
    return () => shown?.removeEventListener('wheel', turn)
  }, [header, scroller])
}
