import { createHash, type Hash } from 'node:crypto'
import type { AnalyticState } from '../../../shared/analytic/analyticState'
import type { Annotation } from '../../../shared/coding/annotations'
import { mapValues } from '../../../shared/plain/mapValues'
import { onOneLine } from '../../../shared/plain/onOneLine'
import { keptByInterview, turnsText } from '../studio/keptByInterview'

/** Compact JSON texts, put together by hand: a workspace has thousands of units in a few categories. */
const listText = (items: readonly string[]): string => `[${items.join()}]`
const textOf = (value: string | number | undefined): string => JSON.stringify(value) ?? 'null'

/**
 * How a fingerprint takes what is written about categories and the study: without the blanks that mean nothing. Older
 * ones had every blank, and the oldest passed over the categories' names as well.
 */
export type SignatureForm = 'words' | 'blanks' | 'nameless'

/** What was decided about a content unit, with its categories and the study's orientation, as it goes into the fingerprint of a review. */
export function unitDecisions(
  { units, categories, orientation }: AnalyticState,
  form: SignatureForm = 'words',
): (unitId: string) => string | undefined {
  const written = (text: string) => (form === 'words' ? onOneLine(text) : text)
  const orientationText = JSON.stringify(mapValues({ ...orientation }, written))
  const known = new Map(
    categories.map(({ id, name, definition, inclusion, exclusion, archived }) => [
      id,
      {
        name: JSON.stringify(written(name)),
        rules: JSON.stringify([id, ...[definition, inclusion, exclusion].map(written), archived]),
      },
    ]),
  )
  return (unitId) => {
    const unit = Object.hasOwn(units, unitId) && units[unitId]
    if (!unit) return undefined
    const chosen = unit.categoryIds.map((id) => known.get(id) ?? { name: 'null', rules: 'null' })
    const rules = listText(chosen.map((category) => category.rules))
    const decision = `${textOf(unit.summary)},${unit.excluded},${rules},${orientationText}`
    return form === 'nameless'
      ? decision
      : `${decision},${listText(chosen.map(({ name }) => name))}`
  }
}

interface ReadInterview {
  /** Its turns, hashed: each unit goes on from a copy. */
  turns: Hash
  /** By unit: most are the same as when the workspace was read last. */
  latest: Map<string, { basis: string; digest: string }>
}

const begin = (turns: string): ReadInterview => ({
  turns: createHash('sha256').update(`[${turns}`),
  latest: new Map(),
})
const turnsOf = turnsText('id', 'speaker', 'text')
const interviews = keptByInterview((document) => begin(turnsOf(document)))

/** Reads the interviews behind units that are reviewed, or can be again, one with each step. */
export function* readReviewedInterviews(
  projectId: string,
  { units }: AnalyticState,
  extracts: ReadonlyMap<string, Annotation>,
): Generator<unknown> {
  const reviewed = Object.entries(units).filter(([, unit]) => unit.reviewed || unit.fallen)
  const transcriptIds = reviewed.flatMap(([id]) => extracts.get(id)?.transcript_id ?? [])
  for (const transcriptId of new Set(transcriptIds)) yield interviews(projectId, transcriptId)
}

function digestOf({ turns, latest }: ReadInterview, unitId: string, basis: string): string {
  const known = latest.get(unitId)
  if (known?.basis === basis) return known.digest
  const digest = turns.copy().update(basis).digest('hex')
  latest.set(unitId, { basis, digest })
  return digest
}

/**
 * Fingerprints what somebody who reviews a content unit has before them: interview, extract and decision. Nothing is
 * answered while the interview can't be read.
 */
export function unitSignatures(
  projectId: string,
  state: AnalyticState,
  extracts: ReadonlyMap<string, Annotation>,
  form?: SignatureForm,
): (unitId: string) => string | undefined {
  const decisionOn = unitDecisions(state, form)
  const read = new Map<string, ReadInterview | undefined>()
  const interviewOf = (transcriptId: string): ReadInterview | undefined => {
    if (!read.has(transcriptId)) {
      const interview = interviews(projectId, transcriptId)
      read.set(transcriptId, interview === null ? begin('null') : interview)
    }
    return read.get(transcriptId)
  }
  return (unitId) => {
    const extract = extracts.get(unitId)
    const decision = decisionOn(unitId)
    if (!extract || !decision) return 'missing'
    const { transcript_id, segment_id, quote, quote_start, quote_end } = extract
    const words = [segment_id, quote, quote_start, quote_end].map(textOf).join()
    const interview = interviewOf(transcript_id)
    if (!interview) return undefined
    const digest = digestOf(interview, unitId, `,${words},${decision}]`)
    return form === 'nameless' ? digest : `v2:${digest}`
  }
}
