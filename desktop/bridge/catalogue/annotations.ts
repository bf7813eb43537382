import type { Annotation, AnnotationPatch, NewAnnotation } from '../../shared/coding/annotations'
import { type KindsOf, operation } from '../operation'
import type { OkReply } from '../replies'

const fields: KindsOf<AnnotationPatch> = {
  project_id: 'text',
  transcript_id: 'text',
  transcript_title: 'text',
  participant_pseudonym: 'text',
  segment_id: 'text',
  line_number: 'number',
  timestamp: 'text',
  speaker: 'text',
  quote: 'text',
  quote_start: 'number',
  quote_end: 'number',
  source: 'text',
  code_ids: ['text'],
  pet: 'text',
  get: 'text',
  theme: 'text',
  memo: 'text',
  note_kind: 'text',
  note_text: 'text',
  color: 'text',
  in_quote_bank: 'flag',
  strength: 'optionalNumber',
  flags: {
    strong_quote: 'flag',
    negative_case: 'flag',
    writeup_candidate: 'flag',
    needs_checking: 'flag',
    identifying_risk: 'flag',
    key_phrase: 'flag',
    uncertainty: 'flag',
    favorite: 'flag',
  },
}

export const annotations = {
  list: operation<[projectId: string], Annotation[]>('project'),
  add: operation<[projectId: string, input: NewAnnotation], Annotation>('project', fields),
  update: operation<[projectId: string, annotationId: string, patch: AnnotationPatch], Annotation>(
    'project',
    'text',
    fields,
  ),
  /** Several saved quotations at once, which one undo brings back. */
  takeOutOfBank: operation<[projectId: string, annotationIds: string[]], Annotation[]>('project', [
    'text',
  ]),
  /** A passage that the analysis quotes only loses what is written on it; `left` is its record from then on. */
  remove: operation<[projectId: string, annotationId: string], OkReply & { left?: Annotation }>(
    'project',
    'text',
  ),
  /** By interview id; interviews without any are left out. */
  countsByTranscript: operation<[projectId: string], Record<string, number>>('project'),
}
