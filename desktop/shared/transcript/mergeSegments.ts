import { joinNotes } from './joinNotes'
import { eachWritten, type TranscriptSegment } from './transcriptDocument'
import { UNSPACED } from './wordKeys'

/** Two turns as one: the identity and place of the earlier, the words and notes of both. */
export function mergeSegments(a: TranscriptSegment, b: TranscriptSegment): TranscriptSegment {
  const merged: TranscriptSegment = {
    ...a,
    end: b.end,
    text: joinTexts(a.text, b.text),
    anonymised_text:
      a.anonymised_text && b.anonymised_text ? joinTexts(a.anonymised_text, b.anonymised_text) : '',
    ...eachWritten((field) => joinNotes(a[field], b[field])),
    codes: [...new Set([...(a.codes ?? []), ...(b.codes ?? [])])],
    theme: a.theme || b.theme || '',
  }
  if (a.words || b.words) merged.words = [...(a.words ?? []), ...(b.words ?? [])]
  const pseudonym = a.anonymised_speaker ?? b.anonymised_speaker
  if (pseudonym !== undefined) {
    merged.anonymised_speaker = a.speaker === b.speaker ? pseudonym : ''
  }
  return merged
}

/** Also the punctuation of languages without blanks between words: they have none between sentences either. */
const LETTER = `[${UNSPACED}\\u3000-\\u3040\\uff00-\\uff60]`
const ENDS_UNSPACED = new RegExp(`${LETTER}$`, 'u')
const BEGINS_UNSPACED = new RegExp(`^${LETTER}`, 'u')

function joinTexts(first: string, second: string): string {
  const [before, after] = [first.trim(), second.trim()]
  const isUnspaced = ENDS_UNSPACED.test(before) && BEGINS_UNSPACED.test(after)
  return `${before}${isUnspaced ? '' : ' '}${after}`.trim()
}
