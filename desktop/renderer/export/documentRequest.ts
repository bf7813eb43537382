import {
  DEFAULT_EXPORT_STYLE,
  type ExportPictures,
  type ExportStyle,
} from '../../shared/export/exportStyle'
import { WORD_KEYS } from '../../shared/export/studyExports'
import type { DocumentRequest, StudyDocumentRequest } from '../../shared/paper/paper'

type InterviewRequest = Extract<DocumentRequest, { kind: 'transcript' }>

/** A document of one interview or of the study, whichever names and pictures are in it. */
export type WantedDocument =
  Pick<InterviewRequest, 'transcriptId' | 'option'> | StudyDocumentRequest

/** What its pages are made from: nothing that only changes how they are drawn. */
export function documentRequest(
  wanted: WantedDocument,
  { anonymised, includePictures }: Pick<ExportStyle, 'anonymised' | 'includePictures'>,
  pictures: ExportPictures | undefined,
): DocumentRequest {
  if ('kind' in wanted) return { kind: 'study', study: wanted, anonymised, pictures }
  const style = { ...DEFAULT_EXPORT_STYLE, anonymised, includePictures, pictures }
  return { kind: 'transcript', ...wanted, style }
}

const INTERVIEW_PDFS: Record<InterviewRequest['option'], string> = {
  clean_docx: 'clean_pdf',
  anonymised_docx: 'anonymised_pdf',
  ipa_docx: 'ipa_pdf',
}

/** What its progress is told under, and what the history calls its files. */
export const documentKeys = (wanted: WantedDocument): { word: string; pdf: string } =>
  'kind' in wanted
    ? { word: WORD_KEYS[wanted.kind], pdf: `${wanted.kind}_pdf` }
    : { word: wanted.option, pdf: INTERVIEW_PDFS[wanted.option] }
