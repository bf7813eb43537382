import type { ContentUnitDecision } from '../../../shared/analytic/analyticState'
import { contentUnitStatus } from '../../../shared/analytic/contentUnits'
import type { Annotation } from '../../../shared/coding/annotations'
import { isAnalysed } from '../../../shared/coding/isAnalysed'
import { finder } from '../../../shared/plain/finder'
import { recordIn } from '../../study/recordIn'

/** A coded passage with what was decided about it. */
export interface ContentUnit {
  id: string
  /** Absent when the passage is gone, or has no words: what was decided is kept. */
  source?: Annotation
  decision?: ContentUnitDecision
}

type Decisions = Readonly<Record<string, ContentUnitDecision>>

/** None for a passage without words or codes that nobody has decided on. */
export function contentUnit(
  extracts: readonly Annotation[],
  decisions: Decisions,
  id: string,
): ContentUnit | undefined {
  const extract = recordIn(extracts, id)
  const [source, decision] = [extract?.quote ? extract : undefined, decisions[id]]
  return decision || (source && isAnalysed(source)) ? { id, source, decision } : undefined
}

/** Every coded passage in the order of the extracts, and after them the decisions whose passages are gone. */
export function contentUnits(extracts: readonly Annotation[], decisions: Decisions): ContentUnit[] {
  const known = new Set(extracts.filter(({ quote }) => quote).map(({ id }) => id))
  const others = Object.keys(decisions).filter((id) => !known.has(id))
  return [...known, ...others]
    .flatMap((id) => contentUnit(extracts, decisions, id) ?? [])
    .filter(({ source, decision }) => !source || isAnalysed(source) || isBegun(decision))
}

const isBegun = (decision?: ContentUnitDecision) => contentUnitStatus(decision) !== 'Not started'

export const SOURCE_GONE = 'Source unavailable'

export const UNIT_STATUSES = [
  'All units',
  'Not started',
  'In progress',
  'Needs another look',
  'Reviewed',
  'Set aside',
  SOURCE_GONE,
] as const

export type UnitStatus = (typeof UNIT_STATUSES)[number]

/** Which units are worked on together; an empty id leaves none out. */
export interface UnitScope {
  categoryId: string
  transcriptId: string
}

export interface UnitSearch extends UnitScope {
  status: UnitStatus
  /** In what was said, who said it, what was written about it and what it is coded as. */
  words: string
}

export function findUnits(
  units: readonly ContentUnit[],
  { categoryId, transcriptId, status, words }: UnitSearch,
  codeName: (id: string) => string,
): ContentUnit[] {
  const isFound = finder(words)
  return units.filter(
    (unit) =>
      (!categoryId || unit.decision?.categoryIds.includes(categoryId)) &&
      (!transcriptId || unit.source?.transcript_id === transcriptId) &&
      hasStatus(unit, status) &&
      (!words.trim() || isFound(wordsOf(unit, codeName))),
  )
}

function hasStatus({ source, decision }: ContentUnit, status: UnitStatus): boolean {
  if (status === 'All units') return true
  if (status === 'Set aside') return decision?.excluded === true
  if (status === SOURCE_GONE) return !source
  return contentUnitStatus(decision) === status
}

const wordsOf = ({ source, decision }: ContentUnit, codeName: (id: string) => string) =>
  [
    source?.quote,
    source?.transcript_title,
    decision?.summary,
    ...(source?.code_ids ?? []).map(codeName),
  ].join(' ')

/** "Needs another look · Set aside" */
export function unitStanding({ source, decision }: ContentUnit): string {
  const status = source ? contentUnitStatus(decision) : SOURCE_GONE
  return decision?.excluded ? `${status} · Set aside` : status
}
