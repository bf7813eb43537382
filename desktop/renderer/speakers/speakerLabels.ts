import { NEEDS_REVIEW } from '../../shared/speakers/readableSpeaker'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'

type Turns = readonly Pick<TranscriptSegment, 'id' | 'speaker'>[]

/** Who speaks in an interview, in order of appearance; without turns that still need a speaker. */
export const speakerLabels = (turns: Turns): string[] =>
  [...new Set(turns.map(({ speaker }) => speaker))].filter(
    (label) => label && label !== NEEDS_REVIEW,
  )

/** The number of turns of each label. */
export function turnCounts(turns: Turns): Map<string, number> {
  const counts = new Map<string, number>()
  for (const { speaker } of turns) counts.set(speaker, (counts.get(speaker) ?? 0) + 1)
  return counts
}

interface TurnsNeedingSpeaker {
  count: number
  firstId: string | undefined
}

export function turnsNeedingSpeaker(turns: Turns): TurnsNeedingSpeaker {
  const unplaced = turns.filter(({ speaker }) => speaker === NEEDS_REVIEW)
  return { count: unplaced.length, firstId: unplaced[0]?.id }
}

/** Whether a label only counts a voice: "Speaker 2", "SPEAKER_01". */
export const isGenericSpeaker = (label: string): boolean => /^speaker[\s_]*\d+$/i.test(label.trim())
