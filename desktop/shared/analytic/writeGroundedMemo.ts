import type { AnalyticState } from './analyticState'

/** Writes a memo back to the item it belongs to, by its key in the library. */
export function writeGroundedMemo(
  state: AnalyticState,
  key: string,
  { text, question }: { text?: string; question?: string },
): AnalyticState {
  if (state.method !== 'grounded_theory') {
    throw new Error('Memos belong to a grounded theory study.')
  }
  const colon = key.indexOf(':')
  const kind = colon < 0 ? key : key.slice(0, colon)
  const id = key.slice(colon + 1)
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

const NO_ITEM =
  'This memo’s original item is no longer available. Your other writing has been kept.'

function withMemo<Item extends { id: string; memo: string }>(
  items: readonly Item[],
  id: string,
  writing: Partial<Item>,
): Item[] {
  if (!items.some((item) => item.id === id)) throw new Error(NO_ITEM)
  const written = Object.entries(writing).filter(([, text]) => text !== undefined)
  return items.map((item) => (item.id === id ? { ...item, ...Object.fromEntries(written) } : item))
}
