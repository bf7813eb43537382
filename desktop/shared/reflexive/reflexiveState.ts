import {
  EMPTY_COMMON_RECORDS,
  type FamiliarisationJournal,
  type StudioMapLayout,
} from '../studio/methodWorkspace'
import type { EmptyRecords } from '../study/emptyRecords'

/** Moving nodes of the thematic map saves under this label, and leaves no undo step. */
export const ARRANGE_THEMES_LABEL = 'Arrange thematic map'

/** The workspace of a reflexive thematic analysis. */
export interface ReflexiveState {
  version: 1
  revision: string
  introduction: string
  themes: ReflexiveTheme[]
  /** Nodes are themes by id, and codes by "code:" and the id. */
  layout: StudioMapLayout
  orientation?: ReflexiveOrientation
  /** By interview id, or "dataset". */
  familiarisation?: Record<string, FamiliarisationJournal>
  archivedCodeIds?: string[]
}

export interface ReflexiveOrientation {
  relevance: string
  induction: string
  meaning: string
  approach: string
  assumptions: string
  tools: string
  [further: string]: string
}

export const EMPTY_REFLEXIVE_ORIENTATION: ReflexiveOrientation = {
  relevance: '',
  induction: '',
  meaning: '',
  approach: '',
  assumptions: '',
  tools: '',
}

export interface ReflexiveTheme {
  id: string
  name: string
  /** Its central organising concept. */
  concept: string
  memo: string
  /** The written account, paragraphs separated by blank lines. */
  writing: string
  /** Only included themes reach the findings. */
  status: 'candidate' | 'developing' | 'included'
  codeIds: string[]
  /** Extracts chosen as quotations for the findings, in order. */
  evidenceIds: string[]
  scope?: string
  review?: string
  summary?: string
  literature?: string
  archived?: boolean
  /** The theme it is a subtheme of. */
  parentId?: string
  /** By extract id, printed after the quotation. */
  commentary?: Record<string, string>
  relations?: ThemeRelation[]
  /** Passages that belong to the theme without being quoted. */
  linkedEvidenceIds?: string[]
  /** Review notes by extract id. */
  evidenceNotes?: Record<string, string>
  /** By extract id: how many paragraphs of the account come before the quotation. */
  quotationPositions?: Record<string, number>
  decisions?: ThemeDecision[]
}

interface ThemeRelation {
  targetId: string
  label: string
}

export interface ThemeDecision {
  id: string
  at: string
  /** The reason, in the researcher's words. */
  text: string
  kind: 'split' | 'combine' | 'rename' | 'archive'
  /** The other theme, or the earlier name. */
  subject?: string
}

export const EMPTY_REFLEXIVE: EmptyRecords<ReflexiveState> = {
  ...EMPTY_COMMON_RECORDS,
  '': { introduction: '', themes: [], layout: EMPTY_COMMON_RECORDS.layout },
  orientation: EMPTY_REFLEXIVE_ORIENTATION,
  'themes.*': {
    name: '',
    concept: '',
    memo: '',
    writing: '',
    status: 'candidate',
    codeIds: [],
    evidenceIds: [],
  },
  'themes.*.relations.*': { targetId: '', label: '' },
  'themes.*.decisions.*': { at: '', text: '', kind: 'rename' },
}
