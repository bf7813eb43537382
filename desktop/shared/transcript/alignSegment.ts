import { HeardWords } from './HeardWords'
import { pairWords } from './pairWords'
import type { TranscriptSegment, WordTiming } from './transcriptDocument'
import { normaliseWord, tokenise, WORDS } from './wordKeys'

/** A word of the text as it stands now, with the time at which it is spoken. */
export interface AlignedWord {
  text: string
  /** UTF-16 units in the turn's text, end exclusive. */
  charStart: number
  charEnd: number
  /** Seconds in the recording. */
  start: number
  end: number
  /** Heard exactly so, heard as a similar word, or spread between its neighbours. */
  timing: 'asr' | 'inherited' | 'inferred'
  /** The recognised word it was paired with. */
  sourceId?: string
}

type AlignedTurn = Pick<TranscriptSegment, 'text' | 'start' | 'end' | 'words'>

/** By the recognised words, which stay the same list while the text is corrected. */
const remembered = new WeakMap<WordTiming[], AlignedTurn & { aligned: readonly AlignedWord[] }>()

/**
 * Finds, for every word of a corrected text, when it was spoken. The answer is remembered until the
 * turn changes, so that it can be asked for on every redraw. Empty without words on either side.
 */
export function alignSegment(turn: AlignedTurn): readonly AlignedWord[] {
  const { text, start, end, words } = turn
  if (!words?.length) return []
  const known = remembered.get(words)
  if (known && known.text === text && known.start === start && known.end === end) {
    return known.aligned
  }
  const aligned = align(text, words)
  spreadBetweenNeighbours(aligned, start, end)
  remembered.set(words, { text, start, end, aligned })
  return aligned
}

/** Kept for the turn that was aligned last: in a long one, each keystroke aligns it again. */
let latest: { words: WordTiming[]; parts: WordTiming[]; keys: string[]; heard?: HeardWords } = {
  words: [],
  parts: [],
  keys: [],
}

function align(text: string, words: WordTiming[]): AlignedWord[] {
  if (latest.words !== words) {
    const parts = words.flatMap(partsOf)
    latest = { words, parts, keys: parts.map((part) => normaliseWord(part.text)) }
  }
  const tokens = tokenise(text)
  const pairs = pairWithHeard(tokens.map((token) => token.key))
  return tokens.map(({ text, key, charStart, charEnd }, index) => {
    const pair = pairs[index] ?? -1
    const source = latest.parts[pair]
    if (!source) return { text, charStart, charEnd, start: 0, end: 0, timing: 'inferred' }
    const timing = latest.keys[pair] === key ? 'asr' : 'inherited'
    const { id: sourceId, start, end } = source
    return { text, charStart, charEnd, start, end, timing, sourceId }
  })
}

/** The letters of a word that is written without blanks around it share its time evenly. */
function partsOf(word: WordTiming): WordTiming[] {
  const texts = word.text.match(WORDS) ?? []
  if (texts.length < 2) return [word]
  const each = (word.end - word.start) / texts.length
  return texts.map((text, place) => ({
    ...{ id: word.id, text },
    start: word.start + place * each,
    end: word.start + (place + 1) * each,
  }))
}

function pairWithHeard(keys: readonly string[]): ArrayLike<number> {
  const heard = latest.keys
  const isUncorrected = keys.length === heard.length && keys.every((key, at) => key === heard[at])
  // Most turns of an interview; no other pairing scores as high. Punctuation alone is never paired.
  if (isUncorrected) return keys.map((key, at) => (key ? at : -1))
  latest.heard ??= new HeardWords(heard)
  return pairWords(keys, latest.heard)
}

/** Words that nothing was heard for share the time between those around them evenly. */
function spreadBetweenNeighbours(aligned: AlignedWord[], turnStart: number, turnEnd: number): void {
  let first = 0
  while (first < aligned.length) {
    let next = first
    while (aligned[next]?.timing === 'inferred') next++
    const from = aligned[first - 1]?.end ?? turnStart
    const span = Math.max(0, (aligned[next]?.start ?? turnEnd) - from)
    const run = aligned.slice(first, next)
    for (const [place, word] of run.entries()) {
      word.start = from + (span * place) / run.length
      word.end = from + (span * (place + 1)) / run.length
    }
    first = next + 1
  }
}
