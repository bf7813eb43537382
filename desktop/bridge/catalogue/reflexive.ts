import type { Annotation, PassageCodeInput } from '../../shared/coding/annotations'
import type { MethodExportFormat, ReflexiveExportOptions } from '../../shared/export/exportStyle'
import type { ReflexiveState } from '../../shared/reflexive/reflexiveState'
import { operation } from '../operation'
import type { OutputPathReply } from '../replies'

export const reflexive = {
  read: operation<[projectId: string], ReflexiveState>('project'),
  save: operation<
    [projectId: string, expected: string, state: ReflexiveState, label: string, coalesce?: boolean],
    ReflexiveState
  >('project', 'text', 'record', 'text', 'any'),
  code: operation<[projectId: string, input: PassageCodeInput], Annotation>('project', 'record'),
  export: operation<
    [projectId: string, format: MethodExportFormat, options?: ReflexiveExportOptions],
    OutputPathReply
  >('project', 'any', 'optionalRecord'),
}
