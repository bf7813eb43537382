import { textOf } from '../plain/textOf'
import type { TranscriptSegment } from '../transcript/transcriptDocument'
import { WORDS } from '../transcript/wordKeys'

type Turn = Pick<TranscriptSegment, 'speaker' | 'text'>

/** How many words are said in an interview under a speaker's label. */
export interface SpokenWords {
  speaker: string
  words: number
}

/** Counted once for each turn: a correction changes one of thousands. */
const wordCounts = new WeakMap<Turn, number>()

function countWords(turn: Turn): number {
  const known = wordCounts.get(turn)
  if (known !== undefined) return known
  const count = textOf(turn.text).match(WORDS)?.length ?? 0
  wordCounts.set(turn, count)
  return count
}

/** In the order in which they first speak. */
export function spokenWords(turns: readonly Turn[]): SpokenWords[] {
  const counts = new Map<string, number>()
  for (const turn of turns) {
    const speaker = textOf(turn.speaker).trim()
    if (speaker) counts.set(speaker, (counts.get(speaker) ?? 0) + countWords(turn))
  }
  return [...counts].map(([speaker, words]) => ({ speaker, words }))
}
