/*
 * Gives each turn's text a placing function suited to the layout; a narrow page has none.
 */
import { type RefObject, useMemo } from 'react'
import { usePlaced } from '../../coding/usePlaced'
import type { PageMode } from './pageMode'
import { MarginPlacer } from './placeMargins'

/** Keeps what stands in the margins beside its words. */
export function usePlacedMargins(area: RefObject<HTMLElement | null>, mode: PageMode): void {
  // A change of mode starts with a new placer, so nothing carries over from the former layout.
  const place = useMemo(() => {
    if (mode === 'narrow') return undefined
    const placer = new MarginPlacer()
    return (text: Element) => placer.place(text, mode === 'one')
  }, [mode])
  usePlaced(area, place)
}
