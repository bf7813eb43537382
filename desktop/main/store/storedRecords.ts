import { randomUUID } from 'node:crypto'

/** What every record of the analysis carries; times are ISO 8601 in UTC with milliseconds. */
interface Stamps {
  id: string
  created_at: string
  updated_at: string
}

export function newRecord<Fields extends object>(fields: Fields): Fields & Stamps {
  const id = randomUUID()
  const now = new Date().toISOString()
  // Twice: files are easier to read when each record begins with its id.
  return Object.assign({ id }, fields, { id, created_at: now, updated_at: now })
}

/** The record with what a patch gives, and changed now. */
export const patchRecord = <Stored extends Stamps>(
  stored: Stored,
  patch: Partial<Stored>,
): Stored => ({
  ...layOver(stored, patch),
  id: stored.id,
  created_at: stored.created_at,
  updated_at: new Date().toISOString(),
})

/** A field set to undefined counts as absent: spread over a record, it would erase what is stored. */
export function layOver<Stored extends object>(stored: Stored, patch: Partial<Stored>): Stored {
  const given = Object.entries(patch).filter(([, value]) => value !== undefined)
  return { ...stored, ...Object.fromEntries(given) }
}

/**
 * Records know themes by their names. Those that name the one name the other instead, and count as
 * changed now; none are answered when no record did.
 */
export function renameLinks<Stored extends Stamps>(
  records: readonly Stored[],
  field: keyof Stored,
  from: string,
  to: string,
): Stored[] | undefined {
  if (from === to || !records.some((record) => record[field] === from)) return undefined
  const updated_at = new Date().toISOString()
  return records.map((record) =>
    record[field] === from ? { ...record, [field]: to, updated_at } : record,
  )
}
