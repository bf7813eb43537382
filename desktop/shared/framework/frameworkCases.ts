import type { Annotation } from '../coding/annotations'
import { byId } from '../plain/byId'
import { interviewTitle } from '../study/interviewTitle'
import type { TranscriptMeta } from '../study/projectRecords'
import type {
  FrameworkCaseGroup,
  FrameworkCategory,
  FrameworkCell,
  FrameworkState,
} from './frameworkState'

/** One row of the chart: a grouping of interviews or of passages, or a single interview. */
export interface FrameworkCaseRow {
  id: string
  name: string
  transcriptIds: string[]
  grouped: boolean
  /** The passages that make up the case; absent when it takes its interviews whole. */
  annotationIds?: string[]
  /** Passages of this interview that belong to other cases. */
  excludedAnnotationIds?: string[]
}

/** What an interview is called while some of its passages belong to other cases. */
export const sourceOverview = (title: string): string => `Source overview: ${title}`

/** The groupings in use, then each interview that none of them takes whole. */
export function frameworkCases(
  state: Pick<Partial<FrameworkState>, 'caseGroups'>,
  transcripts: readonly Pick<TranscriptMeta, 'id' | 'title'>[],
): FrameworkCaseRow[] {
  const present = new Set(transcripts.map(({ id }) => id))
  const groups = (state.caseGroups ?? [])
    .filter((group) => !group.archived)
    .map((group) => groupRow(group, (id) => present.has(id)))
    .filter((group) => group.transcriptIds.length > 0)
  const ofPassages = groups.filter((group) => group.annotationIds)
  const taken = new Set(
    groups.filter((group) => !group.annotationIds).flatMap((group) => group.transcriptIds),
  )
  const excludedAnnotationIds = ofPassages.flatMap((group) => group.annotationIds ?? [])
  const interviews = transcripts
    .filter(({ id }) => !taken.has(id))
    .map(({ id, title }) => {
      const isShared = ofPassages.some((group) => group.transcriptIds.includes(id))
      const own = interviewTitle(title)
      const name = isShared ? sourceOverview(own) : own
      return { id, name, transcriptIds: [id], grouped: false, excludedAnnotationIds }
    })
  return [...groups, ...interviews]
}

const groupRow = (
  { id, name, transcriptIds, annotationIds }: FrameworkCaseGroup,
  isPresent: (transcriptId: string) => boolean,
): FrameworkCaseRow => ({
  id,
  name,
  transcriptIds: transcriptIds.filter(isPresent),
  grouped: true,
  ...(annotationIds && { annotationIds }),
})

/**
 * Finds cases by their id, also those that are no rows any more: groupings that were separated, and interviews that
 * are in one. What was written about them stays.
 */
export function frameworkCaseFinder(
  state: Pick<Partial<FrameworkState>, 'caseGroups'>,
  transcripts: readonly Pick<TranscriptMeta, 'id' | 'title'>[],
): (caseId: string) => FrameworkCaseRow | undefined {
  const rows = byId(frameworkCases(state, transcripts))
  const [groups, interviews] = [byId(state.caseGroups), byId(transcripts)]
  return (id) => {
    const [row, group, interview] = [rows.get(id), groups.get(id), interviews.get(id)]
    if (row) return row
    if (group) return groupRow(group, (transcriptId) => interviews.has(transcriptId))
    const name = interviewTitle(interview?.title)
    return interview && { id, name, transcriptIds: [id], grouped: false }
  }
}

/** Whether an extract belongs to a case. */
export function frameworkCaseIncludes(
  row: FrameworkCaseRow,
  { id, transcript_id }: Pick<Annotation, 'id' | 'transcript_id'>,
): boolean {
  if (!row.transcriptIds.includes(transcript_id)) return false
  return row.annotationIds?.includes(id) ?? !row.excludedAnnotationIds?.includes(id)
}

export function frameworkCellState(
  cell?: Pick<FrameworkCell, 'summary' | 'evidenceIds' | 'reviewed'>,
): 'Reviewed' | 'In progress' | 'Not charted' {
  if (cell?.reviewed) return 'Reviewed'
  return cell && (cell.summary.trim() || cell.evidenceIds.length) ? 'In progress' : 'Not charted'
}

/** How many extracts of a case carry a code of the category. */
export const frameworkCellMaterial = (
  row: FrameworkCaseRow,
  category: Pick<FrameworkCategory, 'codeIds'>,
  annotations: readonly Pick<Annotation, 'id' | 'transcript_id' | 'code_ids'>[],
): number =>
  annotations.filter(
    (annotation) =>
      annotation.code_ids.some((code) => category.codeIds.includes(code)) &&
      frameworkCaseIncludes(row, annotation),
  ).length

/** How strongly a cell with so much material is shaded. */
export function frameworkHeatStep(amount: number): 0 | 1 | 2 | 3 {
  if (amount <= 0) return 0
  if (amount < 3) return 1
  return amount < 6 ? 2 : 3
}
