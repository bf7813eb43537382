import { useEffect, useEffectEvent } from 'react'
import type { AlignedWord } from '../../shared/transcript/alignSegment'
import { type LiveSpan, leadOf, liveSpanAt, liveSpansAt } from './liveSpans'
import { type Playhead, useSpokenEnd } from './useSpokenEnd'

export interface SpokenWords {
  /** From `alignSegment`. */
  aligned: readonly AlignedWord[]
  hidden?: boolean
  spans?: readonly LiveSpan[]
  /** Told the narrowest span that is being spoken, and nothing when there is none. */
  onLive?: (id: string | undefined) => void
  noteSpans?: readonly LiveSpan[]
  /** Told every note span that is being spoken. */
  onLiveNotes?: (ids: string[]) => void
}

/** How far a turn has been spoken, in letters of its text: up to the word being said, and with it. */
export function useSpokenWords(words: SpokenWords, head: Playhead) {
  const { aligned, hidden = false, spans = [], noteSpans = [] } = words
  const spokenEnd = useSpokenEnd(aligned, head, hidden)
  const lead = leadOf(aligned, spokenEnd)
  const isShown = !hidden && aligned.length > 0
  const spoken = isShown && spokenEnd > 0 ? lead : -1
  useReport(liveSpanAt(spans, spoken), words.onLive)
  const notes = liveSpansAt(noteSpans, spoken).map(({ id }) => id)
  useReport(JSON.stringify(notes), (ids = '[]') => words.onLiveNotes?.(JSON.parse(ids)))
  return { isShown, lead, spokenEnd }
}

/** Tells a screen what it is now, each time that changes, and that it is nothing when the text goes. */
function useReport(value: string | undefined, report?: (value?: string) => void): void {
  const tell = useEffectEvent((now?: string) => {
    report?.(now)
  })
  useEffect(() => tell(value), [value])
  useEffect(() => () => tell(undefined), [])
}
