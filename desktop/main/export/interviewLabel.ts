import { withOriginalName } from '../../shared/pseudonyms/namesInExports'
import { neutralTitles } from '../../shared/study/neutralTitles'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import { getTranscriptMeta, listTranscripts } from '../store/interviews'
import { getProjectDetail } from '../store/projectDetail'
import { listPseudonyms } from '../store/pseudonyms'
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

export function withOriginalNames<Study extends Pick<ProjectDetail, 'id' | 'transcripts'>>(
  study: Study,
): Study {
  const listed = listPseudonyms(study.id)
  return { ...study, transcripts: study.transcripts.map((one) => withOriginalName(one, listed)) }
}
