import { type FocusEvent, type PointerEvent, useEffect, useEffectEvent, useState } from 'react'

/**
 * Calls back when nobody has held an element for that many milliseconds: neither the pointer over it
 * nor the focus inside it. Once let go, it stays for the whole time again.
 */
export function useGoesWhenLeft(after: number, gone: () => void) {
  const [held, setHeld] = useState(false)
  const go = useEffectEvent(gone)
  useEffect(() => {
    if (held) return
    const timer = setTimeout(() => go(), after)
    return () => clearTimeout(timer)
  }, [held, after])

  return {
    onPointerEnter: () => setHeld(true),
    onPointerLeave: ({ currentTarget }: PointerEvent) =>
      setHeld(currentTarget.contains(document.activeElement)),
    onFocus: () => setHeld(true),
    onBlur: ({ currentTarget, relatedTarget }: FocusEvent) => {
      if (!currentTarget.contains(relatedTarget)) setHeld(currentTarget.matches(':hover'))
    },
  }
}
