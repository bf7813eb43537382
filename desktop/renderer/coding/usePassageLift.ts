import {
  type PointerEvent,
  type RefObject,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from 'react'
import { isCut } from '../frame/useIsCut'

/** Milliseconds that the mouse rests on a row before its card lifts, and is away before it goes. */
const OPEN_AFTER = 300
const CLOSE_AFTER = 260

/** When a row whose words are cut lifts the card with all of them, and how long that stays. */
export function usePassageLift(
  card: RefObject<HTMLElement | null>,
  words: RefObject<HTMLElement | null>,
  selected: boolean,
) {
  const [isLifted, setLifted] = useState(false)
  const timer = useRef(0)
  function after(delay: number, lifted: boolean) {
    clearTimeout(timer.current)
    timer.current = window.setTimeout(
      () => setLifted(lifted && words.current !== null && isCut(words.current)),
      delay,
    )
  }
  useEffect(() => () => clearTimeout(timer.current), [])

  function close() {
    clearTimeout(timer.current)
    setLifted(false)
  }
  const closeNow = useEffectEvent(close)
  useEffect(() => {
    if (selected) closeNow()
  }, [selected])

  useEffect(() => {
    if (!isLifted) return
    const done = new AbortController()
    const options = { signal: done.signal, capture: true }
    addEventListener('resize', closeNow, options)
    addEventListener(
      'scroll',
      // The end of a long passage is reached by scrolling the card itself.
      ({ target }) => !card.current?.contains(target as Node) && closeNow(),
      options,
    )
    addEventListener(
      'keydown',
      (event) => {
        if (event.key !== 'Escape') return
        event.stopPropagation()
        closeNow()
      },
      options,
    )
    return () => done.abort()
  }, [isLifted, card])

  /** For the row, in which the card counts as a part. */
  const hover = {
    onPointerEnter({ pointerType }: PointerEvent) {
      if (isLifted) clearTimeout(timer.current)
      else if (pointerType === 'mouse') after(OPEN_AFTER, true)
    },
    onPointerLeave: () => after(CLOSE_AFTER, false),
  }
  const focus = {
    onFocus: ({ currentTarget }: { currentTarget: Element }) =>
      currentTarget.matches(':focus-visible') && after(0, true),
    onBlur: () => after(CLOSE_AFTER, false),
  }
  return { isLifted, hover, focus }
}
