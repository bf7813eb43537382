/*
 * Gathers what a preview or a print is drawn from, for one interview or for a document of the
 * whole study. Both ways settle the label and variant, read the content and describe it with the
 * pictures asked for. The saving of PDFs uses `transcriptTarget` as well, so a file is named like
 * its preview.
 */
import type { DocumentRequest, PaperSource } from '../../shared/paper/paper'
import { pictureUrls } from './documentPictures'
import { isAnonymised } from './exportInterview'
import { preparedTranscript } from './preparedTranscript'
import { describeStudy, studyPeople } from './studyPeople'
import { studySource, UNKNOWN_DOCUMENT } from './studySource'
import { describeTranscript, transcriptDocumentLabel } from './transcriptSource'

/**
 * Picks from the union the one request with this `kind`, so each function sees just its own
 * fields.
 */
type Request<Kind> = Extract<DocumentRequest, { kind: Kind }>

/** What the pages of a document are drawn from: the same as its file for word processors is written from. */
export async function paperSource(
  projectId: string,
  request: DocumentRequest,
): Promise<PaperSource> {
  if (request.kind === 'transcript') return transcriptPages(projectId, request)
  if (request.kind === 'study') return studyPages(projectId, request)
  // The types leave no other kind, but a request is only data when the program runs.
  throw new Error(UNKNOWN_DOCUMENT)
}

/**
 * The options that have pages; others, such as `obsidian`, are refused.
 */
const PAPER_OPTIONS: readonly string[] = ['clean_docx', 'anonymised_docx', 'ipa_docx']

/** Which of an interview's documents is asked for, and what it is called. */
export function transcriptTarget(
  projectId: string,
  { transcriptId, option, style }: Request<'transcript'>,
): { anonymised: boolean; label: string } {
  if (!PAPER_OPTIONS.includes(option)) throw new Error(UNKNOWN_DOCUMENT)
  const anonymised = isAnonymised(option, style)
  return {
    anonymised,
    label: transcriptDocumentLabel(projectId, transcriptId, option, anonymised),
  }
}

function transcriptPages(projectId: string, request: Request<'transcript'>): PaperSource {
  const { transcriptId, option, style, commit = false } = request
  // Comes first so that an option without pages is refused before the interview is read, or
  // written to under `commit`.
  const target = transcriptTarget(projectId, request)
  const prepared = preparedTranscript(projectId, transcriptId, target.anonymised, commit)
  const source = describeTranscript(projectId, transcriptId, option, prepared)
  const pictures = style?.includePictures ? pictureUrls(style.pictures, source.people) : {}
  return {
    ...target,
    variant: source.variant,
    description: source.describe(pictures),
    data: prepared.document,
    timed: source.timed,
  }
}

async function studyPages(projectId: string, request: Request<'study'>): Promise<PaperSource> {
  // Anything but a literal true, a missing value included, counts as not pseudonymised.
  const anonymised = request.anonymised === true
  const { variant, label, read } = studySource(projectId, request.study, anonymised)
  // The label is known before this; only here is the content itself read, so a caller that wants
  // just the name can leave it out.
  const content = await read()
  const pictures = request.pictures
    ? pictureUrls(request.pictures, studyPeople(projectId, anonymised))
    : {}
  return {
    variant,
    description: describeStudy(projectId, content, anonymised, pictures),
    data: content.payload,
    label,
    anonymised,
  }
}
