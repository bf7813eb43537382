import { clamp } from '../plain/clamp'
import { NOTHING_NOTED, type TranscriptSegment } from './transcriptDocument'

/** Both halves keep the line number of the whole: number the lines again afterwards. */
export function splitSegmentAt(
  segment: TranscriptSegment,
  caret: number,
  splitTime: number,
  newId: string,
): [first: TranscriptSegment, second: TranscriptSegment] {
  const within = (time: number) => clamp(time, segment.start, segment.end)
  // The words are divided by the exact time: a rounded one can lie behind the word at the caret.
  const exact = within(splitTime)
  const time = within(Math.round(exact * 100) / 100)
  const first: TranscriptSegment = {
    ...segment,
    text: segment.text.slice(0, caret).trim(),
    anonymised_text: '',
    end: time,
  }
  const second: TranscriptSegment = {
    ...segment,
    ...NOTHING_NOTED,
    id: newId,
    text: segment.text.slice(caret).trim(),
    start: time,
  }
  if (segment.words) {
    first.words = segment.words.filter((word) => word.start < exact)
    second.words = segment.words.filter((word) => word.start >= exact)
  }
  return [first, second]
}
