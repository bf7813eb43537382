import { createHash, type Hash } from 'node:crypto'
import type { Annotation } from '../../../shared/coding/annotations'
import {
  frameworkCaseFinder,
  frameworkCaseIncludes,
} from '../../../shared/framework/frameworkCases'
import type {
  FrameworkCaseGroup,
  FrameworkCell,
  FrameworkState,
} from '../../../shared/framework/frameworkState'
import { byId } from '../../../shared/plain/byId'
import type { ProjectDetail } from '../../../shared/study/projectRecords'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import { keptByInterview } from '../studio/keptByInterview'

/** As bytes: a text would be turned into them again for every read and save. */
const turnsWith = (...fields: (keyof TranscriptSegment)[]) =>
  keptByInterview(({ segments }) =>
    Buffer.from(JSON.stringify(segments.map((turn) => fields.map((field) => turn[field])))),
  )
const turns = turnsWith('id', 'text')
/** For older marks. */
const turnsWithSpeakers = turnsWith('id', 'text', 'speaker')

/** How a fingerprint begins. Older ones took in who speaks, and the oldest passed over what is coded. */
type CellForm = 'v3:' | 'v2:' | ''
export const CURRENT = 'v3:'

export const formOf = ({ reviewedSource = '' }: FrameworkCell): CellForm =>
  ([CURRENT, 'v2:'] as const).find((form) => reviewedSource.startsWith(form)) ?? ''

/** Reads the interviews of cases with reviewed cells, one with each step. */
export function* readReviewedCases(
  { cells, caseGroups }: FrameworkState,
  { id: projectId }: ProjectDetail,
): Generator<unknown> {
  const groups = byId(caseGroups)
  for (const [caseId, row] of Object.entries(cells)) {
    const reviewed = Object.values(row).filter((cell) => cell.reviewed)
    if (reviewed.length === 0) continue
    const areCurrent = reviewed.every((cell) => formOf(cell) === CURRENT)
    for (const id of membersOf(caseId, groups)) {
      yield turns(projectId, id)
      if (!areCurrent) yield turnsWithSpeakers(projectId, id)
    }
  }
}

type Groups = ReadonlyMap<string, Pick<FrameworkCaseGroup, 'transcriptIds'>>

const membersOf = (caseId: string, groups: Groups): string[] =>
  groups.get(caseId)?.transcriptIds ?? [caseId]

/**
 * Fingerprints what somebody who reviews a chart cell has before them: the words of the case, what
 * is coded in it for the category, and the linked extracts. Nothing is answered while an interview of the case can't be
 * read.
 */
export function cellSignatures(
  study: ProjectDetail,
  state: FrameworkState,
  extracts: ReadonlyMap<string, Annotation>,
  form: CellForm = CURRENT,
) {
  const categories = byId(state.categories)
  const textOf = form === CURRENT ? turns : turnsWithSpeakers
  const caseOf = caseReader(study, state, [...extracts.values()], textOf)
  return (
    caseId: string,
    categoryId: string,
    evidenceIds: readonly string[],
  ): string | undefined => {
    const { contents, coded } = caseOf(caseId)
    if (!contents) return undefined
    const codeIds = categories.get(categoryId)?.codeIds ?? []
    const material = coded
      .filter(({ code_ids }) => code_ids.some((id) => codeIds.includes(id)))
      .map((extract) => [extract.id, extract.code_ids, ...wordsOf(extract)])
    const linked = evidenceIds.map((id) => {
      const extract = extracts.get(id)
      return extract ? [extract.segment_id, ...wordsOf(extract)] : null
    })
    const rest = (form ? [material, linked] : [linked]).map((part) => JSON.stringify(part))
    return form + contents.copy().update(`,${rest.join()}]`).digest('hex')
  }
}

/** Reads and hashes the interviews of a case once: each of its cells goes on from a copy. */
function caseReader(
  { id: projectId, transcripts }: ProjectDetail,
  state: FrameworkState,
  annotations: readonly Annotation[],
  textOf: typeof turns,
) {
  const groups = byId(state.caseGroups)
  // Grouping interviews, or separating them again, changes nothing in what was reviewed before.
  const findCase = frameworkCaseFinder(state, transcripts)
  const read = (caseId: string) => {
    const texts = membersOf(caseId, groups).map((id) => textOf(projectId, id))
    const row = findCase(caseId)
    return {
      contents: texts.includes(undefined) ? undefined : hashOf(texts),
      coded: row ? annotations.filter((extract) => frameworkCaseIncludes(row, extract)) : [],
    }
  }
  const cases = new Map<string, ReturnType<typeof read>>()
  return (caseId: string) => {
    const known = cases.get(caseId) ?? read(caseId)
    cases.set(caseId, known)
    return known
  }
}

function hashOf(texts: readonly (Buffer | null | undefined)[]): Hash {
  const contents = createHash('sha256').update('[[')
  texts.forEach((text, index) => {
    contents.update(index > 0 ? ',' : '').update(text ?? 'null')
  })
  return contents.update(']')
}

const wordsOf = ({ quote, quote_start, quote_end }: Annotation) => [quote, quote_start, quote_end]
