import { WORDS } from '../../shared/transcript/wordKeys'
import { SENTENCE_END } from '../audio/sentenceStarts'
import type { LiveSpan } from '../transcript/liveSpans'

/** Characters that fit into two short lines; those of Chinese and Japanese are twice as wide. */
const MEASURE = 96
const WIDE = /^[\u3041-\u9fff]/

/** Parts a turn's text into pages that can be read while it is spoken, at the end of a sentence if one is near. */
export function captionPages(text: string): LiveSpan[] {
  const pages: LiveSpan[] = []
  let [start, end] = [0, 0]
  const close = (next: number) => {
    pages.push({ id: String(pages.length), start, end })
    start = next
  }
  const words = [...text.matchAll(WORDS)]
  for (const [place, { 0: word, index }] of words.entries()) {
    const measure = WIDE.test(word) ? MEASURE / 2 : MEASURE
    const wordEnd = index + word.length
    if (wordEnd - start > measure && end > start) close(index)
    end = words[place + 1]?.index ?? text.length
    if (SENTENCE_END.test(word) && wordEnd - start >= measure / 2) close(end)
  }
  end = Math.max(end, text.length)
  if (end > start || pages.length === 0) close(end)
  return pages
}
