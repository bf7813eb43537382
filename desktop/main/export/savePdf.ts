/*
 * Saves the current pages of the window as a PDF and records that. The target decides only the
 * name and what the history tells; the pages themselves come from the window, so they must already
 * be drawn when this is called. The history and the audit trail are written after the file, so a
 * failed print or write leaves no trace in them.
 */
import { join } from 'node:path'
import type { OutputPathReply } from '../../bridge/replies'
import type { DocumentRequest, MapRequest } from '../../shared/paper/paper'
import type { RequestContext } from '../requests/handlers'
import { auditLog } from '../store/auditTrail'
import { recordExport } from '../store/exports'
import { assertProject, ensureProjectDirs } from '../store/projects'
import { writeSafely } from '../store/writeSafely'
import { exportPath, whilePromised } from './exportNames'
import { mapPagesLabel } from './mapPages/mapPaperSource'
import { transcriptTarget } from './paperSource'
import { studySource, UNKNOWN_DOCUMENT } from './studySource'

/**
 * What a target settles before printing: the name of the file and its entry in the history.
 */
interface PdfFile {
  label: string
  /** What the history tells it by. */
  format: string
  anonymised: boolean
  transcriptId?: string | null
  audit?: string
}

/** Writes the pages that stand in the window into the study's folder of exports. */
export async function savePdf(
  { window }: RequestContext,
  projectId: string,
  target: DocumentRequest | MapRequest,
): Promise<OutputPathReply> {
  assertProject(projectId)
  // Label and audit are taken out here, so that `file` holds just what the history keeps.
  const { label, audit, ...file } = pdfFile(projectId, target)
  const output = exportPath(join(ensureProjectDirs(projectId), 'exports'), label, 'pdf')
  await whilePromised(output, async () => writeSafely(output, await window.printToPdf({})))
  recordExport(projectId, { ...file, path: output })
  if (audit) auditLog(projectId, audit)
  return { output_path: output }
}

function pdfFile(projectId: string, target: DocumentRequest | MapRequest): PdfFile {
  if (target.kind === 'transcript') {
    const { transcriptId, option } = target
    const { label, anonymised } = transcriptTarget(projectId, target)
    const names = anonymised ? 'anonymised_pdf' : 'clean_pdf'
    // The analysis table is `ipa_pdf` with or without pseudonyms; `anonymised` still tells the two
    // apart. No audit text is given, so transcripts add no line there.
    return { label, anonymised, transcriptId, format: option === 'ipa_docx' ? 'ipa_pdf' : names }
  }
  const anonymised = target.anonymised === true
  if (target.kind === 'study') {
    const { label, audit } = studySource(projectId, target.study, anonymised)
    const format = `${target.study.kind}_pdf`
    // Of the study documents, only findings can be tied to one interview.
    const transcriptId = target.study.kind === 'findings' ? target.study.transcriptId : undefined
    // The audit text is shared with the Word file, so its format is swapped. A text without
    // "(DOCX)" stays as it is, and a missing one stays missing.
    return { label, format, anonymised, transcriptId, audit: audit?.replace('(DOCX)', '(PDF)') }
  }
  if (target.kind !== 'map') throw new Error(UNKNOWN_DOCUMENT)
  return {
    label: mapPagesLabel(projectId, target),
    format: `${target.map}_map_pdf`,
    anonymised,
    transcriptId: target.transcriptId,
    audit: 'Map pages (PDF) saved',
  }
}
