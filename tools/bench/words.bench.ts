/*
 * Times the alignment of words with text in one very long turn, first after small edits and then
 * with many corrections, and afterwards the search of all interviews for a new name. The turn is
 * read before the pseudonym is added, and the alignments work on copies in memory, so they leave
 * the stored transcript alone.
 */
import { addPseudonym } from '../../desktop/main/store/pseudonyms'
import { loadTranscript } from '../../desktop/main/store/transcriptDocuments'
import { refreshPseudonymised } from '../../desktop/main/transcript/refreshPseudonymised'
import { alignSegment } from '../../desktop/shared/transcript/alignSegment'
import type { TranscriptSegment } from '../../desktop/shared/transcript/transcriptDocument'
import { joinFirst } from './joinFirst'
import { largeStudy } from './largeStudy'
import { longestHold, medianDuration, milliseconds, report } from './report'

export default async function measureWords(): Promise<void> {
  const { projectId, interviewIds } = largeStudy()
  const document = loadTranscript(projectId, interviewIds[0] as string)

  const [turn] = joinFirst(document.segments, 3000)
  report(
    'Timing the words of a turn of 3,000 words after one more letter',
    milliseconds(await medianDuration((run) => alignSegment(withLetters(turn, run)))),
    'under 16 ms, or not while typing',
  )
  report(
    'The same for the first time, with every tenth word corrected',
    milliseconds(await medianDuration(() => alignSegment(corrected(turn)))),
    'under 50 ms',
  )

  // The refresh needs a name that it has not yet dealt with, so this comes right before it.
  addPseudonym(projectId, { real_value: 'Ottilie', pseudonym: 'Nora' })
  report(
    'Longest hold while 100 interviews are searched for a new name',
    milliseconds(await longestHold(() => refreshPseudonymised(projectId))),
    'under 50 ms',
  )
}

/**
 * Run 0 leaves the text as it is and run 3 puts xxx in the middle, so the text differs from run to
 * run. An odd length does no harm: for 9 letters both slices cut at 4.5 down to 4, and none is
 * lost or doubled.
 */
const withLetters = (turn: TranscriptSegment, count: number): TranscriptSegment => {
  const middle = turn.text.length / 2
  return {
    ...turn,
    text: `${turn.text.slice(0, middle)}${'x'.repeat(count)}${turn.text.slice(middle)}`,
  }
}

/** With a list of heard words of its own, so that nothing is known about it yet. */
const corrected = ({ text, words = [], ...turn }: TranscriptSegment): TranscriptSegment => ({
  ...turn,
  text: text.replace(/((?:\S+\s+){9})\S+/g, '$1corrected'),
  words: [...words],
})
