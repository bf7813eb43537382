import type {
  TranscriptDocument,
  TranscriptSegment,
} from '../../shared/transcript/transcriptDocument'

export type ChangedTurn = readonly [before: TranscriptSegment, after: TranscriptSegment]

/** The turns that differ; none when anything else differs too, so that turns can't be compared. */
export function changedTurns(
  { segments, ...stored }: TranscriptDocument,
  { segments: incomingSegments, ...incoming }: TranscriptDocument,
): ChangedTurn[] | null {
  if (segments.length !== incomingSegments.length || !sameJson(stored, incoming)) return null
  return segments.flatMap((before, index): ChangedTurn[] => {
    const after = incomingSegments[index]
    return after && !sameJson(before, after) ? [[before, after]] : []
  })
}

/** The names of members that differ, counting a missing one as different from an empty one. */
export function changedMembers<Value extends object>(before: Value, after: Value): (keyof Value)[] {
  const names = new Set([...Object.keys(before), ...Object.keys(after)]) as Set<keyof Value>
  return [...names].filter((name) => !sameJson(before[name], after[name]))
}

/** Several times faster than comparing their texts, and an interview is compared with every save. */
function sameJson(first: unknown, second: unknown): boolean {
  if (first === second) return true
  if (typeof first !== 'object' || typeof second !== 'object' || !first || !second) return false
  if (Array.isArray(first) !== Array.isArray(second)) return false
  const names = Object.keys(first)
  return (
    names.length === Object.keys(second).length &&
    names.every(
      (name) =>
        Object.hasOwn(second, name) &&
        sameJson(first[name as keyof object], second[name as keyof object]),
    )
  )
}
