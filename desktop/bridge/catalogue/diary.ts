import type { DiaryEntry, DiaryPatch, NewDiaryEntry } from '../../shared/records/diary'
import { type KindsOf, operation } from '../operation'
import type { OkReply } from '../replies'

const fields: KindsOf<DiaryPatch> = {
  title: 'text',
  text: 'text',
  tags: ['text'],
  transcript_id: 'text',
  at: 'number',
  links: [{ kind: 'text', ref: 'text' }],
  about: 'text',
  supervision: 'optionalRecord',
}

/** A new entry goes without a moment or a meeting that means nothing. */
export const newDiaryEntry = { ...fields, at: 'any', supervision: 'any' } as const

export const diary = {
  list: operation<[projectId: string], DiaryEntry[]>('project'),
  add: operation<[projectId: string, input: NewDiaryEntry], DiaryEntry>('project', newDiaryEntry),
  update: operation<[projectId: string, entryId: string, patch: DiaryPatch], DiaryEntry>(
    'project',
    'text',
    fields,
  ),
  remove: operation<[projectId: string, entryId: string], OkReply>('project', 'text'),
}
