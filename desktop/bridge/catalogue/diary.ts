import type { DiaryEntry, DiaryPatch, NewDiaryEntry } from '../../shared/records/diary'
import { operation } from '../operation'
import type { OkReply } from '../replies'

export const diary = {
  list: operation<[projectId: string], DiaryEntry[]>('project'),
  add: operation<[projectId: string, input: NewDiaryEntry], DiaryEntry>('project', 'record'),
  update: operation<[projectId: string, entryId: string, patch: DiaryPatch], DiaryEntry>(
    'project',
    'text',
    'record',
  ),
  remove: operation<[projectId: string, entryId: string], OkReply>('project', 'text'),
}
