import type { PointerEvent as Press } from 'react'

/** Pixels from an edge of what scrolls where it begins to, and how far it goes with one movement. */
const EDGE = 40
const STEP = 14

interface PlaceToDrop {
  /** Pixels below the surface's top. */
  y: number
}

interface Drag<Place> {
  /** What it is dragged over. */
  surface: HTMLElement
  scroller?: HTMLElement
  /** Asked once, when the drag has begun. */
  findPlaces: () => readonly Place[]
  /** Told the nearest place, and nothing when the drag is over. */
  show: (place: Place | undefined) => void
  drop: (place: Place) => void
}

/** Drags something by its grip, up or down to the nearest of several places. Escape leaves it where it was. */
export function dragToPlace<Place extends PlaceToDrop>(press: Press, drag: Drag<Place>): void {
  if (press.button !== 0) return
  press.preventDefault()
  const grip = press.currentTarget as HTMLElement
  grip.focus({ preventScroll: true })
  const { surface, scroller, findPlaces, show, drop } = drag
  const over = new AbortController()
  const { signal } = over
  let places: readonly Place[] | undefined
  let nearest: Place | undefined

  function end() {
    over.abort()
    show(undefined)
  }
  function move({ clientY }: PointerEvent) {
    if (!grip.isConnected) return end()
    places ??= findPlaces()
    const y = clientY - surface.getBoundingClientRect().top
    nearest = nearestTo(y, places)
    show(nearest)
    if (scroller) scrollAtEdge(scroller, clientY)
  }
  addEventListener('pointermove', move, { signal })
  addEventListener('pointercancel', end, { signal })
  addEventListener(
    'pointerup',
    () => {
      end()
      if (nearest && grip.isConnected) drop(nearest)
    },
    { signal },
  )
  addEventListener(
    'keydown',
    (event) => {
      if (event.key !== 'Escape') return
      event.preventDefault()
      event.stopImmediatePropagation()
      end()
    },
    { signal, capture: true },
  )
}

/** Of two that are as near, the earlier one. */
function nearestTo<Place extends PlaceToDrop>(
  y: number,
  places: readonly Place[],
): Place | undefined {
  const distance = (place: Place) => Math.abs(place.y - y)
  return places.reduce<Place | undefined>(
    (nearest, place) => (!nearest || distance(place) < distance(nearest) ? place : nearest),
    undefined,
  )
}

function scrollAtEdge(scroller: HTMLElement, y: number): void {
  const { top, bottom } = scroller.getBoundingClientRect()
  if (y < top + EDGE) scroller.scrollTop -= STEP
  else if (y > bottom - EDGE) scroller.scrollTop += STEP
}
