/** A list with one of its items changed: the same list once that item is gone. */
export const changeById = <Item extends { id: string }>(
  items: Item[],
  id: string,
  change: (item: Item) => Partial<Item>,
): Item[] =>
  items.some((item) => item.id === id)
    ? items.map((item) => (item.id === id ? { ...item, ...change(item) } : item))
    : items
