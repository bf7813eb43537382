/*
 * Reads or replaces one memo, found by the key of its row in the library. Both directions split
 * the key alike and look the item up by kind and id. Reading gives undefined for a missing item,
 * whereas writing throws, so that text is not dropped silently. A write returns a new state and
 * leaves the given one as it was.
 */
import type { AnalyticState } from './analyticState'

/** What a memo says now, by its key in the library; nothing once its item is gone. */
export function readGroundedMemo(
  { comparisons, categories, relations, sampling }: AnalyticState,
  key: string,
): { text: string; question?: string } | undefined {
  if (key === 'sampling') return { text: sampling }
  const [kind, id] = partsOf(key)
  const find = <Item extends { id: string }>(items: readonly Item[]) =>
    items.find((item) => item.id === id)
  const comparison = kind === 'comparison' ? find(comparisons) : undefined
  if (comparison) return { text: comparison.memo, question: comparison.question }
  const item =
    kind === 'category' ? find(categories) : kind === 'relationship' ? find(relations) : undefined
  return item && { text: item.memo }
}

/** Writes a memo back to the item it belongs to, by its key in the library. */
export function writeGroundedMemo(
  state: AnalyticState,
  key: string,
  { text, question }: { text?: string; question?: string },
): AnalyticState {
  if (state.method !== 'grounded_theory') {
    throw new Error('Memos belong to a grounded theory study.')
  }
  const [kind, id] = partsOf(key)
  // Only undefined counts as no question, so even an empty one is refused for other kinds.
  if (question !== undefined && kind !== 'comparison') {
    throw new Error('This memo has no comparison question.')
  }
  switch (kind) {
    case 'sampling':
      return { ...state, sampling: text ?? state.sampling }
    case 'category':
      return { ...state, categories: withMemo(state.categories, id, { memo: text }) }
    case 'relationship':
      return { ...state, relations: withMemo(state.relations, id, { memo: text }) }
    case 'comparison':
      return { ...state, comparisons: withMemo(state.comparisons, id, { memo: text, question }) }
    default:
      throw new Error(NO_ITEM)
  }
}

/** An id can have colons of its own. */
function partsOf(key: string): [kind: string, id: string] {
  // Only the first colon separates: "comparison:a:b" gives "comparison" and "a:b". Without a colon
  // the index is -1, and "sampling" comes back as both kind and id.
  const colon = key.indexOf(':')
  return [colon < 0 ? key : key.slice(0, colon), key.slice(colon + 1)]
}

const NO_ITEM =
  'This memo’s original item is no longer available. Your other writing has been kept.'

function withMemo<Item extends { id: string; memo: string }>(
  items: readonly Item[],
  id: string,
  writing: Partial<Item>,
): Item[] {
  if (!items.some((item) => item.id === id)) throw new Error(NO_ITEM)
  // Fields that were not passed are dropped, or they would overwrite what the item has. An empty
  // text stays in and clears the memo.
  const written = Object.entries(writing).filter(([, text]) => text !== undefined)
  return items.map((item) => (item.id === id ? { ...item, ...Object.fromEntries(written) } : item))
}
