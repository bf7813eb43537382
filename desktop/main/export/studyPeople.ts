import type { DocumentDescription } from '../../shared/paper/paper'
import { exportTextFilter } from '../analysis/coding/exportAnnotations'
import { describeDocument } from './describeDocument'
import type { DocumentPeople } from './documentPictures'
import { shownStudy } from './interviewLabel'
import type { StudyContent } from './studySource'

/** The participants of a study, by the names under which its documents quote them. */
export function studyPeople(projectId: string, anonymised: boolean): DocumentPeople {
  const filter = exportTextFilter(projectId, { anonymised })
  const { transcripts } = shownStudy(projectId, anonymised)
  return {
    participants: transcripts.map((interview) => ({
      transcriptId: interview.id,
      names: [filter(interview.participant)],
    })),
    interviewerLabels: [],
  }
}

export const describeStudy = (
  projectId: string,
  { payload: _payload, ...about }: StudyContent,
  anonymised: boolean,
  pictures: Record<string, string>,
): DocumentDescription =>
  describeDocument(
    projectId,
    about,
    { anonymised, filter: exportTextFilter(projectId, { anonymised }) },
    pictures,
  )
