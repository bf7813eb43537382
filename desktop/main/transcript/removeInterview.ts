import { join } from 'node:path'
import { analysisDir } from '../store/analysisFolder'
import { readIfThere } from '../store/jsonFiles'
import { removeForGood } from '../store/removeForGood'
import { ownInterview } from './ownInterview'

export async function removeInterview(projectId: string, transcriptId: string): Promise<void> {
  const { id, json_path } = ownInterview(projectId, transcriptId)
  assertSourceCanBeDeleted(projectId, transcriptId)
  await removeForGood(projectId, { id, json_path })
}

/** What may name an interview, and how the refusal calls it. */
const USES: [file: string, what: string][] = [
  ['method-workspace.json', 'method analysis or narrative accounts'],
  ['annotations.json', 'coded passages or statements'],
  ['ipa.json', 'personal themes'],
  ['framework.json', 'framework charting or case groupings'],
  ['reflexive-ta.json', 'familiarisation notes'],
  ['diary.json', 'diary entries'],
  ['studio-notes.json', 'loose thoughts'],
]

export function assertSourceCanBeDeleted(projectId: string, transcriptId: string): void {
  for (const [file, what] of USES) {
    if (!names(readAnalysis(join(analysisDir(projectId), file)), transcriptId)) continue
    throw new Error(
      `This interview is used by ${what}. Keep its source available, or remove those links before deleting the interview.`,
    )
  }
}

function readAnalysis(path: string): unknown {
  try {
    return JSON.parse(readIfThere(path) ?? 'null')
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
