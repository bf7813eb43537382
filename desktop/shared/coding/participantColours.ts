import { assignSlots, ownSlot } from '../plain/assignSlots'
import type { TranscriptMeta } from '../study/projectRecords'

const COLOURS = 6

/**
 * Which of the six colours of participants each interview has, everywhere: 0 to 5. The first six of a study all get
 * different ones, and so do the next six; a new interview changes no colour.
 */
export function participantColours(
  interviews: readonly Pick<TranscriptMeta, 'id' | 'created_at'>[],
): (interviewId: string) => number {
  const ids = interviews
    .toSorted(
      (one, other) => compare(one.created_at, other.created_at) || compare(one.id, other.id),
    )
    .map(({ id }) => id)
  const colours = new Map<string, number>()
  for (let first = 0; first < ids.length; first += COLOURS) {
    const six = assignSlots(ids.slice(first, first + COLOURS), COLOURS)
    for (const [id, colour] of six) colours.set(id, colour)
  }
  // An interview may be gone while its themes are still there.
  return (id) => colours.get(id) ?? ownSlot(id, COLOURS)
}

const compare = (one: string, other: string): number => Number(one > other) - Number(one < other)
