/*
 * Stores which pseudonym replaces which real value in a project. Adding and updating trim first,
 * then check length and duplicates, and write last, so a refused entry changes nothing. A real
 * value stands once in each project, with letter case counting, while several may share a
 * pseudonym.
 */
import { randomUUID } from 'node:crypto'
import { has } from '../../shared/plain/has'
import { PSEUDONYM_CATEGORIES } from '../../shared/pseudonyms/pseudonymCategories'
import type { NewPseudonym, PseudonymEntry } from '../../shared/study/projectRecords'
import { deleteRow, getDb } from './database'

/** The earliest created first. */
export const listPseudonyms = (projectId: string): PseudonymEntry[] =>
  getDb()
    .prepare('SELECT * FROM pseudonym_map WHERE project_id = ? ORDER BY created_at, rowid')
    .all(projectId) as PseudonymEntry[]

const getPseudonym = (entryId: string): PseudonymEntry | undefined =>
  getDb().prepare('SELECT * FROM pseudonym_map WHERE id = ?').get(entryId) as
    | PseudonymEntry
    | undefined

/** Characters. A longer entry could not be looked for, and would hold up all the others. */
const LONGEST_NAME = 200

function refuseLong(...texts: (string | undefined)[]): void {
  // Absent and empty texts pass; whether they are allowed is for the caller to decide. Exactly 200
  // characters are still accepted.
  if (texts.some((text) => text && text.length > LONGEST_NAME)) {
    throw new Error(
      `A name can have ${LONGEST_NAME} characters at most. Enter only the words that could identify someone.`,
    )
  }
}

/**
 * Expects a trimmed value, as the stored ones are: " Ada" would not be found beside "Ada".
 */
function refuseKnown(projectId: string, realValue: string): void {
  const known = getDb()
    .prepare('SELECT 1 FROM pseudonym_map WHERE project_id = ? AND real_value = ?')
    .get(projectId, realValue)
  if (known) throw new Error(`"${realValue}" is already in the replacement map.`)
}

export function addPseudonym(projectId: string, input: NewPseudonym): PseudonymEntry {
  const realValue = input.real_value?.trim()
  const pseudonym = input.pseudonym?.trim()
  if (!realValue || !pseudonym) {
    throw new Error('Both the real value and its pseudonym are required.')
  }
  refuseLong(realValue, pseudonym)
  refuseKnown(projectId, realValue)
  const id = randomUUID()
  // An absent category is treated like an unknown one.
  const category = has(PSEUDONYM_CATEGORIES, input.category) ? input.category : 'other'
  getDb()
    .prepare(
      `INSERT INTO pseudonym_map (id, project_id, real_value, pseudonym, category, notes)
     VALUES (?, ?, ?, ?, ?, ?)`,
    )
    .run(id, projectId, realValue, pseudonym, category, input.notes?.trim() ?? '')
  return getPseudonym(id) as PseudonymEntry
}

/** An empty value or an unknown category keeps what is stored; empty notes clear them. */
export function updatePseudonym(entryId: string, patch: Partial<NewPseudonym>): void {
  const entry = getPseudonym(entryId)
  if (!entry) throw new Error('Replacement entry not found.')
  // Checks the patch alone, not the stored texts, so an entry's notes or category can be changed
  // whatever the length of its names.
  refuseLong(patch.real_value?.trim(), patch.pseudonym?.trim())
  const realValue = patch.real_value?.trim() || entry.real_value
  // Asked only for a new value, since the entry would otherwise find its own row and refuse
  // itself.
  if (realValue !== entry.real_value) refuseKnown(entry.project_id, realValue)
  // All four columns are written each time. `||` lets a blank name fall back to the stored one,
  // while `??` on the notes falls back only when they are absent, so '' clears them.
  getDb()
    .prepare(
      'UPDATE pseudonym_map SET real_value = ?, pseudonym = ?, category = ?, notes = ? WHERE id = ?',
    )
    .run(
      realValue,
      patch.pseudonym?.trim() || entry.pseudonym,
      has(PSEUDONYM_CATEGORIES, patch.category) ? patch.category : entry.category,
      patch.notes?.trim() ?? entry.notes,
      entryId,
    )
}

/**
 * For callers that have only the entry's id; null when there is no such entry.
 */
export const pseudonymProject = (entryId: string): string | null =>
  getPseudonym(entryId)?.project_id ?? null

export function removePseudonym(entryId: string): void {
  deleteRow('pseudonym_map', entryId)
}
