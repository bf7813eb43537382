import { createHash, type Hash } from 'node:crypto'
import type { AnalyticState } from '../../shared/analyticState'
import type { Annotation } from '../../shared/annotations'
import { byId } from '../../shared/byId'
import { keptByInterview, turnsText } from './keptByInterview'

type Extracts = ReadonlyMap<string, Annotation>

const begin = (turns: string): Hash => createHash('sha256').update(`[${turns}`)
const textOf = turnsText('id', 'speaker', 'text')
const hashedTurns = keptByInterview((document) => begin(textOf(document)))

/**
 * What the review of a content unit rests on beside its interview: the extract, the decision, its
 * categories and the study's orientation. Older reviews passed over the categories' names. There is
 * nothing to review without the extract.
 */
export function unitBases(
  { units, categories, orientation }: AnalyticState,
  extracts: Extracts,
): (unitId: string, isOld?: boolean) => string | undefined {
  const known = byId(categories)
  return (unitId, isOld = false) => {
    const extract = extracts.get(unitId)
    const unit = Object.hasOwn(units, unitId) && units[unitId]
    if (!extract || !unit) return undefined
    const { segment_id, quote, quote_start, quote_end } = extract
    const chosen = unit.categoryIds.map((id) => known.get(id))
    const basis = [
      ...[segment_id, quote, quote_start, quote_end],
      ...[unit.summary, unit.excluded],
      chosen.map(
        (one) => one && [one.id, one.definition, one.inclusion, one.exclusion, one.archived],
      ),
      orientation,
    ]
    return JSON.stringify(isOld ? basis : [...basis, chosen.map((category) => category?.name)])
  }
}

/** Fingerprints what a reviewer sees. Each interview is hashed once, and its units go on from a copy. */
export function unitSignatures(
  projectId: string,
  state: AnalyticState,
  extracts: Extracts,
): (unitId: string, isOld?: boolean) => string {
  const basisOf = unitBases(state, extracts)
  const interviews = new Map<string, Hash>()
  const interviewOf = (transcriptId: string): Hash => {
    const hash =
      interviews.get(transcriptId) ?? hashedTurns(projectId, transcriptId) ?? begin('null')
    interviews.set(transcriptId, hash)
    return hash
  }
  return (unitId, isOld = false) => {
    const basis = basisOf(unitId, isOld)
    const transcriptId = extracts.get(unitId)?.transcript_id
    if (!basis || !transcriptId) return 'missing'
    const rest = `,${basis.slice(1)}`
    const digest = interviewOf(transcriptId).copy().update(rest).digest('hex')
    return isOld ? digest : `v2:${digest}`
  }
}
