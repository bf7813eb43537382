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
  /** Names in the study's own writing that no list has: of interviews' titles, and parts of listed ones. */
  unlistedNames: operation<[projectId: string], string[]>('project'),
  onProgress: push<ExportProgressEvent>('export.progress'),
}
