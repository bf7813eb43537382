import { type Annotation, type NewAnnotation, PLAIN_EXTRACT } from '../../shared/coding/annotations'
import { nextStatementColor } from '../../shared/coding/statementColors'
import { resolveStatementSpan } from '../../shared/coding/statementSpan'
import { isStatement } from '../../shared/ipa/caseStatements'
import { formatTimestamp } from '../../shared/plain/formatTimestamp'
import type { AnnotatorTarget, PassageSource } from './AnnotatorTarget'

/** Chosen words with where they come from, and what has been saved in that interview so far. */
export interface Passage {
  source: PassageSource
  target: AnnotatorTarget
  extracts: readonly Annotation[]
}

/** The words as a plain extract, to which every action adds what it is about. */
export const extractOf = ({ source, target }: Passage): NewAnnotation => ({
  project_id: source.projectId,
  transcript_id: source.transcriptId,
  transcript_title: source.transcriptTitle,
  participant_pseudonym: source.participant,
  segment_id: target.segment.id,
  line_number: target.segment.line_number,
  timestamp: formatTimestamp(target.segment.start),
  speaker: target.segment.speaker,
  ...quotationOf(target),
  source: source.source,
  ...PLAIN_EXTRACT,
})

/** The words with their own place, without which "Yes." could not be told from the next one. */
function quotationOf({ segment, quote, quoteStart }: AnnotatorTarget) {
  const quote_start = Math.max(0, segment.text.indexOf(quote, quoteStart))
  return { quote, quote_start, quote_end: quote_start + quote.length }
}

/**
 * Whether an extract is saved on the turn. Its line alone decides for older ones, and with their words for
 * those whose own turn may have been merged into it.
 */
function isOnTurn({ source, target: { segment } }: Passage, extract: Annotation): boolean {
  const { transcript_id, segment_id, line_number, quote } = extract
  if (transcript_id !== source.transcriptId) return false
  if (segment_id === segment.id) return true
  return line_number === segment.line_number && (!segment_id || segment.text.includes(quote))
}

const statementsOn = (passage: Passage): Annotation[] =>
  passage.extracts.filter((extract) => isStatement(extract) && isOnTurn(passage, extract))

/** The plain extract that already holds exactly these words. */
export function sameExtract(passage: Passage): Annotation | undefined {
  const { target, extracts } = passage
  const words = quotationOf(target)
  return extracts.find(
    (extract) =>
      extract.note_kind === 'none' &&
      extract.quote === words.quote &&
      isOnTurn(passage, extract) &&
      resolveStatementSpan(extract, target.segment.text)?.start === words.quote_start,
  )
}

export const hasStatement = (passage: Passage): boolean =>
  passage.target.segment.experiential_statement.trim() !== '' || statementsOn(passage).length > 0

/** Whether a statement can be for some words of the turn alone. */
export const hasPhrase = ({ segment, quoteStart, quoteEnd, wholeTurn }: AnnotatorTarget): boolean =>
  !wholeTurn && (quoteStart !== 0 || quoteEnd !== segment.text.length)

type Placed = Pick<Annotation, 'quote' | 'quote_start' | 'quote_end' | 'color'>

/** What a new statement is about, in a colour that no other on the turn has. */
export function statementSpan(passage: Passage, scope: 'section' | 'whole'): Placed {
  const { target } = passage
  const { text } = target.segment
  const color = nextStatementColor(statementsOn(passage).map((extract) => extract.color)).bg
  return scope === 'section' && hasPhrase(target)
    ? { color, ...quotationOf(target) }
    : { color, quote: text.trim(), quote_start: 0, quote_end: text.length }
}
