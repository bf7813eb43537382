/**
 * Looks items up by id; where two share an id, the later one stays.
 */
export const byId = <Item extends { id: string }>(
  items: readonly Item[] = [],
): ReadonlyMap<string, Item> => new Map(items.map((item) => [item.id, item]))
