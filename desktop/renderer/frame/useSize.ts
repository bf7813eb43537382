import { type RefObject, useLayoutEffect, useState } from 'react'

/** How large an element is drawn, in layout pixels. */
export function useSize(element: RefObject<Element | null>) {
  const [size, setSize] = useState({ width: 0, height: 0 })
  useLayoutEffect(() => {
    const shown = element.current
    if (!shown) return
    const measure = () => {
      const { clientWidth: width, clientHeight: height } = shown
      setSize((now) => (now.width === width && now.height === height ? now : { width, height }))
    }
    measure()
    const observer = new ResizeObserver(measure)
    observer.observe(shown)
    return () => observer.disconnect()
  }, [element])
  return size
}
