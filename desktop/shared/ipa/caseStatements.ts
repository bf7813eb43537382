import type { Annotation } from '../coding/annotations'
import { turnFinder } from '../coding/turnFinder'
import type { TranscriptSegment } from '../transcript/transcriptDocument'
import { ownStatement } from './ownStatement'

/** One experiential statement of an interview: an annotation, or kept in its turn alone. */
export interface CaseStatement {
  /** The annotation's id, or "segment:" and the turn's id. */
  key: string
  annotation_id?: string
  /** Empty when the statement has no turn any more. */
  segment_id: string
  line: number
  text: string
  quote: string
  quote_start?: number
  quote_end?: number
  /** Its personal theme, by name; empty for none. */
  pet: string
  color?: string
}

export const isStatement = (annotation: Pick<Annotation, 'note_kind' | 'note_text'>): boolean =>
  annotation.note_kind === 'experiential' && annotation.note_text.trim() !== ''

/** What statements are listed from. */
type Turn = Pick<TranscriptSegment, 'id' | 'line_number' | 'text' | 'experiential_statement'>

/** The experiential statements of one interview, by line; on one line, annotations come first. */
export function caseStatements(
  { segments }: { segments: readonly Turn[] },
  annotations: readonly Annotation[],
): CaseStatement[] {
  const findTurn = turnFinder(segments)
  const noted: CaseStatement[] = []
  const byTurn = new Map<Turn, Annotation[]>()
  for (const annotation of annotations) {
    const turn = findTurn(annotation)
    if (turn) byTurn.set(turn, [...(byTurn.get(turn) ?? []), annotation])
    if (isStatement(annotation)) noted.push(notedStatement(annotation, turn))
  }
  const kept = segments.flatMap((turn) => keptStatement(turn, byTurn.get(turn) ?? []))
  return [...noted, ...kept].sort((a, b) => a.line - b.line)
}

const notedStatement = (annotation: Annotation, turn?: Turn): CaseStatement => ({
  key: annotation.id,
  annotation_id: annotation.id,
  segment_id: turn?.id ?? '',
  line: turn?.line_number ?? annotation.line_number,
  text: annotation.note_text,
  quote: annotation.quote,
  quote_start: annotation.quote_start,
  quote_end: annotation.quote_end,
  pet: annotation.pet,
  color: annotation.color,
})

/** What a turn's own statement says beyond the annotations, each of which may also be a line of it. */
export function keptStatement(
  turn: Turn,
  annotations: readonly Pick<Annotation, 'note_kind' | 'note_text' | 'pet'>[],
): CaseStatement[] {
  const noted = annotations.filter(isStatement).map(({ note_text }) => note_text)
  const statement = ownStatement(turn.experiential_statement, noted)
  if (!statement) return []
  return [
    {
      key: `segment:${turn.id}`,
      segment_id: turn.id,
      line: turn.line_number,
      text: statement,
      quote: turn.text,
      pet: annotations.find((annotation) => annotation.pet)?.pet ?? '',
    },
  ]
}
