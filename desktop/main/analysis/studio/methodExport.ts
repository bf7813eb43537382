import type { OutputPathReply } from '../../../bridge/replies'
import type { MethodExportFormat } from '../../../shared/export/exportStyle'
import type { RequestContext } from '../../requests/handlers'
import { notBuilt } from '../../requests/notBuilt'

/** Answers a request for an analysis as a file; `writeText` writes Markdown and tables. */
export const methodExport =
  <Options>(
    writeText: (projectId: string, format: 'md' | 'csv', options?: Options) => Promise<string>,
  ) =>
  async (
    _request: RequestContext,
    projectId: string,
    format: MethodExportFormat,
    options?: Options,
  ): Promise<OutputPathReply> => {
    switch (format) {
      case 'md':
      case 'csv':
        return { output_path: await writeText(projectId, format, options) }
      case 'docx':
        return notBuilt()
      default:
        throw new Error('Choose DOCX, Markdown or CSV.')
    }
  }
