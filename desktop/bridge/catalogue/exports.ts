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
  /** Names in the titles of interviews that are on no list, and that the study's own writing repeats. */
  unlistedTitles: operation<[projectId: string], string[]>('project'),
  onProgress: push<ExportProgressEvent>('export.progress'),
}
