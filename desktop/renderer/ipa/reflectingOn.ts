/*
 * Derives a reflection's key, title and links from the selection, the phase and the open case. A
 * selected theme decides the title before the interview does.
 */
import { reflectingOn as reflectingOnWords } from '../../shared/records/diaryWording'
import { interviewInWords } from '../../shared/speakers/whoseInterview'
import type { ReflectionContext } from '../studio/reflection/ReflectionContext'
import type { StudioParts } from './StudioParts'

/** What a reflection written now would be about. */
export function reflectingOn({ desk, phase, caseId }: StudioParts): ReflectionContext {
  const { selection } = desk.get()
  const theme = selection?.kind === 'pet' || selection?.kind === 'get' ? selection : undefined
  const interview = desk.project.transcripts.find(({ id }) => id === caseId)
  // An interview that isn't found gets the general title, even while reading.
  const title = theme
    ? `Reflecting on ${theme.id}`
    : phase === 'read' && interview
      ? reflectingOnWords(interviewInWords(interview))
      : 'Reflecting on my analysis'
  // With theme `t1` selected in `pets`, the key is `ipa:pets:t1`, while `transcript_id` still
  // names the case.
  return {
    key: `ipa:${phase}:${theme?.id ?? caseId}`,
    title,
    transcript_id: phase === 'read' || phase === 'pets' ? caseId : '',
    links: theme ? [{ kind: theme.kind, ref: theme.id }] : [],
  }
}
