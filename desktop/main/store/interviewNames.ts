import { anonymiseText } from '../../shared/pseudonyms/pseudonymise'
import { isInterviewerLabel } from '../../shared/speakers/interviewerLabel'
import { isStandInName } from '../../shared/speakers/isStandInName'
import { nameInTitle } from '../../shared/speakers/participantName'
import type { TranscriptMeta } from '../../shared/study/projectRecords'
import { listTranscripts } from './interviews'
import { getProjectMeta } from './projects'
import { listPseudonyms } from './pseudonyms'
import { getInterviewerProfile } from './settings'
import { listSpeakers } from './speakers'
import { participantInFile } from './transcriptDocuments'

/** The names, real and given, of people who speak in this interview alone. Whoever asks is none of them. */
export function namesOnlyIn(projectId: string, interviewId: string): string[] {
  const listed = listPseudonyms(projectId)
  const namesIn = ({ id, title }: Pick<TranscriptMeta, 'id' | 'title'>) =>
    [nameInTitle(title), participantInFile(projectId, id), ...listSpeakers(id)]
      .flatMap((name) => [name, anonymiseText(name, listed)])
      .map((name) => name.trim())
  const interviews = listTranscripts(projectId)
  const { interviewer_name, researcher_name } = getProjectMeta(projectId)
  const others = new Set([
    ...interviews.filter(({ id }) => id !== interviewId).flatMap(namesIn),
    researcher_name,
    getInterviewerProfile().name,
  ])
  const isOwn = (name: string) =>
    !others.has(name) && !isStandInName(name) && !isInterviewerLabel(name, interviewer_name ?? '')
  return [...new Set(interviews.filter(({ id }) => id === interviewId).flatMap(namesIn))].filter(
    isOwn,
  )
}
