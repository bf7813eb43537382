import { isRecord } from '../../store/jsonFiles'

/** For records that come from a file or from the page: each fault has a sentence of its own. */
export function assert(holds: unknown, refusal: string): asserts holds {
  if (!holds) throw new Error(refusal)
}

const RESERVED = ['__proto__', 'constructor', 'prototype']

/** Names that mean something else to a JavaScript object: no id, and no member of a record, may be one. */
const isReserved = (name: string): boolean => RESERVED.includes(name)

type Check<Value = unknown> = (value: unknown) => value is Value

export const isText = (value: unknown): value is string => typeof value === 'string'
export const isName = (value: unknown): value is string => isText(value) && value !== ''
/** An id under which a record can keep something. */
export const isFreeName = (value: unknown): value is string => isName(value) && !isReserved(value)
export const isFilled = (value: unknown): value is string => isText(value) && value.trim() !== ''
export const isFlag = (value: unknown): value is boolean => typeof value === 'boolean'
export const isCount = (value: unknown): value is number =>
  Number.isInteger(value) && Number(value) >= 0
export const isWithin = (value: unknown, lowest: number, highest: number): value is number =>
  typeof value === 'number' && lowest <= value && value <= highest

export const optional =
  <Value>(check: Check<Value>): Check<Value | undefined> =>
  (value): value is Value | undefined =>
    value === undefined || check(value)

export const listOf =
  <Value>(check: Check<Value>): Check<Value[]> =>
  (value): value is Value[] =>
    Array.isArray(value) && value.every(check)

export const isTexts = listOf(isText)

/** Holds for each id only once: make one for each list. */
export function distinct(check: Check<string> = isName): Check<string> {
  const seen = new Set<string>()
  return (id): id is string => {
    if (!check(id) || seen.has(id)) return false
    seen.add(id)
    return true
  }
}

/** Ids under which records can keep something, each once. */
export const isFreeNames = (value: unknown): value is string[] =>
  listOf(distinct(isFreeName))(value)

/** Records with an id of its own each. */
export const identified =
  (check: Check<string>): Check<{ id: string }[]> =>
  (value): value is { id: string }[] =>
    Array.isArray(value) &&
    listOf(distinct(check))(value.map((item) => (isRecord(item) ? item.id : undefined)))

/** A record of things by their ids. */
export const isByFreeName = (value: unknown): value is Record<string, unknown> =>
  isRecord(value) && Object.keys(value).every(isFreeName)

/** A record under free keys, none of which means something else to a JavaScript object. */
export const isKeyed = (value: unknown): value is Record<string, unknown> =>
  isRecord(value) && !Object.keys(value).some(isReserved)

export const recordOf =
  <Value>(check: Check<Value>): Check<Record<string, Value>> =>
  (value): value is Record<string, Value> =>
    isKeyed(value) && Object.values(value).every(check)

/** A record whose listed members hold. It may have others, and they are kept. */
export const fits =
  <Fields extends object>(
    checks: { readonly [Name in keyof Fields]: Check<Fields[Name]> },
  ): Check<Fields> =>
  (value): value is Fields =>
    isRecord(value) && Object.entries<Check>(checks).every(([name, check]) => check(value[name]))
