import { anonymiseText } from '../../shared/pseudonyms/pseudonymise'
import { isInterviewerLabel } from '../../shared/speakers/interviewerLabel'
import { isStandInName } from '../../shared/speakers/isStandInName'
import { nameInTitle } from '../../shared/speakers/participantName'
import type { TranscriptMeta } from '../../shared/study/projectRecords'
import { interviewerNames } from './interviewerNames'
import { listTranscripts } from './interviews'
import { listPseudonyms } from './pseudonyms'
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
  const others = new Set([
    ...interviews.filter(({ id }) => id !== interviewId).flatMap(namesIn),
    ...interviewerNames(projectId),
  ])
  const isOwn = (name: string) =>
    !others.has(name) && !isStandInName(name) && !isInterviewerLabel(name)
  return [...new Set(interviews.filter(({ id }) => id === interviewId).flatMap(namesIn))].filter(
    isOwn,
  )
}
