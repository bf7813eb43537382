import {
  ANALYTIC_FILE,
  ANNOTATIONS_FILE,
  ARRANGEMENTS_FILE,
  DIARY_FILE,
  FRAMEWORK_FILE,
  IPA_FILE,
  REFLEXIVE_FILE,
  STUDIO_NOTES_FILE,
} from '../store/analysisFolder'
import type { HistoryEntry, HistoryKeySnapshot } from '../store/historySteps'
import { isRecord, parseOrNull } from '../store/jsonFiles'

/** What the copy of a project calls itself and what it took over. */
export interface NewIds {
  projectId: string
  /** New ids of interviews by their old ones. */
  interviews: ReadonlyMap<string, string>
  /** New names of interview files by their old ones, for the few that have another. */
  files: ReadonlyMap<string, string>
}

/** Records that name a project or an interview. Quotes inside a text are escaped, so no text is taken for one. */
const NAMED = /"(project_id|transcript_id|caseId)":\s*"([^"\\]*)"/g

/** Stands near the beginning of an interview's document, and nowhere else in it. */
const OWN_PROJECT = /"project_id":\s*"[^"\\]*"/

const WITH_RECORDS = [ANNOTATIONS_FILE, IPA_FILE, ARRANGEMENTS_FILE, DIARY_FILE, FRAMEWORK_FILE]

/**
 * Where else interviews are named: "*" stands for every member of a list, "keys" for the names under which an
 * object keeps its members.
 */
const PLACES: ReadonlyMap<string, string[]> = new Map([
  [STUDIO_NOTES_FILE, ['keys']],
  [REFLEXIVE_FILE, ['familiarisation.keys']],
  [
    ANALYTIC_FILE,
    ['accounts.*.transcriptIds.*', 'comparisons.*.transcriptIds.*', 'familiarisation.keys'],
  ],
  [
    FRAMEWORK_FILE,
    [
      'comparisons.*.caseIds.*',
      'caseGroups.*.transcriptIds.*',
      'cells.keys',
      'familiarisation.keys',
    ],
  ],
])

export const FILES_WITH_IDS: ReadonlySet<string> = new Set([...WITH_RECORDS, ...PLACES.keys()])

const isInterview = (file: string) => /^transcripts\/[^/]+\.json$/.test(file)

/** The text that a copied file gets. Large ones are not parsed, which would hold everything else up. */
export function withNewIds(file: string, text: string, ids: NewIds): string {
  if (isInterview(file)) return text.replace(OWN_PROJECT, `"project_id": "${ids.projectId}"`)
  const content = PLACES.has(file) && parseOrNull(text)
  const placed = content ? JSON.stringify(renamed(file, content, ids), null, 2) : text
  if (!WITH_RECORDS.includes(file)) return placed
  return placed.replace(NAMED, (member, name, id) => {
    const newId = name === 'project_id' ? ids.projectId : ids.interviews.get(id)
    return newId ? `"${name}": "${newId}"` : member
  })
}

function renamed(file: string, content: unknown, ids: NewIds): unknown {
  const newId = (id: unknown) => ids.interviews.get(id as string) ?? id
  const places = PLACES.get(file) ?? []
  return places.reduce((changed, place) => changeAt(changed, place.split('.'), newId), content)
}

type Change = (value: unknown) => unknown

function changeAt(value: unknown, [step, ...rest]: string[], change: Change): unknown {
  if (step === undefined) return change(value)
  if (step === '*') {
    return Array.isArray(value) ? value.map((item) => changeAt(item, rest, change)) : value
  }
  if (!isRecord(value)) return value
  if (step === 'keys') {
    const members = Object.entries(value)
    return Object.fromEntries(
      members.map(([key, member]) => [key === 'dataset' ? key : change(key), member]),
    )
  }
  return step in value ? { ...value, [step]: changeAt(value[step], rest, change) } : value
}

/** The text of a copied undo step, so that undoing it brings nothing of the old ids back; none when it can't be read. */
export function stepWithNewIds(text: string, ids: NewIds): string | null {
  try {
    const step = JSON.parse(text) as HistoryEntry
    const fileName = (file: string) => ids.files.get(file) ?? file
    const whole = (file: string, content?: string | null) =>
      content ? withNewIds(file, content, ids) : content
    const files = step.files.map(({ rel, before, after }) => {
      const file = fileName(rel)
      return { rel: file, before: whole(file, before), after: whole(file, after) }
    })
    const keys = step.keys?.map((key) => keyWithNewIds(key, ids))
    const { transcriptId } = step.meta ?? {}
    const meta = { ...step.meta, transcriptId: ids.interviews.get(transcriptId as string) }
    return JSON.stringify({ ...step, files, keys, ...(meta.transcriptId && { meta }) })
  } catch {
    return null
  }
}

/** Each kept value is treated as the one member of its file. */
function keyWithNewIds(snapshot: HistoryKeySnapshot, ids: NewIds): HistoryKeySnapshot {
  const changed = { ...snapshot }
  for (const moment of ['before', 'after', 'restored'] as const) {
    if (!(moment in snapshot)) continue
    const file = { [snapshot.key]: snapshot[moment] }
    const [member] = Object.entries(renamed(snapshot.rel, file, ids) as object)
    if (member) [changed.key, changed[moment]] = member
  }
  return changed
}
