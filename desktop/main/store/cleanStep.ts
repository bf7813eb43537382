import { readFileSync } from 'node:fs'
import { isDeepStrictEqual } from 'node:util'
import type { AnalyticState } from '../../shared/analytic/analyticState'
import { readReflectionKey } from '../../shared/notes/reflectionKey'
import { ANALYTIC_FILE, AUDIT_TRAIL_FILE } from '../../shared/study/analysisFileNames'
import { analysisFileNames, isAnalysisFile } from './analysisFiles'
import {
  entryPath,
  type HistoryEntry,
  type HistoryFileSnapshot,
  type HistoryKeySnapshot,
  readEntry,
  writeEntry,
} from './historySteps'
import { listTranscripts } from './interviews'
import { parseOrNull, unlessMissing } from './jsonFiles'
import { namesRemover } from './namesInWriting'
import { readProjectFile } from './projectFiles'
import {
  type DeletedInterview,
  withoutInterview,
  withoutRevision,
  withoutTitles,
} from './withoutInterview'
import { labelWithoutTheme } from './withoutThemes'

/** What a step still holds without the interview. */
type Left = 'something' | 'nothing' | 'damaged'

/** Takes an interview out of one step after another: from the newest back, then from the first undone on. */
export function stepCleaner(
  projectId: string,
  interview: DeletedInterview,
): (stepId: string, isUndone: boolean) => Left {
  const read = (file: string) => readProjectFile(projectId, file)
  const standing = standingRecords(read)
  const withoutNames = namesRemover(read, interview)
  const clean = (file: string, text: string | null) => {
    const left = text && withoutInterview(file, text, interview, standing(file))
    return left && /^analysis.*json$/.test(file) ? withoutNames(file, left) : left
  }
  const nextOpen = listTranscripts(projectId).find(({ id }) => id !== interview.id)?.id ?? ''
  const { accounts = [] } = (parseOrNull(read(ANALYTIC_FILE)) ?? {}) as Partial<AnalyticState>
  const nextAccount = accounts.find(({ archived }) => !archived)?.id ?? nextOpen
  const next = new Map(interview.accountIds?.map((id) => [id, nextAccount]))
  next.set(interview.id, nextOpen)
  /** As the newest step left the files. What one step found in a file is what the next older one made of it. */
  const later = new Map<string, string | null>(analysisFileNames.map((file) => [file, read(file)]))

  const isChange = ({ rel, before, after }: HistoryFileSnapshot, isUndone: boolean): boolean => {
    if (!isAnalysisFile(rel)) return true
    const made = isUndone ? after : later.get(rel)
    return rel !== AUDIT_TRAIL_FILE && contentOf(before) !== contentOf(made)
  }

  return (stepId, isUndone) => {
    if (!mayHold(projectId, stepId, interview)) return 'something'
    const entry = readEntry(projectId, stepId)
    const left = entry && withoutInterviewIn(entry, interview, clean, next)
    if (!left) return 'damaged'
    const isLeft = left.files.some((file) => isChange(file, isUndone)) || left.keys?.length
    for (const { rel, before } of left.files) if (isAnalysisFile(rel)) later.set(rel, before)
    if (!isLeft) return 'nothing'
    if (!isDeepStrictEqual(left, entry)) writeEntry(projectId, left)
    return 'something'
  }
}

/** A missing file and an empty list say the same. */
const contentOf = (text: string | null | undefined) => withoutRevision(text ?? '[]')

/** Looks before anything is parsed: many steps hold the words of other interviews alone. */
function mayHold(projectId: string, stepId: string, { json_path }: DeletedInterview): boolean {
  const bytes = unlessMissing(() => readFileSync(entryPath(projectId, stepId)))
  return bytes !== null && (bytes.includes(json_path) || bytes.includes('"rel":"analysis/'))
}

/** Ids of the records that each file has today. */
function standingRecords(
  read: (file: string) => string | null,
): (file: string) => ReadonlySet<string> {
  const known = new Map<string, Set<string>>()
  return (file) => {
    const ids = known.get(file) ?? new Set<string>()
    if (!known.has(file)) {
      for (const [, id = ''] of read(file)?.matchAll(/"id":\s*"([^"\\]*)"/g) ?? []) ids.add(id)
    }
    known.set(file, ids)
    return ids
  }
}

/** None when a file in it can't be cleaned. */
function withoutInterviewIn(
  entry: HistoryEntry,
  interview: DeletedInterview,
  clean: (file: string, text: string | null) => string | null,
  next: ReadonlyMap<string, string>,
): HistoryEntry | undefined {
  const cleanDraft = (draft: HistoryKeySnapshot): HistoryKeySnapshot =>
    JSON.parse(clean(draft.rel, JSON.stringify(draft)) ?? '')
  try {
    return {
      ...entry,
      label: withoutTitles(labelWithoutTheme(entry.label, interview.otherThemes), interview),
      files: entry.files
        .filter(({ rel }) => rel !== interview.json_path)
        .map(({ rel, before, after }) => ({
          rel,
          before: clean(rel, before),
          ...(after !== undefined && { after: clean(rel, after) }),
        })),
      ...(entry.keys && { keys: draftsWithout(interview.id, entry.keys, next).map(cleanDraft) }),
    }
  } catch {
    return undefined
  }
}

/**
 * A draft about an interview is kept under its id, and goes. One on the analysis was only begun while it or an account
 * of it was open, and is found again beside the `next` that studios open instead.
 */
function draftsWithout(
  interviewId: string,
  drafts: readonly HistoryKeySnapshot[],
  next: ReadonlyMap<string, string>,
): HistoryKeySnapshot[] {
  return drafts
    .filter(({ key }) => key !== interviewId)
    .map((draft) => {
      const { place, inHand = '' } = readReflectionKey(draft.key) ?? {}
      const open = next.get(inHand)
      return open === undefined ? draft : { ...draft, key: place + open }
    })
}
