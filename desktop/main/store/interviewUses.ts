import type { AnalyticState, ContentUnitDecision } from '../../shared/analytic/analyticState'
import type { Annotation } from '../../shared/coding/annotations'
import type { FrameworkState } from '../../shared/framework/frameworkState'
import type { StudioNote } from '../../shared/notes/notes'
import { readReflectionKey } from '../../shared/notes/reflectionKey'
import { clipWords } from '../../shared/plain/clipWords'
import { countOf } from '../../shared/plain/countOf'
import { type MethodType, methodShowsIpaTools } from '../../shared/study/methodTypes'

/** An interview that is to be deleted. */
interface DoomedInterview {
  id: string
  extractIds: readonly string[]
  /** Whether another file names one of its records. */
  isLinked(recordId: string): boolean
  /** Whether a record would be deleted with it. */
  takesAlong(recordId: string): boolean
  /** Whether its study still has a theme of this name. */
  hasTheme(name: string): boolean
  method: MethodType
}

/** Answers, in the words of the refusal, what in a file's content still needs the interview. */
export type InterviewUse = (content: unknown, interview: DoomedInterview) => string | undefined

export const neverUsed: InterviewUse = () => undefined

export const usedAs =
  (what: string): InterviewUse =>
  (content, { id }) =>
    names(content, id) ? what : undefined

/**
 * A reflection on the analysis is kept under its place of work, which ends with the account in hand there or else the
 * interview that was open: only by opening that again it is found. So the refusal says which one it is.
 */
export const usedInNotes: InterviewUse = (content, interview) => {
  const own = usedAs('loose thoughts')(content, interview)
  if (own) return own
  for (const [key, note] of Object.entries(content as Record<string, StudioNote>)) {
    const inHand = readReflectionKey(key)?.inHand
    const wasOpen = inHand === interview.id
    if (!inHand || isBlank(note) || !(wasOpen || interview.takesAlong(inHand))) continue
    const place = wasOpen ? 'the analysis, begun while it was open' : 'an account of it'
    return `loose thoughts on ${place} (“${clipWords(note.text, 60)}”)`
  }
  return undefined
}

/** Whether a record, or anything inside it, points to the interview or has something written about it. */
function names(value: unknown, interviewId: string): boolean {
  if (typeof value !== 'object' || value === null) return false
  if (Array.isArray(value)) return value.some((item) => names(item, interviewId))
  return Object.entries(value).some(
    ([name, member]) =>
      (['transcript_id', 'transcriptId'].includes(name) && member === interviewId) ||
      (name === 'transcriptIds' && Array.isArray(member) && member.includes(interviewId)) ||
      (name === interviewId && !isBlank(member)) ||
      names(member, interviewId),
  )
}

/** What an emptied field leaves behind can't be seen on any screen. */
const isBlank = (value: unknown): boolean =>
  value === undefined ||
  value === null ||
  value === false ||
  (typeof value === 'string' && !value.trim()) ||
  (typeof value === 'object' && Object.values(value).every(isBlank))

/** An extract on which nothing can be seen any more goes with its interview. */
export const usedExtracts: InterviewUse = (content, interview) => {
  const isUsed = (extract: Annotation) =>
    extract.transcript_id === interview.id &&
    (isSeen(extract, interview) || interview.isLinked(extract.id))
  const { length } = (content as Annotation[]).filter(isUsed)
  return length > 0
    ? countOf(length, 'coded passage or statement', 'coded passages or statements')
    : undefined
}

/** Whether a screen of the study shows something of an extract, and so can take it away. */
function isSeen(extract: Annotation, { method, hasTheme }: DoomedInterview): boolean {
  const { code_ids, note_kind, note_text, memo, pet, get, theme, flags, in_quote_bank } = extract
  const showsNote = note_kind !== 'experiential' || methodShowsIpaTools(method)
  const themes = [pet, get, theme].filter((name) => name && hasTheme(name))
  return !isBlank([code_ids, flags, in_quote_bank, themes, showsNote && note_text, memo])
}

type AnalyticWriting = Partial<AnalyticState>

/**
 * No screen takes a comparison or the decision on a content unit out of a study again. Once nothing is written in it,
 * it goes with its passages.
 */
export function withoutEmptied({ comparisons, units, ...rest }: AnalyticWriting): AnalyticWriting {
  const isDecided = ({ categoryIds, summary, excluded }: ContentUnitDecision) =>
    !isBlank([categoryIds, summary, excluded])
  return {
    ...rest,
    comparisons: comparisons?.filter(({ memo, question }) => !isBlank([memo, question])),
    units: units && Object.fromEntries(Object.entries(units).filter(([, one]) => isDecided(one))),
  }
}

/**
 * No account can be removed or left without an interview, so one that was emptied and archived goes with its last.
 * A comparison keeps both of its accounts while something is written about them.
 */
export const usedInAnalytic: InterviewUse = (content, { id, extractIds }) => {
  const { accounts = [], narrativeComparisons = [], ...rest } = content as AnalyticWriting
  const compared = new Set(
    narrativeComparisons
      .filter(({ memo, question }) => !isBlank([memo, question]))
      .flatMap(({ leftAccountId, rightAccountId }) => [leftAccountId, rightAccountId]),
  )
  const used = accounts.filter((account) => {
    const { archived, context, voice, interpretation, episodes } = account
    const isEmptied = isBlank([context, voice, interpretation, episodes])
    const isDone = archived && isEmptied && !compared.has(account.id)
    return account.transcriptIds.includes(id) && !isDone
  })
  if (used.length === 0 && !names(rest, id)) return usedInDecisions(rest, extractIds)
  const list = used.map(({ name }) => `“${name}”`).join(', ')
  return `method analysis or narrative accounts${list && ` (${list}, until emptied and archived)`}`
}

function usedInDecisions(
  { comparisons = [], units = {} }: AnalyticWriting,
  extractIds: readonly string[],
): string | undefined {
  const isCompared = comparisons.some(({ leftId, rightId }) =>
    [leftId, rightId].some((side) => extractIds.includes(side)),
  )
  if (isCompared) return 'comparisons of its passages (archived ones too, until emptied)'
  const isDecided = extractIds.some((extractId) => Object.hasOwn(units, extractId))
  return isDecided ? 'decisions on its content units (until emptied)' : undefined
}

/**
 * An archived grouping counts while something is written for it. No screen lists it, so the refusal names it. A saved
 * comparison can't be removed, so one that is about the interview alone goes with it, once it is emptied.
 */
export const usedInFramework: InterviewUse = (content, { id }) => {
  const { caseGroups = [], cells = {}, comparisons = [], ...rest } = content as FrameworkState
  const isWritten = (caseId: string) =>
    Object.values(cells[caseId] ?? {}).some(({ summary, notes }) => !isBlank([summary, notes]))
  const groups = caseGroups.filter(
    (group) => group.transcriptIds.includes(id) && (!group.archived || isWritten(group.id)),
  )
  const hasEvidence = Object.values(cells[id] ?? {}).some((cell) => !isBlank(cell.evidenceIds))
  const isUsed = groups.length > 0 || isWritten(id) || hasEvidence || names(rest, id)
  const written = comparisons.filter(({ caseIds, memo }) => `${caseIds}` === id && !isBlank(memo))
  if (!isUsed && written.length > 0) {
    const titles = written.map(({ title }) => `“${title}”`).join(', ')
    return `framework comparisons (${titles}, until emptied)`
  }
  if (!isUsed) return undefined
  const list = groups.map(({ name }) => `“${name}”`).join(', ')
  return `framework charting or case groupings${list && ` (${list})`}`
}
