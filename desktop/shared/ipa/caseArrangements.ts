import type { EmptyRecords } from '../study/emptyRecords'

/**
 * How the experiential statements of one interview are sorted before they become themes.
 * A statement's key is its annotation's id, or "segment:" and the turn's id for one kept in the turn.
 */
export interface CaseArrangement {
  id: string
  transcript_id: string
  name: string
  groups: ArrangementGroup[]
  /** Statement keys. A statement stands in one place at most, here or in a group. */
  set_aside: string[]
  /** Why a statement was set aside, by its key. */
  reasons: Record<string, string>
  canvas?: ArrangementCanvas
  updated_at: string
}

export interface ArrangementGroup {
  id: string
  name: string
  statement_keys: string[]
}

interface ArrangementCanvas {
  version: 1
  statements: Record<string, StatementPlace>
}

interface StatementPlace {
  x: number
  y: number
  pinned?: boolean
  tone?: 'sand' | 'sage' | 'blue' | 'rose'
}

export const EMPTY_ARRANGEMENTS: EmptyRecords<CaseArrangement[]> = {
  '*': { transcript_id: '', name: '', groups: [], set_aside: [], reasons: {} },
  '*.groups.*': { name: '', statement_keys: [] },
  '*.canvas': { statements: {} },
  '*.canvas.statements.*': { x: 0, y: 0 },
}

export type ArrangementDraft = Omit<CaseArrangement, 'updated_at'>

/**
 * The theme that the page showed for each statement or theme it wants to change, by key; empty for none.
 * A change that was made elsewhere in the meantime is refused, not overwritten.
 */
export type ExpectedLinks = Record<string, string>

/** A statement's way from one personal theme to another, by name; empty for none. */
export interface StatementMove {
  key: string
  from: string
  to: string
}

export interface ThemeMoveTarget {
  /** The group theme, or null to leave the present one. */
  getId: string | null
  subthemeId?: string
}

/** An existing group theme, or the name of a new one. */
export type GroupTarget = { id: string } | { id?: undefined; name: string }
