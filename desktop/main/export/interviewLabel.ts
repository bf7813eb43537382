import { sameName } from '../../shared/plain/sameName'
import { anonymiseText } from '../../shared/pseudonyms/pseudonymise'
import { neutralTitles } from '../../shared/study/neutralTitles'
import type { NamedInterview, ProjectDetail } from '../../shared/study/projectRecords'
import { getTranscriptMeta, listTranscripts } from '../store/interviews'
import { getProjectDetail } from '../store/projectDetail'
import { listPseudonyms } from '../store/pseudonyms'
import { listSpeakers } from '../store/speakers'
import { nameCheck } from './nameCheck'

/** What exports call an interview: its title, or its number where no name may show. */
export const interviewLabel = (
  projectId: string,
  transcriptId: string,
  pseudonymised: boolean,
): string =>
  (pseudonymised
    ? neutralTitles(listTranscripts(projectId)).get(transcriptId)
    : getTranscriptMeta(transcriptId)?.title?.trim()) || 'Interview'

/** A study as an export may show it: see `withShownTitles`. */
export const shownStudy = (projectId: string, pseudonymised: boolean): ProjectDetail =>
  withShownTitles(getProjectDetail(projectId), pseudonymised)

/**
 * The study as an export may show it: with pseudonyms, its interviews have numbers for titles, and participants only
 * names that were checked against the list. Without, participants have the names by which they speak.
 */
export function withShownTitles<Study extends Pick<ProjectDetail, 'id' | 'transcripts'>>(
  study: Study,
  pseudonymised: boolean,
): Study {
  if (!pseudonymised) return withOriginalNames(study)
  const titles = neutralTitles(listTranscripts(study.id))
  const mayTell = nameCheck(study.id, pseudonymised)
  const renamed = study.transcripts.map((one) => ({
    ...one,
    title: titles.get(one.id) ?? '',
    participant: mayTell(one.participant, one) ? one.participant : '',
  }))
  return { ...study, transcripts: renamed }
}

/** A participant can be known by a pseudonym from the beginning, and speak under another name. */
export function withOriginalNames<Study extends Pick<ProjectDetail, 'id' | 'transcripts'>>(
  study: Study,
): Study {
  const listed = listPseudonyms(study.id)
  const originalName = ({ id, participant }: NamedInterview) =>
    listSpeakers(id).find(
      (speaker) =>
        !sameName(speaker, participant) && sameName(anonymiseText(speaker, listed), participant),
    ) ?? participant
  const renamed = study.transcripts.map((one) => ({ ...one, participant: originalName(one) }))
  return { ...study, transcripts: renamed }
}
