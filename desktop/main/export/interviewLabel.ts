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
 * The study as an export may show it: participants have the names by which they speak. With pseudonyms, for which these
 * have yet to go through the list, only those that were checked against it are told, and interviews have numbers for titles.
 */
export function withShownTitles<Study extends Pick<ProjectDetail, 'id' | 'transcripts'>>(
  study: Study,
  pseudonymised: boolean,
): Study {
  const named = withOriginalNames(study)
  if (!pseudonymised) return named
  const titles = neutralTitles(listTranscripts(study.id))
  const mayTell = nameCheck(study.id, pseudonymised)
  const renamed = named.transcripts.map((one) => ({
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
