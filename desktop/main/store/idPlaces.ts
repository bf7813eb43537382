import { isRecord } from './jsonFiles'

/**
 * Where ids stand in the content of a file: the names of fields, with "*" for every member of a list or an object,
 * "+" for the same where one at least is needed, and "keys" for the names under which an object keeps its members.
 */
export type Place = string

interface IdChange {
  /** The id that is to stand there; none when what it names is gone. */
  idFor(id: string): string | undefined
  /** What becomes of a record whose field has lost its id; without an answer, the record goes. */
  without?(record: Record<string, unknown>, field: string): unknown
}

export const changeIds = (content: unknown, places: readonly Place[], change: IdChange): unknown =>
  places.reduce((now, place) => changeAt(now, place.split('.'), change), content)

function changeAt(value: unknown, [step, ...rest]: string[], change: IdChange): unknown {
  if (step === undefined) return typeof value === 'string' ? change.idFor(value) : value
  if (step === '*' || step === '+') {
    const members = changeMembers(value, (member) => changeAt(member, rest, change))
    return step === '+' && sizeOf(value) > 0 && sizeOf(members) === 0 ? undefined : members
  }
  if (!isRecord(value)) return value
  if (step === 'keys') return changeKeys(value, change)
  if (!(step in value)) return value
  const changed = changeAt(value[step], rest, change)
  return changed === undefined ? change.without?.(value, step) : { ...value, [step]: changed }
}

const isThere = (member: unknown) => member !== undefined

const sizeOf = (value: unknown): number => Object.keys(Object(value)).length

function changeMembers(value: unknown, change: (member: unknown) => unknown): unknown {
  if (Array.isArray(value)) return value.map(change).filter(isThere)
  if (!isRecord(value)) return value
  const members = Object.entries(value).map(([key, member]) => [key, change(member)])
  return Object.fromEntries(members.filter(([, member]) => isThere(member)))
}

/** Under "dataset" stands what is about the whole study. */
function changeKeys(value: Record<string, unknown>, change: IdChange): unknown {
  const members = Object.entries(value).map(([key, member]) => [
    key === 'dataset' ? key : change.idFor(key),
    member,
  ])
  return Object.fromEntries(members.filter(([key]) => isThere(key)))
}
