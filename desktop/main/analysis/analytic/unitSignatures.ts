import { createHash, type Hash } from 'node:crypto'
import type { AnalyticState, ContentUnitDecision } from '../../../shared/analytic/analyticState'
import type { Annotation } from '../../../shared/coding/annotations'
import { findSpan } from '../../../shared/coding/statementSpan'
import { turnFinder } from '../../../shared/coding/turnFinder'
import { mapValues } from '../../../shared/plain/mapValues'
import { onOneLine } from '../../../shared/plain/onOneLine'
import type { TranscriptDocument } from '../../../shared/transcript/transcriptDocument'
import { keptByInterview } from '../studio/keptByInterview'

/** Compact JSON texts, put together by hand: a workspace has thousands of units in a few categories. */
const listText = (items: readonly string[]): string => `[${items.join()}]`
const textOf = (value: string | number | undefined): string => JSON.stringify(value) ?? 'null'

/**
 * How a fingerprint takes what is written about categories and the study: without the blanks that mean nothing. Older
 * ones had every blank, and the oldest passed over the categories' names as well.
 */
type SignatureForm = 'words' | 'blanks' | 'nameless'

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
  /** Fingerprints the turn that an extract stands in, the extract and what was decided about it. */
  digestOf: (extract: Annotation, decision: string) => string
  /** All its turns with their speakers, hashed, as older fingerprints began: each unit goes on from a copy. */
  all: () => Hash
}

function read({ segments }: Pick<TranscriptDocument, 'segments'>): ReadInterview {
  const turns = segments.map(({ id, line_number, speaker, text }) => ({
    ...{ id, line_number, speaker, text },
  }))
  const turnOf = turnFinder(turns)
  let all: Hash | undefined
  /** By extract: most are the same as when the workspace was read last. */
  const latest = new WeakMap<Annotation, { decision: string; digest: string }>()
  return {
    digestOf(extract, decision) {
      const known = latest.get(extract)
      if (known?.decision === decision) return known.digest
      const text = turnOf(extract)?.text
      const seen = JSON.stringify([text, extract.quote, text && findSpan(extract, text)])
      const digest = createHash('sha256').update(`${seen},${decision}`).digest('hex')
      latest.set(extract, { decision, digest })
      return digest
    },
    all() {
      all ??= begin(turns.map(({ id, speaker, text }) => [id, speaker, text]))
      return all
    },
  }
}

const begin = (turns: unknown) => createHash('sha256').update(`[${JSON.stringify(turns)}`)
const MISSING: ReadInterview = { digestOf: () => 'missing', all: () => begin(null) }
const interviews = keptByInterview(read)

const CURRENT = 'v3:'
export const isCurrent = ({ signature = '' }: ContentUnitDecision): boolean =>
  signature.startsWith(CURRENT)

/** Reads the interviews behind units that are reviewed, or can be again, one with each step. */
export function* readReviewedInterviews(
  projectId: string,
  { units }: AnalyticState,
  extracts: ReadonlyMap<string, Annotation>,
): Generator<unknown> {
  const reviewed = Object.entries(units).filter(([, unit]) => unit.reviewed || unit.fallen)
  const transcriptIds = reviewed.flatMap(([id]) => extracts.get(id)?.transcript_id ?? [])
  const areCurrent = reviewed.every(([, unit]) => isCurrent(unit))
  for (const transcriptId of new Set(transcriptIds)) {
    const interview = interviews(projectId, transcriptId)
    yield areCurrent || interview?.all()
  }
}

/**
 * Fingerprints what somebody who reviews a content unit has before them: its turn, the extract and the decision, but not
 * who speaks. Older ones took in the whole interview with its speakers. Nothing is answered while the interview can't be
 * read.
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
      read.set(transcriptId, interview === null ? MISSING : interview)
    }
    return read.get(transcriptId)
  }
  return (unitId) => {
    const extract = extracts.get(unitId)
    const decision = decisionOn(unitId)
    if (!extract || !decision) return 'missing'
    const interview = interviewOf(extract.transcript_id)
    if (!interview) return undefined
    if (form === 'blanks' || form === 'nameless') {
      const { segment_id, quote, quote_start, quote_end } = extract
      const words = [segment_id, quote, quote_start, quote_end].map(textOf).join()
      const digest = interview.all().copy().update(`,${words},${decision}]`).digest('hex')
      return form === 'nameless' ? digest : `v2:${digest}`
    }
    return CURRENT + interview.digestOf(extract, decision)
  }
}
