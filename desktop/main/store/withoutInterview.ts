import { randomUUID } from 'node:crypto'
import type { AnalyticState } from '../../shared/analytic/analyticState'
import type { IpaStore } from '../../shared/ipa/ipaThemes'
import { textPattern } from '../../shared/plain/textPattern'
import { analysisFile } from './analysisFiles'
import { changeIds } from './idPlaces'
import { isRecord, parseOrNull } from './jsonFiles'
import { withoutThemes } from './withoutThemes'

/** A deleted interview, with what goes wherever it is named. */
export interface DeletedInterview {
  id: string
  json_path: string
  /** Those that it has had, and the names of those who spoke in it alone. */
  titles: string[]
  extractIds: string[]
  /** Narrative accounts of it alone. */
  accountIds?: string[]
  /** Older lines of the audit trail are not about it. */
  created_at: string
  /** Names of group themes, and of the personal themes that other interviews have had; none until they are looked for. */
  otherThemes?: string[]
  /** Titles of the diary entries about it. */
  entryTitles: string[]
  /** Titles of the other diary entries; none until they are looked for. */
  otherEntries?: string[]
}

/** What is known of an interview before its extracts and themes are looked for. */
export const doomed = (
  id: string,
  json_path: string,
  title?: string | null,
  created_at = '',
): DeletedInterview => ({
  id,
  json_path,
  titles: title ? [title] : [],
  extractIds: [],
  created_at,
  entryTitles: [],
})

/** With the extracts that their file had at some time, and the titles that they carry. */
export function withExtracts(
  interview: DeletedInterview,
  annotations: string | null | undefined,
): DeletedInterview {
  // The largest file of all, and every undo step may have it.
  const known = annotations?.includes(interview.id) ? recordsIn(annotations) : []
  const extracts = known.filter(({ transcript_id }) => transcript_id === interview.id)
  return {
    ...interview,
    titles: joined(interview.titles, extracts, 'transcript_title'),
    extractIds: joined(interview.extractIds, extracts, 'id'),
  }
}

/** With the accounts that go with it; some have gone already when the application starts again. */
export function withAccounts(
  interview: DeletedInterview,
  analytic: string | null,
): DeletedInterview {
  const { accounts = [] } = (parseOrNull(analytic) ?? {}) as Partial<AnalyticState>
  const own = accounts.filter(({ transcriptIds }) => `${transcriptIds}` === interview.id)
  return { ...interview, accountIds: [...(interview.accountIds ?? []), ...own.map(({ id }) => id)] }
}

/** With the diary entries that their file had at some time. */
export function withEntries(
  interview: DeletedInterview,
  diary: string | null | undefined,
): DeletedInterview {
  const isAbout = ({ transcript_id }: Records[number]) => transcript_id === interview.id
  const entries = recordsIn(diary)
  const others = entries.filter((entry) => !isAbout(entry))
  return {
    ...interview,
    entryTitles: joined(interview.entryTitles, entries.filter(isAbout), 'title'),
    otherEntries: joined(interview.otherEntries, others, 'title'),
  }
}

type Records = readonly Record<string, unknown>[]

function recordsIn(list: string | null | undefined): Records {
  const content = parseOrNull(list ?? null)
  return Array.isArray(content) ? content.filter(isRecord) : []
}

const joined = (known: readonly string[] = [], records: Records, field: string): string[] => [
  ...new Set([...known, ...records.map((record) => String(record[field] ?? ''))]),
]

/** With what the file of themes had at some time. */
export function withThemes(
  interview: DeletedInterview,
  themes: string | null | undefined,
): DeletedInterview {
  const { pets = [], gets = [] } = (parseOrNull(themes ?? null) ?? {}) as Partial<IpaStore>
  const others = pets.filter(({ transcript_id }) => transcript_id !== interview.id)
  const names = [...others, ...gets].map(({ name }) => name)
  return { ...interview, otherThemes: [...new Set([...(interview.otherThemes ?? []), ...names])] }
}

/**
 * The text of an analysis file without the interview and what was only about it. `standing` has the ids of the
 * records that the file holds today. Fails when the text is damaged, or can't be right without the interview.
 */
