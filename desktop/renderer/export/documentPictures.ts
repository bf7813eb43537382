import type { ExportPictures } from '../../shared/export/exportStyle'
import { byId } from '../../shared/plain/byId'
import { checkName } from '../../shared/pseudonyms/namedPeople'
import { anonymiseText } from '../../shared/pseudonyms/pseudonymise'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import { api } from '../frame/api'
import { interviewerPicture, participantPicture } from './personPicture'

/** The pictures that stand beside names in the documents of a study, for these interviews. */
export async function documentPictures(
  { id: projectId, transcripts, interviewer_name }: ProjectDetail,
  interviewIds: readonly string[],
  anonymised: boolean,
): Promise<ExportPictures> {
  const listed = anonymised ? await api.pseudonym.list(projectId) : []
  const known = byId(transcripts)
  const participants: Record<string, string> = {}
  for (const interview of interviewIds.flatMap((id) => known.get(id) ?? [])) {
    const { id, title, participant, pseudonymised } = interview
    // Even initials can tell a name, and a title can hold one that is on no list.
    const isTold = !anonymised || pseudonymised || !checkName(participant, listed).stays
    const shown =
      (isTold && anonymiseText(participant, listed)) || (!anonymised && title) || 'Participant'
    const picture = participantPicture(shown, interview)
    if (picture) participants[id] = picture
  }
  const interviewer = anonymiseText(interviewer_name ?? '', listed) || 'Interviewer'
  return { participants, interviewer: interviewerPicture(interviewer) }
}
