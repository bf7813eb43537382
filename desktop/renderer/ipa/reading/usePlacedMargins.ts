import { type RefObject, useLayoutEffect } from 'react'
import type { PageMode } from './pageMode'
import { MarginPlacer } from './placeMargins'

/**
 * Keeps what stands in the margins beside its words: from the first painting on, and after whatever is written, drawn
 * or laid out anew, once a frame.
 */
export function usePlacedMargins(area: RefObject<HTMLElement | null>, mode: PageMode): void {
  useLayoutEffect(() => {
    const text = area.current?.firstElementChild
    if (!text || mode === 'narrow') return
    const placer = new MarginPlacer()
    let frame = 0
    const place = () => {
      cancelAnimationFrame(frame)
      frame = 0
      placer.place(text, mode === 'one')
    }
    const placeSoon = () => {
      frame ||= requestAnimationFrame(place)
    }
    place()
    const done = new AbortController()
    const { signal } = done
    const drawn = new MutationObserver(placeSoon)
    drawn.observe(text, { subtree: true, childList: true, characterData: true })
    // These are told after the layout and before it is painted.
    const sizes = new ResizeObserver(place)
    sizes.observe(text)
    text.addEventListener('input', placeSoon, { signal })
    text.addEventListener('contentvisibilityautostatechange', place, { signal, capture: true })
    void document.fonts.ready.then(() => signal.aborted || placeSoon())
    return () => {
      done.abort()
      cancelAnimationFrame(frame)
      drawn.disconnect()
      sizes.disconnect()
    }
  }, [area, mode])
}
