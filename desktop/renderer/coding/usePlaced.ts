import { type RefObject, useLayoutEffect } from 'react'

/**
 * Keeps what stands beside a text in its place: from the first painting on, and after whatever is written, drawn or
 * laid out anew, once a frame. The text is the first element in its area; `place` is undefined while there is no room.
 */
export function usePlaced(
  area: RefObject<HTMLElement | null>,
  place: ((text: Element) => void) | undefined,
): void {
  useLayoutEffect(() => {
    const text = area.current?.firstElementChild
    if (!text || !place) return
    let frame = 0
    const placeNow = () => {
      cancelAnimationFrame(frame)
      frame = 0
      place(text)
    }
    const placeSoon = () => {
      frame ||= requestAnimationFrame(placeNow)
    }
    placeNow()
    const done = new AbortController()
    const { signal } = done
    const drawn = new MutationObserver(placeSoon)
    drawn.observe(text, { subtree: true, childList: true, characterData: true })
    // These are told after the layout and before it is painted.
    const sizes = new ResizeObserver(placeNow)
    sizes.observe(text)
    text.addEventListener('input', placeSoon, { signal })
    text.addEventListener('contentvisibilityautostatechange', placeNow, { signal, capture: true })
    // Type that is first needed by this text begins to load only now.
    document.fonts.addEventListener('loadingdone', placeSoon, { signal })
    return () => {
      done.abort()
      cancelAnimationFrame(frame)
      drawn.disconnect()
      sizes.disconnect()
    }
  }, [area, place])
}
