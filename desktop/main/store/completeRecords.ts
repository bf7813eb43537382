import type { EmptyRecords } from '../../shared/study/emptyRecords'
import { isRecord } from './jsonFiles'

/**
 * Gives records that were stored by an earlier version the fields that they lack. What is given stands in the
 * `EmptyRecords` of their file. Changes the content, which has only just been read.
 */
export function completeRecords<Content>(content: Content, empty: EmptyRecords<Content>): Content {
  for (const [place, fields] of Object.entries<object>(empty)) {
    const values = Object.entries(fields)
    for (const record of valuesAt(content, place)) {
      if (!isRecord(record)) continue
      for (const [name, value] of values) record[name] ??= structuredClone(value)
    }
  }
  return content
}

function valuesAt(content: unknown, place: string): unknown[] {
  let found = [content]
  for (const step of place ? place.split('.') : []) {
    found =
      step === '*'
        ? found.flatMap((value) => Object.values(Object(value)))
        : found.map((value) => (isRecord(value) ? value[step] : undefined))
  }
  return found
}
