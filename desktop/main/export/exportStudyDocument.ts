import { join } from 'node:path'
import type { OutputPathReply } from '../../bridge/replies'
import type { WordOptions } from '../../shared/export/exportStyle'
import { WORD_KEYS } from '../../shared/export/studyExports'
import type { StudyDocumentRequest } from '../../shared/paper/paper'
import { runWorkerOnce, type WorkerProgress } from '../jobs/runWorker'
import type { RequestContext } from '../requests/handlers'
import { reportExportProgress } from '../requests/pushes'
import { auditLog } from '../store/auditTrail'
import { ensureProjectDirs } from '../store/projects'
import { picturesByName } from './documentPictures'
import { withScratch } from './documentScratch'
import { exportPath } from './exportNames'
import { letWorkerWrite } from './letWorkerWrite'
import { describeStudy, studyPeople } from './studyPeople'
import { type StudySource, studySource } from './studySource'
import { wordFontArgs, wordStyleArgs } from './wordArguments'

/** Writes a document of the whole study for word processors into its folder of exports. */
export async function exportStudyDocument(
  request: RequestContext,
  projectId: string,
  document: StudyDocumentRequest,
  options: WordOptions | null | undefined,
): Promise<OutputPathReply> {
  const source = studySource(projectId, document, options?.anonymised === true)
  const folder = join(ensureProjectDirs(projectId), 'exports')
  const output = exportPath(folder, source.label, 'docx')
  await letWorkerWrite(output, (nameless) =>
    writeStudyDocument(projectId, source, nameless, options, (progress) =>
      reportExportProgress(request, projectId, WORD_KEYS[document.kind], progress),
    ),
  )
  if (source.audit) auditLog(projectId, source.audit)
  return { output_path: output }
}

async function writeStudyDocument(
  projectId: string,
  source: StudySource,
  output: string,
  options: WordOptions | null | undefined,
  onProgress: (progress: WorkerProgress) => void,
): Promise<void> {
  const anonymised = options?.anonymised === true
  const content = await source.read()
  await withScratch(projectId, async (scratch) => {
    const pictures = options?.pictures
      ? picturesByName(options.pictures, studyPeople(projectId, anonymised), scratch.picture)
      : {}
    const payload = scratch.data(content.payload)
    const about = scratch.describe(describeStudy(projectId, content, anonymised, pictures))
    const args = [
      ...['--variant', source.variant],
      ...['--quotes-json', payload],
      ...['--output', output],
      ...['--transcript', payload],
      ...['--document-json', about],
      ...wordFontArgs(options),
      ...wordStyleArgs(options),
    ]
    await runWorkerOnce('export_docx.py', args, { projectId, onProgress })
  })
}
