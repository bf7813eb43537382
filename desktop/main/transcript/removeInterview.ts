import type { WayToMend } from '../../bridge/messages'
import {
  ANALYTIC_FILE,
  ANNOTATIONS_FILE,
  type AnalysisFileName,
  DIARY_FILE,
  IPA_FILE,
  THEMES_FILE,
} from '../../shared/study/analysisFileNames'
import { cancelIdentification } from '../jobs/jobOutcome'
import { refuseWithWay } from '../requests/refuseWithWay'
import { ANALYSIS_FILES, analysisFileNames } from '../store/analysisFiles'
import { usedExtracts, withoutEmptied } from '../store/interviewUses'
import { readProjectFile } from '../store/projectFiles'
import { getProjectMeta } from '../store/projects'
import { removeForGood } from '../store/removeForGood'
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

/** Answers with the interview; refuses while anything of the analysis needs it. */
export function assertSourceCanBeDeleted(
  projectId: string,
  transcriptId: string,
): DeletedInterview {
  const { id, json_path, title, created_at } = ownInterview(projectId, transcriptId)
  const interview = doomed(id, json_path, title, created_at)
  const need = whatNeeds(projectId, interview)
  if (need) {
    refuseWithWay(
      `This interview is used by ${need.use}. Keep its source available, or remove those links before deleting the interview.`,
      wayTo(need.file, id),
    )
  }
  return interview
}

function wayTo(file: AnalysisFileName, interviewId: string): WayToMend {
  if (file === DIARY_FILE) return { label: 'Open the diary', address: 'diary' }
  const label = file === ANNOTATIONS_FILE ? 'Show them in the text' : 'Open the analysis'
  return { label, address: 'studio', interviewId }
}

interface Need {
  file: AnalysisFileName
  /** In the words of the refusal. */
  use: string
}

/** What of the analysis still needs the interview. */
function whatNeeds(projectId: string, interview: DeletedInterview): Need | undefined {
  try {
    const texts = analysisFileNames
      .filter((file) => ANALYSIS_FILES[file].interviews.length > 0)
      .map((file) => [file, writtenIn(projectId, file)] as const)
    const { extractIds } = withExtracts(interview, new Map(texts).get(ANNOTATIONS_FILE))
    const names = (all: readonly (string | null)[], recordId: string) =>
      all.some((text) => text?.includes(JSON.stringify(recordId)))
    // What goes with the interview links to nothing any more.
    const without = () =>
      texts.map(([file, text]) => text && withoutInterview(file, text, interview))
    let left: ReturnType<typeof without> | undefined
    const isLinked = (recordId: string) => {
      left ??= without()
      return names(left, recordId)
    }
    const found = texts.map(([, text]) => text)
    const takesAlong = (recordId: string) => names(found, recordId) && !isLinked(recordId)
    const themes = [THEMES_FILE, IPA_FILE].map((file) => readProjectFile(projectId, file))
    const hasTheme = (name: string) => names(themes, name)
    const method = getProjectMeta(projectId).method_type
    const gone = { id: interview.id, extractIds, isLinked, takesAlong, hasTheme, method }
    // What was decided on a passage goes with it, so that comes later.
    const coded = usedExtracts(JSON.parse(writtenIn(projectId, ANNOTATIONS_FILE) ?? '[]'), {
      ...gone,
      isLinked: () => false,
    })
    if (coded) return { file: ANNOTATIONS_FILE, use: coded }
    for (const [file, text] of texts) {
      const content = JSON.parse(text ?? 'null')
      const use = content && ANALYSIS_FILES[file].uses(content, gone)
      if (use) return { file, use }
    }
  } catch {
    throw new Error(
      'The analysis could not be checked. The interview has been kept. Reopen the study before trying again.',
    )
  }
  return undefined
}

/** What a file says, without records that say nothing any more. */
function writtenIn(projectId: string, file: AnalysisFileName): string | null {
  const text = readProjectFile(projectId, file)
  return text && file === ANALYTIC_FILE ? JSON.stringify(withoutEmptied(JSON.parse(text))) : text
}
