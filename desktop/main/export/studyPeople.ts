import type { DocumentDescription } from '../../shared/paper/paper'
import { isStandInName } from '../../shared/speakers/isStandInName'
import { textFilter } from '../analysis/coding/exportAnnotations'
import { listTranscripts } from '../store/interviews'
import { listPseudonyms } from '../store/pseudonyms'
import { participantInFile } from '../store/transcriptDocuments'
import { describeDocument } from './describeDocument'
import type { DocumentPeople } from './documentPictures'
import type { StudyContent } from './studySource'

const filterOf = (projectId: string, anonymised: boolean) =>
  textFilter(anonymised ? listPseudonyms(projectId) : undefined)

/** The participants of a study, by the names under which its documents quote them. */
export function studyPeople(projectId: string, anonymised: boolean): DocumentPeople {
  const filter = filterOf(projectId, anonymised)
  const interviews = listTranscripts(projectId).map(({ id }) => ({
    transcriptId: id,
    name: filter(participantInFile(projectId, id)).trim(),
  }))
  const bearers = (name: string) => interviews.filter((other) => other.name === name).length
  // Most interviews call theirs "Participant": one face would stand beside everybody's words.
  const isAnybody = (name: string) => isStandInName(name) && bearers(name) > 1
  return {
    participants: interviews.map(({ transcriptId, name }) => ({
      transcriptId,
      names: isAnybody(name) ? [] : [name],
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
