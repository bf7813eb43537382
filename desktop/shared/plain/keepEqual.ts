/**
 * The later value, with every part that equals the earlier one taken from there. A copy from the main process
 * then changes only where something changed, and the page draws no more than that.
 */
export function keepEqual<Value>(earlier: unknown, later: Value): Value {
  if (Object.is(earlier, later)) return later
  if (!isObject(earlier) || !isObject(later) || Array.isArray(earlier) !== Array.isArray(later)) {
    return later
  }
  const names = Object.keys(later)
  const counterpart = counterpartsIn(earlier)
  const kept = names.map((name) => keepEqual(counterpart(name, later[name]), later[name]))
  const isEqual =
    names.length === Object.keys(earlier).length &&
    names.every((name, index) => name in earlier && Object.is(earlier[name], kept[index]))
  if (isEqual) return earlier as Value
  if (Array.isArray(later)) return kept as Value
  return Object.fromEntries(names.map((name, index) => [name, kept[index]])) as Value
}

/** What a part is compared with: in a list of records the one with the same id, wherever it stood. */
function counterpartsIn(earlier: Record<string, unknown>) {
  let records: Map<unknown, unknown> | undefined
  return (name: string, part: unknown): unknown => {
    const inPlace = earlier[name]
    if (!Array.isArray(earlier) || idOf(part) === idOf(inPlace)) return inPlace
    records ??= new Map(earlier.map((record) => [idOf(record), record]))
    return records.get(idOf(part))
  }
}

const idOf = (part: unknown) => (isObject(part) ? part.id : undefined)

const isObject = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null
