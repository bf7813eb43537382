import type { Annotation } from '../../shared/coding/annotations'
import { recordIn } from './recordIn'
import { stored } from './stored'

// For the `lang` of what was said: a reading voice and the forms of letters follow it.

/** Of an interview, as far as it is known. */
export const interviewLanguage = (projectId: string, transcriptId: string | undefined) =>
  recordIn(stored.project.get([projectId]).value?.transcripts, transcriptId)?.language || undefined

/** Of a passage. */
export const languageOf = ({
  project_id,
  transcript_id,
}: Pick<Annotation, 'project_id' | 'transcript_id'>) => interviewLanguage(project_id, transcript_id)
