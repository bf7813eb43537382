/*
 * While `open`, compares the target of each press in the document with both refs, and calls back
 * when neither contains it.
 */
import { type RefObject, useEffect, useEffectEvent } from 'react'

type ElementRef = RefObject<HTMLElement | null>

/** While open, a pointer press outside both elements calls back. */
export function useOutsidePress(
  open: boolean,
  first: ElementRef,
  second: ElementRef,
  callback: () => void,
): void {
  const press = useEffectEvent((event: PointerEvent) => {
    const inside = [first, second].some((ref) => ref.current?.contains(event.target as Node))
    if (!inside) callback()
  })
  useEffect(() => {
    if (!open) return
    // Capturing hears the press even if a handler further in stops it from bubbling.
    document.addEventListener('pointerdown', press, true)
    return () => document.removeEventListener('pointerdown', press, true)
  }, [open])
}
