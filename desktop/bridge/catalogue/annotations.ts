import type { Annotation, AnnotationPatch, NewAnnotation } from '../../shared/coding/annotations'
import { operation } from '../operation'
import type { OkReply } from '../replies'

export const annotations = {
  list: operation<[projectId: string], Annotation[]>('project'),
  add: operation<[projectId: string, input: NewAnnotation], Annotation>('project', 'record'),
  update: operation<[projectId: string, annotationId: string, patch: AnnotationPatch], Annotation>(
    'project',
    'text',
    'record',
  ),
  remove: operation<[projectId: string, annotationId: string], OkReply>('project', 'text'),
  /** By interview id; interviews without any are left out. */
  countsByTranscript: operation<[projectId: string], Record<string, number>>('project'),
}
