import { hashText } from './hashText'

/** The slot that an id falls into by itself: the same one on every computer. */
export const ownSlot = (id: string, count: number): number => hashText(id) % count

/** Gives each id its own slot, or the next free one: as long as there are enough, all get different ones. */
export function assignSlots(ids: readonly string[], count: number): Map<string, number> {
  const taken = new Set<number>()
  const slots = new Map<string, number>()
  for (const id of ids) {
    const own = ownSlot(id, count)
    const tries = Array.from({ length: count }, (_, step) => (own + step) % count)
    const slot = tries.find((slot) => !taken.has(slot)) ?? own
    taken.add(slot)
    slots.set(id, slot)
  }
  return slots
}
