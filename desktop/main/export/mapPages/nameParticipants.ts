/*
 * Looks up the study, its interviews and the rule for showing participants once, then hands back a
 * function that names one interview per call. Each name it finds goes through `toShow` first and
 * the filter last.
 */
import type { Annotation } from '../../../shared/coding/annotations'
import { byId } from '../../../shared/plain/byId'
import { nameInTranscript, participantNameOf } from '../../../shared/speakers/participantName'
import type { TranscriptDocument } from '../../../shared/transcript/transcriptDocument'
import type { TextFilter } from '../../analysis/coding/exportAnnotations'
import { getProjectDetail } from '../../store/projectDetail'
import { withShownTitles } from '../interviewLabel'
import { participantToShow } from '../participantToShow'

type NameParticipant = (
  transcriptId: string,
  document: TranscriptDocument | undefined,
  annotations: readonly Annotation[],
) => string

/** Whom the cards of an interview name: its participant, as far as anything tells and the filter lets it, else its title. */
export function nameParticipants(projectId: string, filter: TextFilter): NameParticipant {
  const study = withShownTitles(getProjectDetail(projectId), filter.pseudonymises)
  const interviews = byId(study.transcripts)
  const toShow = participantToShow(projectId, filter)
  return (id, document, annotations) => {
    const interview = interviews.get(id)
    // An id that the study doesn't have gives an empty name, not the fallback word.
    if (!interview) return ''
    const spoken = document && nameInTranscript(document, study.researcher_name)
    const name = participantNameOf(id, [], annotations, spoken)
    // `||` lets an empty name fall through, which `??` would keep. A title of spaces trims to
    // nothing and ends as "Interview".
    return filter(toShow(name || interview.title?.trim() || 'Interview', id))
  }
}
