import { byId } from '../../shared/plain/byId'

type Identified = { id: string }

const indexes = new WeakMap<readonly Identified[], ReadonlyMap<string, Identified>>()

/** The record with this id. A list is gone through once, however many records are looked up in it. */
export function recordIn<Item extends Identified>(
  list: readonly Item[] | undefined,
  id: string | undefined,
): Item | undefined {
  if (!list || id === undefined) return undefined
  const index = indexes.get(list) ?? byId(list)
  indexes.set(list, index)
  return index.get(id) as Item | undefined
}
