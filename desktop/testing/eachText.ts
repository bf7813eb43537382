/** What nobody writes: ids, times, kinds and colours, and what is copied from an interview. */
const NOT_WRITTEN =
  /^(?:id|at|date|time|timestamp|quote|source|speaker|transcript_title|discussed|words|audio_file|anonymised_.*|method|revision|status|part|signature|reviewedSource|color|.*([iI]ds?|_at|[kK]ind))$/

type TextFor = (text: string, field: string) => string

/**
 * A copy of stored records with other texts wherever somebody writes one. `field` is called as it is stored, after the
 * lists that it stands in: "themes.memo".
 */
export const eachText = <Value>(records: Value, textFor: TextFor): Value =>
  copied(records, textFor, '', '') as Value

function copied(part: unknown, textFor: TextFor, field: string, list: string): unknown {
  if (typeof part === 'string') return textFor(part, field)
  if (Array.isArray(part)) return part.map((each) => copied(each, textFor, field, `${field}.`))
  if (typeof part !== 'object' || part === null) return part
  return Object.fromEntries(
    Object.entries(part).map(([key, each]) => [
      key,
      NOT_WRITTEN.test(key) ? each : copied(each, textFor, list + key, list),
    ]),
  )
}
