/*
 * Builds the line that says what a study holds, as parts that each have a key, a text and perhaps
 * a count. ledger joins them in a fixed order: interviews, the work of the method, reflections,
 * then outstanding statuses. The work parts come from two tables, STEPS for which kinds of work a
 * method has and WORK for how each is counted and worded. summariseOutstanding and
 * overviewProgress prepare figures from the interviews' statuses.
 */
import {
  type ParticipantStatus,
  participantStatus,
} from '../../shared/interviews/participantStatus'
import type { MethodType } from '../../shared/study/methodTypes'
import type { TranscriptMeta } from '../../shared/study/projectRecords'

/** One part of the line that says what a study holds. */
export interface LedgerPart {
  key: string
  /** Stands before the text. */
  count?: number
  text: string
  /** There is none of it so far. */
  yet?: boolean
  /** The page that it leads to. */
  to?: 'pseudonyms'
}

/** What is absent counts as none. */
export interface LedgerCounts {
  statements?: number
  personalThemes?: number
  groupThemes?: number
  chartedCases?: number
  codes?: number
  themes?: number
  categories?: number
  accounts?: number
  /**
   * Required, unlike the others, because ledger adds this part for every method, as "no
   * reflections yet" when it is zero.
   */
  reflections: number
}

/**
 * Each key is also the key of its ledger part, while count names the field of LedgerCounts to
 * read, so charted reads chartedCases. The satisfies check keeps those names valid without
 * widening the literal keys that STEPS relies on.
 */
const WORK = {
  codes: { count: 'codes', one: 'code', many: 'codes' },
  themes: { count: 'themes', one: 'theme', many: 'themes' },
  accounts: { count: 'accounts', one: 'account', many: 'accounts' },
  charted: { count: 'chartedCases', one: 'case charted', many: 'cases charted' },
  categories: { count: 'categories', one: 'category', many: 'categories' },
  statements: { count: 'statements', one: 'statement', many: 'statements' },
  'personal-themes': { count: 'personalThemes', one: 'personal theme', many: 'personal themes' },
  'group-themes': { count: 'groupThemes', one: 'group theme', many: 'group themes' },
} as const satisfies Record<string, { count: keyof LedgerCounts; one: string; many: string }>

const IPA_STEPS = ['statements', 'personal-themes', 'group-themes'] as const

/**
 * The order matters: workParts shows the parts in it, and takes the first one without work as the
 * next step.
 */
const STEPS: Record<MethodType, readonly (keyof typeof WORK)[]> = {
  reflexive_ta: ['codes', 'themes'],
  narrative: ['accounts'],
  framework: ['codes', 'charted'],
  content_analysis: ['codes', 'categories'],
  grounded_theory: ['codes', 'categories'],
  ipa: IPA_STEPS,
  custom: IPA_STEPS,
  other: IPA_STEPS,
  general: ['codes', 'themes'],
}

interface Progress {
  total: number
  inAnalysis: number
  done: number
}

/** An interview status that still asks for something. */
interface Outstanding {
  status: ParticipantStatus['key']
  text: string
}

/** What a study holds, part by part. */
export const ledger = (
  method: MethodType,
  counts: LedgerCounts,
  { total, inAnalysis, done }: Progress,
  outstanding: readonly Outstanding[],
): LedgerPart[] => [
  interviewsPart(total, inAnalysis, done),
  ...workParts(method, counts),
  counted('reflections', counts.reflections, 'reflection', 'reflections'),
  ...outstanding.map(
    ({ status, text }): LedgerPart => ({
      key: `outstanding-${status}`,
      text,
      ...(status === 'needs-pseudonymisation' && { to: 'pseudonyms' }),
    }),
  ),
]

