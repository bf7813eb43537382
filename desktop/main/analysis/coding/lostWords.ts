import { textPattern } from '../../../shared/plain/textPattern'
import { spelledLike, WORD } from '../../../shared/pseudonyms/pseudonymise'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import type { TextFilter } from './exportAnnotations'

/** Of a quotation's first and last words, as many as a name may have. */
const MOST_WORDS = 20

/**
 * A quotation that no turn holds any more, for an export. Nobody can tell whether it was cut within a name: what
 * can be half of a listed one at its edges is left out, unless the interview says the same elsewhere.
 */
export function lostWords(
  quote: string,
  turns: readonly Pick<TranscriptSegment, 'text'>[],
  filter: TextFilter,
): string {
  function isSaid(part: string): boolean {
    // One list for all turns, so that it is compiled only once.
    const sought = [{ real_value: part, pseudonym: '…' }]
    return turns.some(({ text }) => spelledLike(filter(text), sought).length > 0)
  }
  function isHalfName(part: string, [before, after]: readonly [string, string]): boolean {
    const isIn = (pattern: string) => {
      const wanted = new RegExp(pattern, 'isu')
      return filter.names.some((name) => wanted.test(name.real_value.trim()))
    }
    const words = `(?:${textPattern(part)})`
    return isIn(`^${before}${words}${after}$`) && !isIn(`^${words}$`) && !isSaid(part)
  }

  const text = quote.trim()
  if (!filter.pseudonymises) return text
  const words = [...text.matchAll(WORD)].map(({ index, 0: word }) => ({
    start: index,
    end: index + word.length,
  }))
  const from = words
    .slice(0, MOST_WORDS)
    .findLast(({ end }) => isHalfName(text.slice(words[0]?.start, end), ['.+', '']))
  const to = words.slice(-MOST_WORDS).find(({ start }) => isHalfName(text.slice(start), ['', '.+']))
  const kept = filter(text.slice(from?.end, to?.start)).trim()
  return kept && `${from ? '… ' : ''}${kept}${to ? '…' : ''}`
}
