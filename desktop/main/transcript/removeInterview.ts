import {
  ANALYTIC_FILE,
  ANNOTATIONS_FILE,
  DIARY_FILE,
  FRAMEWORK_FILE,
  IPA_FILE,
  REFLEXIVE_FILE,
  STUDIO_NOTES_FILE,
} from '../store/analysisFolder'
import { readProjectFile } from '../store/projectFiles'
import { removeForGood } from '../store/removeForGood'
import { ownInterview } from './ownInterview'

export async function removeInterview(projectId: string, transcriptId: string): Promise<void> {
  const { id, json_path } = ownInterview(projectId, transcriptId)
  assertSourceCanBeDeleted(projectId, transcriptId)
  await removeForGood(projectId, { id, json_path })
}

/** What may name an interview, and how the refusal calls it. */
const USES: [file: string, what: string][] = [
  [ANALYTIC_FILE, 'method analysis or narrative accounts'],
  [ANNOTATIONS_FILE, 'coded passages or statements'],
  [IPA_FILE, 'personal themes'],
  [FRAMEWORK_FILE, 'framework charting or case groupings'],
  [REFLEXIVE_FILE, 'familiarisation notes'],
  [DIARY_FILE, 'diary entries'],
  [STUDIO_NOTES_FILE, 'loose thoughts'],
]

export function assertSourceCanBeDeleted(projectId: string, transcriptId: string): void {
  for (const [file, what] of USES) {
    if (!names(readAnalysis(projectId, file), transcriptId)) continue
    throw new Error(
      `This interview is used by ${what}. Keep its source available, or remove those links before deleting the interview.`,
    )
  }
}

function readAnalysis(projectId: string, file: string): unknown {
  try {
    return JSON.parse(readProjectFile(projectId, file) ?? 'null')
  } catch {
    throw new Error(
      'The analysis could not be checked. The interview has been kept. Reopen the study before trying again.',
    )
  }
}

/** Whether a record, or anything inside it, points to the interview. */
function names(value: unknown, transcriptId: string): boolean {
  if (typeof value !== 'object' || value === null) return false
  if (Array.isArray(value)) return value.some((item) => names(item, transcriptId))
  return Object.entries(value).some(
    ([name, member]) =>
      (['transcript_id', 'transcriptId'].includes(name) && member === transcriptId) ||
      (name === 'transcriptIds' && Array.isArray(member) && member.includes(transcriptId)) ||
      (name === transcriptId && member !== null) ||
      names(member, transcriptId),
  )
}
