import type { PseudonymPreview } from '../../shared/pseudonyms/pseudonymPreview'
import type { NewPseudonym, PseudonymEntry } from '../../shared/study/projectRecords'
import { operation } from '../operation'
import type { OkReply } from '../replies'

export const pseudonym = {
  list: operation<[projectId: string], PseudonymEntry[]>('project'),
  add: operation<[projectId: string, input: NewPseudonym], PseudonymEntry>('project', 'record'),
  update: operation<[entryId: string, patch: Partial<NewPseudonym>], OkReply>('text', 'record'),
  remove: operation<[entryId: string], OkReply>('text'),
  preview: operation<[projectId: string, transcriptId: string], PseudonymPreview>(
    'project',
    'interview',
  ),
  apply: operation<[projectId: string, transcriptId: string], { changed_segments: number }>(
    'project',
    'interview',
  ),
}