export function interviewsPart(total: number, inAnalysis: number, done = 0): LedgerPart {
  const key = 'interviews'
  if (total <= 0) return { key, text: 'no interviews yet', yet: true }
  // Returns early because a single finished interview is said to be done without also being in
  // analysis.
  if (total === 1 && done >= 1) return { key, count: 1, text: 'interview, done' }
  const analysed = total === 1 ? ', in analysis' : ', all in analysis'
  const text = [
    total === 1 ? 'interview' : 'interviews',
    share(inAnalysis, total, analysed, 'in analysis'),
    share(done, total, ', all done', 'done'),
  ]
  // With 3 interviews, 2 in analysis and none done, the pieces are "interviews", ", 2 in analysis"
  // and an empty text; the 3 stays in count.
  return { key, count: total, text: text.join('') }
}

/**
 * Gives the full phrase once some reaches total, a counted phrase in between and nothing at zero.
 * A total of zero would read as all, so interviewsPart answers that case before it calls this.
 */
function share(some: number, total: number, all: string, words: string): string {
  if (some >= total) return all
  return some > 0 ? `, ${some} ${words}` : ''
}

/** The work of a method, with the first step alone of those that nobody has taken. */
export function workParts(method: MethodType, counts: LedgerCounts): LedgerPart[] {
  const parts = steps(method, counts)
  const next = parts.find(({ yet }) => yet)
  // Compares by identity within the same array, so one absent step at most is kept. For ipa with
  // 12 statements that leaves "12 statements" and "no personal themes yet", and group themes go
  // unmentioned.
  return parts.filter((part) => !part.yet || part === next)
}

/** A method that a later version added has codes and themes, as every study can. */
const steps = (method: MethodType, counts: LedgerCounts): LedgerPart[] =>
  (STEPS[method] ?? STEPS.general).map((key) => {
    const { count, one, many } = WORK[key]
    return counted(key, counts[count], one, many)
  })

/**
 * Undefined, zero and negative counts all take the second branch, which sets yet and leaves count
 * out.
 */
const counted = (key: string, count: number | undefined, one: string, many: string): LedgerPart =>
  count && count > 0
    ? { key, count, text: count === 1 ? one : many }
    : { key, text: `no ${many} yet`, yet: true }

const OUTSTANDING_PHRASE: Record<Outstanding['status'], { one: string; many: string }> = {
  'first-draft': { one: 'first draft', many: 'first drafts' },
  'needs-pseudonymisation': { one: 'needs pseudonymisation', many: 'need pseudonymisation' },
  'ready-to-analyse': { one: 'ready to analyse', many: 'ready to analyse' },
  'in-analysis': { one: 'in analysis', many: 'in analysis' },
}

/** How many interviews stand at each status, the most frequent first. */
export function summariseOutstanding(statuses: readonly Outstanding['status'][]): Outstanding[] {
  const counts = new Map<Outstanding['status'], number>()
  for (const status of statuses) counts.set(status, (counts.get(status) ?? 0) + 1)
  // The sort is stable and a Map keeps insertion order, so statuses with equal counts stay in the
  // order in which they were first met.
  return [...counts]
    .sort(([, some], [, more]) => more - some)
    .map(([status, count]) => {
      const { one, many } = OUTSTANDING_PHRASE[status]
      // The number is part of the text here, so ledger passes these on without a count; setting
      // one as well would say it twice.
      return { status, text: `${count} ${count === 1 ? one : many}` }
    })
}

interface ProgressRow extends Pick<TranscriptMeta, 'pseudonymised' | 'status'> {
  analysed: boolean
}

export function overviewProgress(rows: readonly ProgressRow[]) {
  const keys = rows.map((row) => participantStatus(row.pseudonymised, row.status, row.analysed).key)
  // Statuses outside both calls below, such as ready-to-analyse, count towards total only, so the
  // two figures need not add up to it.
  const count = (...wanted: readonly string[]) => keys.filter((key) => wanted.includes(key)).length
  return {
    total: rows.length,
    inAnalysis: count('in-analysis'),
    outstanding: count('first-draft', 'needs-pseudonymisation'),
  }
}
