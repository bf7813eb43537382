import type { Annotation, PassageCodeInput } from '../../shared/coding/annotations'
import type { MethodExportFormat, WordOptions } from '../../shared/export/exportStyle'
import type { FrameworkState } from '../../shared/framework/frameworkState'
import { operation } from '../operation'
import type { OutputPathReply } from '../replies'

export const framework = {
  read: operation<[projectId: string], FrameworkState>('project'),
  save: operation<
    [projectId: string, expected: string, state: FrameworkState, label: string, coalesce?: boolean],
    FrameworkState
  >('project', 'text', 'record', 'text', 'any'),
  code: operation<[projectId: string, input: PassageCodeInput], Annotation>('project', 'record'),
  export: operation<
    [projectId: string, format: MethodExportFormat, options?: WordOptions],
    OutputPathReply
  >('project', 'any', 'optionalRecord'),
}
