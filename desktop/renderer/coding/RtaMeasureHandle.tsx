import {
  type KeyboardEvent,
  type PointerEvent,
  type RefObject,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'
import {
  clampMeasure,
  DEFAULT_MEASURE,
  lineCharacters,
  MARGIN_ROOM,
  MIN_MEASURE,
  measureAfterDrag,
  roomFor,
} from './measure'
import styles from './RtaMeasureHandle.module.css'

interface MeasureHandleProps {
  /** Carries the measure as a custom property, and the handle. */
  root: RefObject<HTMLElement | null>
  /** What scrolls the text. */
  scroll: RefObject<HTMLElement | null>
  /** How wide the text is, in rem. */
  measure: number
  /** How large its letters are, compared with the usual ones. */
  scale: number
  /** Changes with whatever may have moved the text. */
  layout: string
  onChange: (measure: number) => void
  /** Finds the column of the text. */
  words?: string
  /** Pixels kept beside the text. */
  room?: number
  variable?: `--${string}`
  /** Pixels from the text to the handle. */
  offset?: number
  /** Pixels beside the text where the pointer calls the handle; else all the way to the edge. */
  reach?: number
}

/** Pixels beside the text that the handle needs. */
const NARROWEST_GUTTER = 20

interface Drawn {
  left: number
  top: number
  height: number
  /** Of the text, for the pointer. */
  edge: number
  pixelsPerRem: number
  /** The widest that has room. */
  most: number
}

/** Sets how wide the text is, from its left edge. */
export function RtaMeasureHandle(props: MeasureHandleProps) {
  const { root, scroll, measure, onChange, variable = '--rta-measure' } = props
  const handle = useRef<HTMLDivElement>(null)
  const place = usePlace(props)
  const { isNear, gripAt } = useNearPointer(scroll, place, props.reach)
  const drag = useRef<{ x: number; now: number }>(undefined)
  const [isDragging, setDragging] = useState(false)

  /** Shown at once, without drawing the page anew. */
  function show(rem: number) {
    if (!place || !handle.current) return
    root.current?.style.setProperty(variable, `${rem}rem`)
    const moved = ((rem - measure) * place.pixelsPerRem) / 2
    handle.current.style.left = `${place.left - moved}px`
  }
  function begin(event: PointerEvent) {
    if (event.button !== 0) return
    event.preventDefault()
    event.currentTarget.setPointerCapture(event.pointerId)
    // Escape is meant for it.
    handle.current?.focus({ preventScroll: true })
    drag.current = { x: event.clientX, now: measure }
    setDragging(true)
  }
  function move({ clientX }: PointerEvent) {
    if (!drag.current || !place) return
    const { pixelsPerRem, most } = place
    drag.current.now = measureAfterDrag(measure, clientX - drag.current.x, pixelsPerRem, most)
    show(drag.current.now)
  }
  function end(keeps: boolean) {
    const { now = measure } = drag.current ?? {}
    drag.current = undefined
    setDragging(false)
    if (!keeps) show(measure)
    else if (now !== measure) onChange(now)
  }
  function pressKey(event: KeyboardEvent) {
    if (event.key === 'Escape' && drag.current) {
      event.stopPropagation()
      return end(false)
    }
    const by = event.shiftKey ? 4 : 1
    const wished = {
      ArrowLeft: measure + by,
      ArrowRight: measure - by,
      Home: MIN_MEASURE,
      End: place?.most,
    }[event.key]
    if (wished === undefined) return
    event.preventDefault()
    onChange(clampMeasure(wished, place?.most))
  }

  if (!place) return null
  return (
    // biome-ignore lint/a11y/useSemanticElements: a line that can be moved.
    <div
      ref={handle}
      role="separator"
      aria-orientation="vertical"
      aria-label="Transcript width"
      aria-valuemin={MIN_MEASURE}
      aria-valuemax={Math.floor(place.most)}
      aria-valuenow={measure}
      aria-valuetext={`About ${lineCharacters(measure)} characters a line`}
      tabIndex={0}
      data-near={isNear || undefined}
      data-dragging={isDragging || undefined}
      className={styles.handle}
      style={{ left: place.left, top: place.top, height: place.height }}
      onPointerDown={begin}
      onPointerMove={move}
      onPointerUp={() => drag.current && end(true)}
      onPointerCancel={() => drag.current && end(false)}
      onLostPointerCapture={() => drag.current && end(true)}
      onDoubleClick={() => onChange(DEFAULT_MEASURE)}
      onKeyDown={pressKey}
    >
      <span className={styles.grip} style={{ top: gripAt }} />
    </div>
  )
}

/** Where the handle stands; nothing while there is no room for it. */
function usePlace(props: MeasureHandleProps): Drawn | undefined {
  const { root, scroll, measure, scale, layout } = props
  const { words = '[data-source-segment]', room = MARGIN_ROOM, offset = 40 } = props
  const [place, setPlace] = useState<Drawn>()
  const look = useEffectEvent(() => {
    const pane = scroll.current
    const column = pane?.querySelector(words)
    if (!root.current || !pane || !column) return setPlace(undefined)
    const area = pane.getBoundingClientRect()
    const page = root.current.getBoundingClientRect()
    const { left: edge } = column.getBoundingClientRect()
    const gutter = edge - area.left
    if (gutter < NARROWEST_GUTTER) return setPlace(undefined)
    const { paddingLeft, paddingRight } = getComputedStyle(pane)
    const width =
      pane.clientWidth - Number.parseFloat(paddingLeft) - Number.parseFloat(paddingRight)
    const rem = Number.parseFloat(getComputedStyle(document.documentElement).fontSize) || 16
    const pixelsPerRem = rem * scale
    setPlace({
      left: edge - Math.min(offset, gutter - 8) - page.left,
      top: area.top - page.top,
      height: pane.clientHeight,
      edge,
      pixelsPerRem,
      most: Math.max(roomFor(width, pixelsPerRem, room), measure),
    })
  })
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of them may have moved the text.
  useLayoutEffect(look, [layout, measure, scale])
  useEffect(() => {
    const observer = new ResizeObserver(look)
    for (const part of [root.current, scroll.current]) if (part) observer.observe(part)
    return () => observer.disconnect()
  }, [root, scroll])
  return place
}

/** Whether the pointer is beside the text, and at which height. */
function useNearPointer(
  scroll: RefObject<HTMLElement | null>,
  place: Drawn | undefined,
  reach = Infinity,
) {
  const [gripAt, setGrip] = useState<number>()
  const follow = useEffectEvent(({ clientX, clientY }: globalThis.PointerEvent) => {
    const pane = scroll.current?.getBoundingClientRect()
    if (!pane || !place) return
    const isNear = clientX >= place.edge - reach && clientX < place.edge + 8
    setGrip(isNear ? clientY - pane.top : undefined)
  })
  useEffect(() => {
    const pane = scroll.current
    if (!pane) return
    const leave = () => setGrip(undefined)
    pane.addEventListener('pointermove', follow)
    pane.addEventListener('pointerleave', leave)
    return () => {
      pane.removeEventListener('pointermove', follow)
      pane.removeEventListener('pointerleave', leave)
    }
  }, [scroll])
  return { isNear: gripAt !== undefined, gripAt }
}
