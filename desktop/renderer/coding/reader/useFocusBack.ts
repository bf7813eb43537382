import { type RefObject, useEffect, useRef } from 'react'

/** Once nothing covers the reader any more, the focus is where it was before. */
export function useFocusBack(reader: RefObject<HTMLElement | null>, isCovered = false): void {
  const last = useRef<HTMLElement>(null)
  useEffect(() => {
    if (isCovered) return () => last.current?.focus({ preventScroll: true })
    const remember = ({ target }: FocusEvent) => {
      last.current = target as HTMLElement
    }
    const { current } = reader
    current?.addEventListener('focusin', remember)
    return () => current?.removeEventListener('focusin', remember)
  }, [reader, isCovered])
}
