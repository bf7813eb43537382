import { listPseudonyms } from '../../desktop/main/store/pseudonyms'
import { loadTranscript } from '../../desktop/main/store/transcriptDocuments'
import { alignSegment } from '../../desktop/shared/alignSegment'
import { mergeSegments } from '../../desktop/shared/mergeSegments'
import { pseudonymsOutOfStep } from '../../desktop/shared/pseudonymise'
import type { TranscriptSegment } from '../../desktop/shared/transcriptDocument'
import { largeStudy } from './largeStudy'
import { medianDuration, milliseconds, report } from './report'

export default function measureWords(): void {
  const { projectId, interviewIds } = largeStudy()
  const document = loadTranscript(projectId, interviewIds[0] as string)

  const turn = longTurn(document.segments, 3000)
  report(
    'Timing the words of a turn of 3,000 words after one more letter',
    milliseconds(medianDuration((run) => alignSegment(withLetters(turn, run)))),
    'under 16 ms, or not while typing',
  )

  const names = listPseudonyms(projectId)
  report(
    `Looking for ${names.length} names in an interview, as after a change of their list`,
    milliseconds(medianDuration(() => pseudonymsOutOfStep(document, names))),
    'under 50 ms at a time',
  )
}

/** The first turns, joined until they hold enough words. */
function longTurn(segments: TranscriptSegment[], words: number): TranscriptSegment {
  let [turn, ...rest] = segments as [TranscriptSegment, ...TranscriptSegment[]]
  while ((turn.words?.length ?? 0) < words) turn = mergeSegments(turn, rest.shift() as never)
  return turn
}

const withLetters = (turn: TranscriptSegment, count: number): TranscriptSegment => {
  const middle = turn.text.length / 2
  return {
    ...turn,
    text: `${turn.text.slice(0, middle)}${'x'.repeat(count)}${turn.text.slice(middle)}`,
  }
}