export function withoutInterview(
  file: string,
  text: string,
  interview: DeletedInterview,
  standing: ReadonlySet<unknown> = new Set(),
): string {
  const { interviews, records, titles } = analysisFile(file)
  if (titles === 'in lines') {
    return withoutForgotten(text, interview).replace(LINE, titlesRemover(interview.titles))
  }
  const places = [...interviews, ...records]
  const isNamed = records.length > 0 || text.includes(interview.id)
  if (places.length === 0 || !isNamed) return text
  const content = parseOrNull(text)
  if (typeof content !== 'object' || !content) throw new Error(CANT_BE_CLEANED)

  const gone = new Set([interview.id, ...interview.extractIds])
  const without = (record: Record<string, unknown>, field: string) => {
    if (!standing.has(record.id)) {
      addNames(record, gone)
      return undefined
    }
    // Since then, the researcher has given it another source, or none. An episode can go without.
    if (field === 'evidenceIds') return { ...record, [field]: [] }
    if (field !== 'transcript_id') throw new Error(CANT_BE_CLEANED)
    return { ...record, [field]: '' }
  }
  // An empty one names nothing.
  const idFor = (id: string) => (id && gone.has(id) ? undefined : id)
  let left: unknown = content
  // What goes can have been named further up.
  for (let known = 0; known < gone.size; ) {
    known = gone.size
    left = changeIds(left, places, { idFor, without })
  }
  return JSON.stringify(left, null, 2)
}

const CANT_BE_CLEANED = 'A deleted interview could not be taken out of the analysis.'

/** Records know each other by id, and themes by name. */
function addNames(value: unknown, names: Set<string>): void {
  if (typeof value !== 'object' || !value) return
  if (isRecord(value)) {
    for (const name of [value.id, value.name]) if (typeof name === 'string') names.add(name)
  }
  for (const member of Object.values(value)) addNames(member, names)
}

/** What a line says, after its time. */
const LINE = /(?<=^- \S+: ).+$/gm

/**
 * The audit trail without the names of themes and the titles of diary entries that can have been about the interview.
 * Its lines don't say so, and undo steps forget: only what is known to be another's stays.
 */
function withoutForgotten(trail: string, interview: DeletedInterview): string {
  const { created_at, otherThemes, entryTitles, otherEntries } = interview
  if (!otherThemes || !otherEntries) return trail
  const lines = trail.split('\n')
  const first = lines.findIndex((line) => line.startsWith('- ') && line.slice(2) >= created_at)
  if (first < 0) return trail
  const since = withoutThemes(lines.slice(first).join('\n'), otherThemes).replace(
    ENTRY,
    (quoted, title) =>
      otherEntries.includes(title) && !entryTitles.includes(title) ? quoted : '"…"',
  )
  return [...lines.slice(0, first), since].join('\n')
}

const ENTRY = /(?<=^- \S+: reflexive diary entry \w+: )"(.*)"$/gm

export const withoutTitles = (text: string, { titles }: DeletedInterview): string =>
  titlesRemover(titles)(text)

export function titlesRemover(titles: readonly string[]): (text: string) => string {
  // The longest first: of "Ann Lee", an earlier title "Ann" would leave the surname.
  const longestFirst = titles.toSorted((a, b) => b.length - a.length)
  const names = longestFirst.filter((title) => title.trim()).map((title) => textPattern(title))
  if (names.length === 0) return (text) => text
  const whole = new RegExp(`(?<![\\p{L}\\p{N}])(${names.join('|')})(?![\\p{L}\\p{N}])`, 'gu')
  return (text) => text.replace(whole, '…')
}

const REVISION = /"revision":\s*"[^"\\]*"/

/** So that no page saves over a changed workspace what it read before. */
export const withNewRevision = (text: string): string =>
  text.replace(REVISION, () => `"revision": "${randomUUID()}"`)

/** Every write of a workspace gives it a new revision, whatever else it changes. */
export const withoutRevision = (text: string | null | undefined): string | undefined =>
  text?.replace(REVISION, '')
