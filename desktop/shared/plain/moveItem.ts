/** A list in which one item has changed places with its neighbour: the same list where there is none. */
export function moveItem<Item extends { id: string }>(
  items: Item[],
  id: string,
  step: -1 | 1,
): Item[] {
  const from = items.findIndex((item) => item.id === id)
  const [item, neighbour] = [items[from], items[from + step]]
  return item && neighbour ? items.with(from, neighbour).with(from + step, item) : items
}
