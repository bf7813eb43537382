import { formatTimestamp } from '../../shared/plain/formatTimestamp'
import type { Success } from './jobOutcome'
import type { WorkerResult } from './runWorker'

/** Seconds, and a part of the whole: some recordings are a little shorter than they say. */
const USUALLY_MISSING = { seconds: 5, share: 0.01 }

/** What the researcher has to know before they rely on the words of a new transcript. */
export function doubtsAboutWords(
  { duration_seconds: heard, spoken_instead: spoken }: WorkerResult,
  length: number | null,
  language: string,
): string[] {
  const doubts: string[] = []
  if (length && typeof heard === 'number') {
    const missing = length - heard
    if (missing > USUALLY_MISSING.seconds + USUALLY_MISSING.share * length) {
      doubts.push(
        `Only ${formatTimestamp(heard)} of ${formatTimestamp(length)} could be read from this recording: the rest is missing from its file. Copy it from the recorder once more while it still exists there, and add the new copy.`,
      )
    }
  }
  if (typeof spoken === 'string') {
    doubts.push(
      `This recording sounds like ${nameOf(spoken)}, not ${nameOf(language)}, so the words may be a translation or make no sense. Transcribe it again with “Detect automatically” as its language.`,
    )
  }
  return doubts
}

const names = new Intl.DisplayNames('en', { type: 'language' })
const nameOf = (language: string) => names.of(language)

/** The closing message with the doubts first, since nothing else matters if they are right. */
export const withDoubts = (doubts: string[], speakers?: Success): Success | undefined =>
  doubts.length === 0
    ? speakers
    : {
        message: [...doubts, ...(speakers ? [speakers.message] : [])].join(' '),
        outcome: 'words-in-doubt',
      }
