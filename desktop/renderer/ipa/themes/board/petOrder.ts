/** As they were sorted; those that never were come last. */
export function inOrder<Pet extends { id: string }>(
  pets: readonly Pet[],
  order: readonly string[],
): Pet[] {
  const places = new Map(order.map((id, place) => [id, place]))
  const placeOf = ({ id }: Pet) => places.get(id) ?? order.length
  return pets.toSorted((a, b) => placeOf(a) - placeOf(b))
}

/** Puts one id in another's place: after one that stood below it, and before one above. */
export function reordered(ids: readonly string[], moved: string, target: string): string[] {
  const place = ids.indexOf(target)
  return ids.filter((id) => id !== moved).toSpliced(place, 0, moved)
}
