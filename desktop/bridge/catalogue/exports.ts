import type { ExportHistoryRow, ExportOption, ExportStyle } from '../../shared/export/exportStyle'
import type { ExportProgressEvent } from '../../shared/study/jobRecords'
import { operation, push } from '../operation'
import type { OutputPathReply } from '../replies'

/** The group "export"; a constant can't have that name. */
export const exports = {
  run: operation<
    [projectId: string, transcriptId: string, option: ExportOption, style?: Partial<ExportStyle>],
    OutputPathReply
  >('project', 'interview', 'text', 'optionalRecord'),
  history: operation<[projectId: string], ExportHistoryRow[]>('project'),
  onProgress: push<ExportProgressEvent>('export.progress'),
}
