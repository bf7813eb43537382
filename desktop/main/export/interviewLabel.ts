import { neutralTitles } from '../../shared/study/neutralTitles'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import { getTranscriptMeta, listTranscripts } from '../store/interviews'
import { getProjectDetail } from '../store/projectDetail'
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
 * The study as an export may show it. With pseudonyms, for which names have yet to go through the list, only those
 * that were checked against it are told, and interviews have numbers for titles.
 */
export function withShownTitles<Study extends Pick<ProjectDetail, 'id' | 'transcripts'>>(
  study: Study,
  pseudonymised: boolean,
): Study {
  if (!pseudonymised) return study
  const titles = neutralTitles(listTranscripts(study.id))
  const mayTell = nameCheck(study.id, pseudonymised)
  const renamed = study.transcripts.map((one) => ({
    ...one,
    title: titles.get(one.id) ?? '',
    participant: mayTell(one.participant, one) ? one.participant : '',
  }))
  return { ...study, transcripts: renamed }
}
