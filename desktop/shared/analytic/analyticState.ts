import {
  EMPTY_COMMON_RECORDS,
  type FamiliarisationJournal,
  type StudioMapLayout,
} from '../studio/methodWorkspace'
import type { MethodsWith } from '../studio/workspaceOf'
import type { EmptyRecords } from '../study/emptyRecords'

export type AnalyticMethod = MethodsWith<'analytic'>

/** Moving nodes of the category map saves under this label, and leaves no undo step. */
export const ARRANGE_MAP_LABEL = 'Arrange category map'

/** The workspace of grounded theory, narrative analysis and content analysis. */
export interface AnalyticState {
  version: 1
  revision: string
  method: AnalyticMethod
  orientation: { approach: string; unit: string; context: string }
  /** By interview id, or "dataset". */
  familiarisation: Record<string, FamiliarisationJournal>
  categories: AnalyticCategory[]
  comparisons: GroundedComparisonRecord[]
  relations: CategoryRelation[]
  accounts: NarrativeAccountRecord[]
  /** By extract id. */
  units: Record<string, ContentUnitDecision>
  /** The theoretical sampling memo. */
  sampling: string
  findings: string
  narrativeComparisons?: NarrativeComparisonRecord[]
  findingsSections?: FindingsSection[]
  layout?: StudioMapLayout
}

export interface AnalyticCategory {
  id: string
  name: string
  definition: string
  inclusion: string
  exclusion: string
  properties: string
  dimensions: string
  memo: string
  writing: string
  codeIds: string[]
  evidenceIds: string[]
  archived?: boolean
  /** The category it sits within; empty for none. */
  parentId?: string
  /** The categories it was revised from. */
  priorCategoryIds?: string[]
}

export type ComparisonKind = 'incident' | 'category'

/** A constant comparison of two incidents (extracts) or categories. */
export interface GroundedComparisonRecord {
  id: string
  leftId: string
  rightId: string
  /** Absent means an incident. */
  leftKind?: ComparisonKind
  rightKind?: ComparisonKind
  categoryId: string
  memo: string
  question: string
  title?: string
  archived?: boolean
  transcriptIds?: string[]
}

export interface CategoryRelation {
  id: string
  fromId: string
  toId: string
  label: string
  memo: string
}

export interface NarrativeAccountRecord {
  id: string
  name: string
  context: string
  voice: string
  interpretation: string
  transcriptIds: string[]
  /** In the order told. */
  episodes: NarrativeEpisode[]
  archived?: boolean
  priorAccountIds?: string[]
}

export interface NarrativeEpisode {
  id: string
  name: string
  when: string
  interpretation: string
  evidenceIds: string[]
}

export interface NarrativeComparisonRecord {
  id: string
  leftAccountId: string
  rightAccountId: string
  title: string
  memo: string
  question: string
  archived?: boolean
  episodeIds?: string[]
}

/** What was decided about one coded passage in content analysis. */
export interface ContentUnitDecision {
  categoryIds: string[]
  summary: string
  excluded: boolean
  reviewed: boolean
  /** What the reviewer saw; the mark falls when it no longer fits. */
  signature?: string
  /** The mark fell with a change of what is written about categories or the study: once that is taken back, it stands again. */
  fallen?: boolean
}

export interface FindingsSection {
  id: string
  title: string
  /** Paragraphs separated by blank lines. */
  text: string
  limitations: string
  evidenceIds: string[]
  /** By extract id: how many paragraphs come before the quotation. */
  quotationPositions?: Record<string, number>
  comparisonIds: string[]
  /** Narrative studies. */
  accountIds?: string[]
  episodeIds?: string[]
  /** The other two methods. */
  categoryIds?: string[]
  relationIds?: string[]
}

const EMPTY_ORIENTATION: AnalyticState['orientation'] = { approach: '', unit: '', context: '' }

export const EMPTY_ANALYTIC: EmptyRecords<AnalyticState> = {
  ...EMPTY_COMMON_RECORDS,
  '': {
    orientation: EMPTY_ORIENTATION,
    familiarisation: {},
    categories: [],
    comparisons: [],
    relations: [],
    accounts: [],
    units: {},
    sampling: '',
    findings: '',
  },
  orientation: EMPTY_ORIENTATION,
  'categories.*': {
    name: '',
    definition: '',
    inclusion: '',
    exclusion: '',
    properties: '',
    dimensions: '',
    memo: '',
    writing: '',
    codeIds: [],
    evidenceIds: [],
  },
  'comparisons.*': { leftId: '', rightId: '', categoryId: '', memo: '', question: '' },
  'relations.*': { fromId: '', toId: '', label: '', memo: '' },
  'accounts.*': {
    name: '',
    context: '',
    voice: '',
    interpretation: '',
    transcriptIds: [],
    episodes: [],
  },
  'accounts.*.episodes.*': { name: '', when: '', interpretation: '', evidenceIds: [] },
  'units.*': { categoryIds: [], summary: '', excluded: false, reviewed: false },
  'narrativeComparisons.*': {
    leftAccountId: '',
    rightAccountId: '',
    title: '',
    memo: '',
    question: '',
  },
  'findingsSections.*': {
    title: '',
    text: '',
    limitations: '',
    evidenceIds: [],
    comparisonIds: [],
  },
}
