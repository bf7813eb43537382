/** Where the pointer is, in window coordinates, and when it was there, in milliseconds. */
export type PointerSample = { readonly x: number; readonly y: number; readonly t: number }

type Subscription = { onMove: (pointer: PointerSample) => void; onLeave?: () => void }

const subscriptions = new Set<Subscription>()
let latest: PointerSample | undefined

function moved({ clientX, clientY, timeStamp }: PointerEvent): void {
  const pointer = { x: clientX, y: clientY, t: timeStamp }
  latest = pointer
  for (const { onMove } of subscriptions) onMove(pointer)
}

function left(): void {
  latest = undefined
  for (const { onLeave } of subscriptions) onLeave?.()
}

/** Everything on the page that follows the pointer shares these two listeners. */
export function subscribe(
  onMove: Subscription['onMove'],
  onLeave?: Subscription['onLeave'],
): () => void {
  const page = document.documentElement
  const subscription = { onMove, onLeave }
  if (subscriptions.size === 0) {
    addEventListener('pointermove', moved, { passive: true })
    page.addEventListener('pointerleave', left, { passive: true })
  }
  subscriptions.add(subscription)
  return () => {
    subscriptions.delete(subscription)
    if (subscriptions.size > 0) return
    removeEventListener('pointermove', moved)
    page.removeEventListener('pointerleave', left)
  }
}

/** None while the pointer is outside the window. */
export const getLatestPointer = (): PointerSample | undefined => latest

/** Whether people point at this screen with a finger. */
export const isCoarsePointer = (): boolean => matchMedia('(pointer: coarse)').matches
