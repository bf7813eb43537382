import type { DocumentDescription } from '../../shared/paper/paper'
import { textFilter } from '../analysis/coding/exportAnnotations'
import { listPseudonyms } from '../store/pseudonyms'
import { describeDocument } from './describeDocument'
import type { DocumentPeople } from './documentPictures'
import { shownStudy } from './interviewLabel'
import type { StudyContent } from './studySource'

const filterOf = (projectId: string, anonymised: boolean) =>
  textFilter(anonymised ? listPseudonyms(projectId) : undefined)

/** The participants of a study, by the names under which its documents quote them. */
export function studyPeople(projectId: string, anonymised: boolean): DocumentPeople {
  const filter = filterOf(projectId, anonymised)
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
    { anonymised, filter: filterOf(projectId, anonymised) },
    pictures,
  )
