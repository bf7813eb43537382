import { type Code, type CodePatch, eachCodeText, type NewCode } from '../../shared/coding/codes'
import type { DataFileOptions } from '../../shared/export/exportStyle'
import { type KindsOf, operation } from '../operation'
import type { OkReply, OutputPathReply } from '../replies'

const fields: KindsOf<CodePatch> = {
  name: 'text',
  ...eachCodeText(() => 'text' as const),
  color: 'text',
}

export const codebook = {
  list: operation<[projectId: string], Code[]>('project'),
  add: operation<[projectId: string, input: NewCode], Code>('project', {
    ...fields,
    // Anything but a text leaves the choice to the palette.
    color: 'any',
  }),
  update: operation<[projectId: string, codeId: string, patch: CodePatch], Code>(
    'project',
    'text',
    fields,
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
  exportMarkdown: operation<[projectId: string, options?: DataFileOptions], OutputPathReply>(
    'project',
    'optionalRecord',
  ),
}
