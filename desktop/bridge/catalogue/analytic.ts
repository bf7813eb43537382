import type { AnalyticState } from '../../shared/analytic/analyticState'
import type { Annotation, PassageCodeInput } from '../../shared/coding/annotations'
import type { AnalyticExportOptions, MethodExportFormat } from '../../shared/export/exportStyle'
import { operation } from '../operation'
import type { OutputPathReply } from '../replies'

export const analytic = {
  read: operation<[projectId: string], AnalyticState>('project'),
  save: operation<
    [projectId: string, expected: string, state: AnalyticState, label: string, coalesce?: boolean],
    AnalyticState
  >('project', 'text', 'record', 'text', 'any'),
  reviewUnit: operation<
    [projectId: string, expected: string, state: AnalyticState, unitId: string],
    AnalyticState
  >('project', 'text', 'record', 'text'),
  code: operation<[projectId: string, input: PassageCodeInput], Annotation>('project', 'record'),
  export: operation<
    [projectId: string, format: MethodExportFormat, options?: AnalyticExportOptions],
    OutputPathReply
  >('project', 'any', 'optionalRecord'),
}
