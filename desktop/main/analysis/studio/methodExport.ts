/*
 * Builds a request handler from two functions of a method: one describes its document, the other
 * writes its text. The format chosen decides which of them is called, and the other is left alone.
 */
import type { OutputPathReply } from '../../../bridge/replies'
import type { MethodExportFormat, WordOptions } from '../../../shared/export/exportStyle'
import type { StudyDocumentRequest } from '../../../shared/paper/paper'
import { exportStudyDocument } from '../../export/exportStudyDocument'
import type { RequestContext } from '../../requests/handlers'
import { ensureAnalysis } from '../../store/analysisFolder'

/** Answers a request for an analysis as a file: a document for word processors, Markdown or a table. */
export const methodExport =
  <Options extends WordOptions>(
    documentOf: (options: Options | undefined) => StudyDocumentRequest,
    writeText: (projectId: string, format: 'md' | 'csv', options?: Options) => Promise<string>,
  ) =>
  async (
    request: RequestContext,
    projectId: string,
    format: MethodExportFormat,
    options?: Options,
  ): Promise<OutputPathReply> => {
    switch (format) {
      case 'md':
      case 'csv':
        return { output_path: await writeText(projectId, format, options) }
      case 'docx':
        // Only this branch prepares the analysis folder here; text formats leave their output to
        // `writeText`.
        ensureAnalysis(projectId)
        return exportStudyDocument(request, projectId, documentOf(options), options)
      default:
        // Types don't hold for what arrives at run time, so another format ends here.
        throw new Error('Choose DOCX, Markdown or CSV.')
    }
  }
