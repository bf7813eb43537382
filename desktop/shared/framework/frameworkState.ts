import {
  EMPTY_COMMON_RECORDS,
  type FamiliarisationJournal,
  type StudioMapLayout,
} from '../studio/methodWorkspace'
import type { EmptyRecords } from '../study/emptyRecords'

/** Moving nodes of the framework tree saves under this label, and leaves no undo step. */
export const ARRANGE_TREE_LABEL = 'Arrange framework tree'

/** The workspace of a framework analysis. A case is an interview or a grouping, by its id. */
export interface FrameworkState {
  version: 1
  revision: string
  categories: FrameworkCategory[]
  /** The chart: by case, then by category. */
  cells: Record<string, Record<string, FrameworkCell>>
  caseGroups?: FrameworkCaseGroup[]
  /** By interview id, or "dataset". */
  familiarisation: Record<string, FamiliarisationJournal>
  findings: string
  comparisons?: FrameworkComparison[]
  findingsSections?: FrameworkFinding[]
  /** Nodes are categories by id, and codes by "code:" and the id. */
  layout?: StudioMapLayout
}

export interface FrameworkCategory {
  id: string
  name: string
  definition: string
  comparison: string
  codeIds: string[]
  archived?: boolean
  /** The category it is nested under; empty for none. */
  parentId?: string
  inclusion?: string
  exclusion?: string
  memo?: string
  /** The categories it was revised from. */
  priorCategoryIds?: string[]
}

export interface FrameworkCell {
  summary: string
  evidenceIds: string[]
  reviewed?: boolean
  /** What the reviewer saw; the mark falls when it no longer fits. */
  reviewedSource?: string
  notes?: string
  /** Why a review mark was taken away. */
  reviewReason?: string
}

/** Interviews that count as one case, or a case made of chosen passages. */
export interface FrameworkCaseGroup {
  id: string
  name: string
  transcriptIds: string[]
  annotationIds?: string[]
  archived?: boolean
}

export interface FrameworkComparison {
  id: string
  title: string
  memo: string
  caseIds: string[]
  categoryIds: string[]
}

export interface FrameworkFinding {
  id: string
  title: string
  text: string
  limitations: string
  categoryIds: string[]
  comparisonIds: string[]
  evidenceIds: string[]
  cellLinks: CellPlace[]
}

/** A cell of the chart. */
export interface CellPlace {
  caseId: string
  categoryId: string
}

export const EMPTY_FRAMEWORK: EmptyRecords<FrameworkState> = {
  ...EMPTY_COMMON_RECORDS,
  '': { categories: [], cells: {}, familiarisation: {}, findings: '' },
  'categories.*': { name: '', definition: '', comparison: '', codeIds: [] },
  'cells.*.*': { summary: '', evidenceIds: [] },
  'caseGroups.*': { name: '', transcriptIds: [] },
  'comparisons.*': { title: '', memo: '', caseIds: [], categoryIds: [] },
  'findingsSections.*': {
    title: '',
    text: '',
    limitations: '',
    categoryIds: [],
    comparisonIds: [],
    evidenceIds: [],
    cellLinks: [],
  },
  'findingsSections.*.cellLinks.*': { caseId: '', categoryId: '' },
}
