import { editorAddress } from '../transcript/editorAddress'

/** An entry of a studio's Tools menu: a way to another screen, or something that it does or shows here. */
export type Tool =
  { label: string; href: string } | { label: string; onClick: () => void; pressed?: boolean }

/** Beside an interview that is read: its words are corrected there. */
export const editTranscript = (projectId: string, transcriptId: string): Tool => ({
  label: 'Edit transcript',
  href: editorAddress(projectId, transcriptId, 'read'),
})

/** What every studio offers; it puts its own before or after these. */
export const STANDARD_TOOLS = (projectId: string): Tool[] => [
  { label: 'Study context', href: `/projects/${projectId}/context` },
  ...STUDY_RECORDS(projectId),
]

/** For a studio that has the study's context among its own stages. */
export const STUDY_RECORDS = (projectId: string): Tool[] => [
  { label: 'Saved quotations', href: `/projects/${projectId}/quotes` },
  { label: 'Earlier notes', href: `/projects/${projectId}/memos` },
]
