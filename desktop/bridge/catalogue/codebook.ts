import type { Code, CodePatch, NewCode } from '../../shared/coding/codes'
import { operation } from '../operation'
import type { OkReply, OutputPathReply } from '../replies'

export const codebook = {
  list: operation<[projectId: string], Code[]>('project'),
  add: operation<[projectId: string, input: NewCode], Code>('project', 'record'),
  update: operation<[projectId: string, codeId: string, patch: CodePatch], Code>(
    'project',
    'text',
    'record',
  ),
  split: operation<[projectId: string, codeId: string, name: string, passageIds: string[]], Code>(
    'project',
    'text',
    'text',
    'any',
  ),
  merge: operation<[projectId: string, fromCodeId: string, intoCodeId: string], OkReply>(
    'project',
    'text',
    'text',
  ),
  remove: operation<[projectId: string, codeId: string], OkReply>('project', 'text'),
  exportMarkdown: operation<[projectId: string], OutputPathReply>('project'),
}
