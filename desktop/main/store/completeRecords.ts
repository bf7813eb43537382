import type { EmptyRecords } from '../../shared/study/emptyRecords'
import { isRecord } from './jsonFiles'

/**
 * Gives records that were stored by an earlier version the fields that they lack. What is given stands in the
 * `EmptyRecords` of their file. Changes the content, which has only just been read.
 */
export function completeRecords<Content>(content: Content, empty: EmptyRecords<Content>): Content {
  for (const [place, fields] of Object.entries<object>(empty)) {
    for (const record of recordsAt(content, place ? place.split('.') : [])) {
      for (const [name, value] of Object.entries(fields)) record[name] ??= structuredClone(value)
    }
  }
  return content
}

function recordsAt(value: unknown, [step, ...rest]: string[]): Record<string, unknown>[] {
  if (step === undefined) return isRecord(value) ? [value] : []
  const within = step === '*' ? Object.values(Object(value)) : isRecord(value) ? [value[step]] : []
  return within.flatMap((member) => recordsAt(member, rest))
}
