import { type FocusEvent, type PointerEvent, useEffect, useEffectEvent, useState } from 'react'

/**
 * Calls back when nobody has held an element for that many milliseconds: neither the pointer over it
 * nor the focus inside it. Once let go, it stays for the whole time again. It is let go when both have
 * left, or as soon as either has.
 */
export function useGoesWhenLeft(
  after: number,
  gone: () => void,
  letGoBy: 'both' | 'either' = 'both',
) {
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
      setHeld(letGoBy === 'both' && currentTarget.contains(document.activeElement)),
    onFocus: () => setHeld(true),
    onBlur: ({ currentTarget, relatedTarget }: FocusEvent) => {
      if (!currentTarget.contains(relatedTarget)) {
        setHeld(letGoBy === 'both' && currentTarget.matches(':hover'))
      }
    },
  }
}
