import type { AnalyticState, NarrativeAccountRecord } from '../../shared/analytic/analyticState'
import type { LegacyTheme } from '../../shared/coding/codes'
import type { IpaStore } from '../../shared/ipa/ipaThemes'
import {
  ANALYTIC_FILE,
  ANNOTATIONS_FILE,
  type AnalysisFileName,
  IPA_FILE,
  THEMES_FILE,
} from '../../shared/study/analysisFileNames'
import { cancelIdentification } from '../jobs/jobOutcome'
import { refuseWithWay } from '../requests/refuseWithWay'
import { ANALYSIS_FILES, analysisFileNames } from '../store/analysisFiles'
import { readProjectFile } from '../store/projectFiles'
import { getProjectMeta } from '../store/projects'
import { removeForGood } from '../store/removeForGood'
import { type InterviewUse, listed } from '../store/uses/interviewUses'
import {
  type DeletedInterview,
  doomed,
  withExtracts,
  withoutInterview,
} from '../store/withoutInterview'
import { ownInterview } from './ownInterview'

export async function removeInterview(projectId: string, transcriptId: string): Promise<void> {
  const interview = assertSourceCanBeDeleted(projectId, transcriptId)
  cancelIdentification(transcriptId)
  await removeForGood(projectId, interview)
}

/** Answers with the interview; refuses while anything that can be seen in the analysis needs it. */
export function assertSourceCanBeDeleted(
  projectId: string,
  transcriptId: string,
): DeletedInterview {
  const { id, json_path, title, created_at } = ownInterview(projectId, transcriptId)
  const interview = doomed(id, json_path, title, created_at)
  const uses = usesOf(projectId, interview)
  if (uses.length > 0) {
    refuseWithWay(
      `This interview is used by ${listed(uses.map(({ what }) => what))}. Keep its source available, or remove those links before deleting the interview.`,
      ...uses.map(({ way }) => way),
    )
  }
  return interview
}

/** Names of the accounts that draw on the interview alone, and are deleted with it. */
export function accountsOf(projectId: string, transcriptId: string): string[] {
  const { accounts = [] } = read<Partial<AnalyticState>>(projectId, ANALYTIC_FILE) ?? {}
  const isOwn = ({ transcriptIds }: NarrativeAccountRecord) => `${transcriptIds}` === transcriptId
  return accounts.filter(isOwn).map(({ name }) => name)
}

/** All of the analysis that still needs the interview. */
function usesOf(projectId: string, interview: DeletedInterview): InterviewUse[] {
  try {
    const texts = new Map(
      analysisFileNames
        .filter((file) => ANALYSIS_FILES[file].interviews.length > 0)
        .map((file) => [file, readProjectFile(projectId, file)]),
    )
    const { extractIds } = withExtracts(interview, texts.get(ANNOTATIONS_FILE))
    const gone = {
      id: interview.id,
      extractIds: new Set(extractIds),
      takesAlong: recordsThatGo(texts, interview),
      otherThemes: new Set(themesOfOthers(projectId, interview.id)),
      method: getProjectMeta(projectId).method_type,
    }
    // What stands in the text comes first: it is looked for there.
    const files: AnalysisFileName[] = [
      ANNOTATIONS_FILE,
      ...analysisFileNames.filter((file) => file !== ANNOTATIONS_FILE),
    ]
    return files.flatMap((file) => {
      const content = JSON.parse(texts.get(file) ?? 'null')
      return content ? ANALYSIS_FILES[file].uses(content, gone) : []
    })
  } catch {
    throw new Error(
      'The analysis could not be checked. The interview has been kept. Reopen the study before trying again.',
    )
  }
}

/** Tells of a record whether it would be deleted with the interview. */
function recordsThatGo(
  texts: ReadonlyMap<AnalysisFileName, string | null>,
  interview: DeletedInterview,
): (recordId: string) => boolean {
  let left: (string | null)[] | undefined
  const names = (all: Iterable<string | null>, recordId: string) =>
    [...all].some((text) => text?.includes(JSON.stringify(recordId)))
  return (recordId) => {
    left ??= [...texts].map(([file, text]) => text && withoutInterview(file, text, interview))
    return names(texts.values(), recordId) && !names(left, recordId)
  }
}

function themesOfOthers(projectId: string, interviewId: string): string[] {
  const { pets = [] } = read<Partial<IpaStore>>(projectId, IPA_FILE) ?? {}
  const themes = read<LegacyTheme[]>(projectId, THEMES_FILE) ?? []
  const others = pets.filter(({ transcript_id }) => transcript_id !== interviewId)
  return [...others, ...themes].map(({ name }) => name)
}

const read = <Content>(projectId: string, file: AnalysisFileName): Content | null =>
  JSON.parse(readProjectFile(projectId, file) ?? 'null')
