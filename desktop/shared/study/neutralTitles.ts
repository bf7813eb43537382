import { twoDigits } from '../plain/formatTimestamp'
import type { TranscriptMeta } from './projectRecords'

type Titled = Pick<TranscriptMeta, 'id' | 'title'>

/**
 * "Interview 02" by the id of each interview, which come as lists have them, the newest first. A title can be
 * a name that is on no list. One that begins with a number keeps it, as this is how people know the interview;
 * the others take the numbers that are left, the oldest first, so that a new interview changes none of them.
 */
export function neutralTitles(interviews: readonly Titled[]): ReadonlyMap<string, string> {
  const oldestFirst = interviews.toReversed()
  const owners = new Map<number, string>()
  for (const { id, title } of oldestFirst) {
    const own = Number(/^\s*interview\s+0*([1-9]\d{0,2})(?!\d)/i.exec(title ?? '')?.[1])
    if (own && !owners.has(own)) owners.set(own, id)
  }
  const numbered = new Set(owners.values())
  let next = 1
  for (const { id } of oldestFirst) {
    if (numbered.has(id)) continue
    while (owners.has(next)) next++
    owners.set(next, id)
  }
  return new Map([...owners].map(([number, id]) => [id, `Interview ${twoDigits(number)}`]))
}
