import type { AlignedWord } from '../../shared/transcript/alignSegment'

/** A part of a turn's text that a screen wants to follow: a page of caption, a coded passage, a note. */
export interface LiveSpan {
  id: string
  /** UTF-16 units in the turn's text, end exclusive. */
  start: number
  end: number
}

/** Every span that holds a place of the text, in the order given. */
export const liveSpansAt = (spans: readonly LiveSpan[], place: number): LiveSpan[] =>
  spans.filter(({ start, end }) => place >= 0 && start <= place && place < end)

/** The narrowest span that holds a place of the text; of equals, the one that starts first. */
export const liveSpanAt = (spans: readonly LiveSpan[], place: number): string | undefined =>
  liveSpansAt(spans, place).sort(
    (a, b) => a.end - a.start - (b.end - b.start) || a.start - b.start,
  )[0]?.id

/** Where the word being spoken begins, from where the spoken text ends. */
export const leadOf = (aligned: readonly AlignedWord[], spokenEnd: number): number =>
  aligned.find(({ charEnd }) => charEnd === spokenEnd)?.charStart ?? spokenEnd
