import { anonymiseText, namesIn } from '../../shared/pseudonyms/pseudonymise'
import { isInterviewerLabel } from '../../shared/speakers/interviewerLabel'
import { isStandInName } from '../../shared/speakers/isStandInName'
import { nameInTitle } from '../../shared/speakers/nameInTitle'
import type { TranscriptMeta } from '../../shared/study/projectRecords'
import { interviewerNames } from './interviewerNames'
import { listTranscripts } from './interviews'
import { listPseudonyms } from './pseudonyms'
import { listSpeakers } from './speakers'
import { participantInFile } from './transcriptDocuments'
import { titlesRemover } from './withoutInterview'

/** The names, real and given, of people who speak in this interview alone. Whoever asks is none of them. */
export function namesOnlyIn(projectId: string, interviewId: string): string[] {
  const listed = listPseudonyms(projectId)
  const speakersOf = (interviews: readonly TranscriptMeta[]) =>
    interviews.flatMap(({ id, title }) => [
      ...[nameInTitle(title), participantInFile(projectId, id)],
      ...listSpeakers(id),
    ])
  const withPseudonym = (name: string) => [name, anonymiseText(name, listed)]
  /** Of "Ann Lee", the list can have "Ann" too. */
  const withParts = (name: string) => [
    name,
    ...listed.filter((entry) => namesIn(name, [entry]).length > 0).map((one) => one.real_value),
  ]
  const interviews = listTranscripts(projectId)
  // Parts come before pseudonyms, so that a part gets its pseudonym too: with "Ann" listed as
  // "Mia", "Ann Lee" also yields "Ann" and "Mia".
  const own = speakersOf(interviews.filter(({ id }) => id === interviewId))
    .flatMap(withParts)
    .flatMap(withPseudonym)
  // One text, since names are looked for inside it; the line breaks keep neighbouring names apart.
  const others = speakersOf(interviews.filter(({ id }) => id !== interviewId))
    .concat(interviewerNames(projectId))
    .flatMap(withPseudonym)
    .join('\n')
  // If taking the name out changes the others' text, somebody else bears it and it is no longer
  // this interview's own.
  const isOwn = (name: string) =>
    titlesRemover([name])(others) === others && !isStandInName(name) && !isInterviewerLabel(name)
  return [...new Set(own)].filter(isOwn)
}
