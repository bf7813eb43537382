/*
 * Brings a document out of the study, either as a PDF or through the print dialog. Both ways first
 * go through `drawnFor`, which saves open work, reads the source and lays out its pages, and then
 * hand those pages to `withPaper` together with the call that uses them. Progress is reported as
 * 0.1, 0.35 and 0.7 on the way, and an error in any step rejects the whole call.
 */
import type { OutputPathReply } from '../../bridge/replies'
import type { DocumentRequest } from '../../shared/paper/paper'
import { countOf } from '../../shared/plain/countOf'
import { api } from '../frame/api'
import { saveBeforeExport } from '../frame/saving/unsavedWork'
import type { PaperStyle } from './document/documentModel'
import { inTurn } from './layout/inTurn'
import { type DrawnDocument, drawSource } from './layout/layoutDocument'
import { DocumentPages } from './sheets/DocumentSheet'
import { withPaper } from './withPaper'

/** How far a document on its way is: 0 to 1, with a sentence. */
export type Stage = (stage: { message: string; progress: number }) => void

type PrintResult = 'printed' | 'cancelled'

/** Writes the pages of a document into the study's folder of exports. */
export async function saveDocumentPdf(
  projectId: string,
  request: DocumentRequest,
  style: PaperStyle,
  stage: Stage,
): Promise<OutputPathReply> {
  const drawn = await drawnFor(projectId, request, style, stage)
  stage({ message: `Saving ${countOf(drawn.pages.length, 'page')}…`, progress: 0.7 })
  return sendPages(drawn, () => api.paper.savePdf(projectId, request))
}

export async function printDocument(
  projectId: string,
  request: DocumentRequest,
  style: PaperStyle,
  stage: Stage,
): Promise<PrintResult> {
  const drawn = await drawnFor(projectId, request, style, stage)
  const pages = countOf(drawn.pages.length, 'page')
  stage({ message: `Opening the print dialog for ${pages}…`, progress: 0.7 })
  // A cancelled dialog comes back as an ordinary result, not as an error.
  const { result } = await sendPages(drawn, () => api.paper.print(projectId))
  return result
}

interface Drawn extends DrawnDocument {
  label: string
}

/** Reads a document for real, with the latest corrections, or fails with what is in its way. */
async function drawnFor(
  projectId: string,
  request: DocumentRequest,
  style: PaperStyle,
  stage: Stage,
): Promise<Drawn> {
  stage({ message: 'Reading the study…', progress: 0.1 })
  await saveBeforeExport(projectId)
  // Asked for only once the save above has resolved; read earlier, the source could lack the
  // latest corrections.
  const source = await api.paper.source(projectId, { ...request, commit: true })
  // Thrown before `inTurn`, so a document with a problem never takes a place in the queue.
  if ('problem' in source) throw new Error(source.problem)
  stage({ message: 'Drawing the pages…', progress: 0.35 })
  // Always wanted, so `pause` never throws `NotWanted`. Always in view, so it goes ahead of
  // waiting layouts that nobody is looking at, though not ahead of one already running.
  const always = () => true
  // The turn ends with the layout; saving or printing afterwards doesn't hold up the next
  // document.
  const drawn = await inTurn({ isWanted: always, isInView: always }, (pause) =>
    drawSource(source, style, pause),
  )
  return { ...drawn, label: source.label }
}

/**
 * `send` is handed over as a function, so that nothing is sent before `withPaper` has the pages.
 */
const sendPages = <Result,>({ doc, pages, label }: Drawn, send: () => Promise<Result>) =>
  withPaper(() => <DocumentPages document={doc} pages={pages} />, label, send)
