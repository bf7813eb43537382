import { isWholeTurnSpan, type StatementSpan } from '../../shared/coding/statementSpan'
import { clipWords } from '../../shared/plain/clipWords'

/** For whoever listens: which words of a turn something beside it is about. Nothing where it is about all of them. */
export const onWords = (text: string, span: StatementSpan | undefined): string | undefined =>
  span && !isWholeTurnSpan(span, text)
    ? `On “${clipWords(text.slice(span.start, span.end), 80)}”`
    : undefined
