import type { PseudonymPreview } from '../../shared/pseudonyms/pseudonymPreview'
import type { NewPseudonym, PseudonymEntry } from '../../shared/study/projectRecords'
import { operation, push } from '../operation'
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
  /** The interviews have been checked against a changed list: some may have lost their mark. */
  onChecked: push<{ projectId: string }>('pseudonym.checked'),
}
