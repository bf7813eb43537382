/** A revision keeps what it replaces, archived where it stands, and adds its successor at the end. */
export const archiveForSuccessor = <Item extends { id: string; archived?: boolean }>(
  items: readonly Item[],
  replaced: readonly string[],
  successor: Item,
): Item[] => [
  ...items.map((item) => (replaced.includes(item.id) ? { ...item, archived: true } : item)),
  successor,
]
