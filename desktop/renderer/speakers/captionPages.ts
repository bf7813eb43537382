import { SENTENCE_END } from '../audio/sentenceStarts'
import type { LiveSpan } from '../transcript/liveSpans'

/** Characters that fit into two short lines. */
const MEASURE = 96

/** Parts a turn's text into pages that can be read while it is spoken, at the end of a sentence if one is near. */
export function captionPages(text: string): LiveSpan[] {
  const pages: LiveSpan[] = []
  let [start, end] = [0, 0]
  const close = (next: number) => {
    pages.push({ id: String(pages.length), start, end })
    start = next
  }
  for (const { 0: spaced, index } of text.matchAll(/\S+\s*/g)) {
    const word = spaced.trimEnd()
    const wordEnd = index + word.length
    if (wordEnd - start > MEASURE && end > start) close(index)
    end = index + spaced.length
    if (SENTENCE_END.test(word) && wordEnd - start >= MEASURE / 2) close(end)
  }
  end = Math.max(end, text.length)
  if (end > start || pages.length === 0) close(end)
  return pages
}
