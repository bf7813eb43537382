import { formatTimestamp } from '../../../shared/plain/formatTimestamp'
import { useTranscript } from '../../study/useStored'
import type { ChosenWords } from './chosenWords'
import type { PlacedQuote } from './keepReflection'

/** The chosen words with their line, and the time in the recording if there is one, once these are known. */
export function usePlacedQuote(
  projectId: string,
  transcriptId: string,
  words: ChosenWords | undefined,
): PlacedQuote | undefined {
  const interview = useTranscript(words && projectId, transcriptId).value
  if (!words) return undefined
  const { text, segmentId } = words
  const turn = interview?.segments.find(({ id }) => id === segmentId)
  if (!turn) return { text }
  return {
    text,
    line: turn.line_number,
    ...(interview?.audio_file && { time: formatTimestamp(turn.start), seconds: turn.start }),
  }
}
