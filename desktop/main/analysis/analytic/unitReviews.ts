/*
 * Keeps the reviewed marks of content units in step with what was reviewed, by comparing stored
 * signatures with fresh ones. `renewUnits` brings older signatures that still match to the current
 * form, `refreshUnits` clears marks that no longer match, and `acceptUnits` settles the marks of a
 * draft. Renewing has to come before refreshing, because an older form never equals a current one
 * and its mark would be cleared. A fresh signature of undefined means that the interview can't be
 * read.
 */
import type { AnalyticState, ContentUnitDecision } from '../../../shared/analytic/analyticState'
import { mapValues } from '../../../shared/plain/mapValues'
import type { ProjectDetail } from '../../../shared/study/projectRecords'
import { extractsById } from '../coding/extractsById'
import { UNREADABLE } from '../studio/keptByInterview'
import { assert } from '../studio/recordChecks'
import type { AnalyticSources } from './checkAnalyticLinks'
import { isCurrent, unitDecisions, unitSignatures } from './unitSignatures'

/** Gives marks with an older fingerprint, as far as that still holds, the one that naming a speaker doesn't change. */
export function renewUnits(state: AnalyticState, study: ProjectDetail): AnalyticState {
  const older = Object.entries(state.units).filter(([, unit]) => unit.reviewed && !isCurrent(unit))
  if (older.length === 0) return state
  const extracts = extractsById(study.id)
  // The first reader gives the current form. The other two give the older forms that a stored
  // signature may have.
  const [signature, ...forms] = ([undefined, 'blanks', 'nameless'] as const).map((form) =>
    unitSignatures(study.id, state, extracts, form),
  )
  // One matching older form is enough. Where none matches the old signature stays, so
  // `refreshUnits` finds a difference and clears the mark.
  const holds = older.filter(([id, unit]) => forms.some((form) => form(id) === unit.signature))
  return withUnits(
    state,
    holds.map(([id, unit]) => [id, { ...unit, signature: signature?.(id) }]),
  )
}

/** Takes away the marks of content units whose basis has changed since they were reviewed. */
export function refreshUnits(state: AnalyticState, study: ProjectDetail): AnalyticState {
  const reviewed = Object.entries(state.units).filter(([, unit]) => unit.reviewed)
  if (reviewed.length === 0) return state
  const signature = unitSignatures(study.id, state, extractsById(study.id))
  const changed = reviewed.filter(([id, unit]) => {
    const now = signature(id)
    // An interview that can't be read proves no change, so the mark stays.
    return now !== undefined && now !== unit.signature
  })
  return withUnits(
    state,
    changed.map(([id, unit]) => [id, { ...unit, reviewed: false }]),
  )
}

const withUnits = (
  state: AnalyticState,
  units: readonly [id: string, unit: ContentUnitDecision][],
): AnalyticState =>
  units.length > 0 ? { ...state, units: { ...state.units, ...Object.fromEntries(units) } } : state

/**
 * A mark is only set on the unit under review. Others keep theirs while nothing they rest on changes, and get it back
 * when that is as it was.
 */
export function acceptUnits(
  draft: AnalyticState,
  before: AnalyticState,
  sources: AnalyticSources,
  underReview: string | undefined,
): AnalyticState['units'] {
  const { study, extracts } = sources
  const [decisionNow, decisionThen] = [unitDecisions(draft), unitDecisions(before)]
  const signatureNow = unitSignatures(study.id, draft, extracts)
  return mapValues(draft.units, (sent, id) => {
    const { fallen, ...unit } = sent
    // `Object.hasOwn` keeps an id such as “constructor” from finding something that the object
    // inherits.
    const stored = Object.hasOwn(before.units, id) ? before.units[id] : undefined
    assert(extracts.has(id) || stored, 'That content unit is no longer available.')
    assert(
      !unit.excluded || unit.categoryIds.length === 0,
      'An excluded unit cannot also be assigned to categories.',
    )
    // A unit that has no mark and lost none needs no signature and is kept as sent.
    if (!unit.reviewed && !fallen) return sent
    if (id === underReview) {
      checkReview(id, unit, draft, sources)
      const signature = signatureNow(id)
      assert(signature, UNREADABLE)
      return { ...unit, signature }
    }
    // The stored signature goes before the one sent, so a draft can't replace it.
    const signature = stored?.signature ?? unit.signature
    const now = signatureNow(id)
    // Decisions take in the unit's categories and the orientation, so a new definition touches the
    // units in that category and a new orientation touches all of them.
    const isUntouched = stored?.reviewed === true && decisionNow(id) === decisionThen(id)
    // Blanks that it once held may be others by now.
    if (isUntouched) return { ...unit, reviewed: true, signature: now ?? signature }
    const wasReviewed = stored?.reviewed === true || stored?.fallen === true
    // Say a unit was reviewed with signature s1 and its category's definition then changes, giving
    // s2: the mark falls, but s1 is kept with `fallen`. Once the definition is put back, the fresh
    // signature is s1 again and the mark returns.
    const reviewed = wasReviewed && now !== undefined && now === signature
    return {
      ...unit,
      reviewed,
      ...(signature !== undefined && { signature }),
      ...(wasReviewed && !reviewed && { fallen: true }),
    }
  })
}

function checkReview(
  id: string,
  unit: ContentUnitDecision,
  { orientation, categories }: AnalyticState,
  { extracts, find }: AnalyticSources,
): void {
  assert(orientation.unit.trim(), 'Describe your coding unit before marking units reviewed.')
  assert(
    unit.excluded || unit.categoryIds.length > 0,
    'Assign a category or set this unit aside before marking it reviewed.',
  )
  assert(
    !categories.some((category) => category.archived && unit.categoryIds.includes(category.id)),
    'Replace or remove archived category assignments before reviewing this unit.',
  )
  // A stored unit may stay in the draft without its extract, but marking it reviewed needs the
  // extract, and `find` has to locate it in its interview.
  const extract = extracts.get(id)
  assert(extract, 'Review the missing source before marking this unit reviewed.')
  find(extract)
}
