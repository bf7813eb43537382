import { clamp } from '../../shared/plain/clamp'
import type { AudioMark } from './audioMarks'

/** Marks too close to be told apart, drawn as one tick. */
export interface MarkGroup {
  id: string
  /** Seconds: the middle of its marks. */
  time: number
  /** The same as a share of the recording, 0 to 1. */
  at: number
  marks: readonly [AudioMark, ...AudioMark[]]
}

/** `sliver` is the share of the recording over which marks come together. */
export function groupAudioMarks(
  marks: readonly AudioMark[],
  duration: number,
  sliver = 0.012,
): MarkGroup[] {
  if (!(duration > 0)) return []
  const placeOf = (time: number) => clamp(time / duration, 0, 1)
  const groups: [AudioMark, ...AudioMark[]][] = []
  const timed = marks.filter(({ time }) => Number.isFinite(time))
  for (const mark of timed.sort((first, second) => first.time - second.time)) {
    const last = groups.at(-1)
    // From the first mark of the group: a chain of close marks would never end.
    if (last && placeOf(mark.time) - last[0].time / duration <= sliver) last.push(mark)
    else groups.push([mark])
  }
  return groups.map((marks) => {
    const time = marks.reduce((sum, mark) => sum + mark.time, 0) / marks.length
    return { id: marks[0].id, time, at: placeOf(time), marks }
  })
}
