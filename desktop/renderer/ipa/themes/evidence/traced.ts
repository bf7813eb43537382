/** A place on the map of a group theme: a personal theme, a turn of it, or a passage or the notes on that turn. */
export interface Traced {
  petName: string
  turnKey?: string
  /** Of the passage, or "notes". */
  passageId?: string
}

/** Whether a place steps back while another one is traced: what leads to that, and what is behind it, stays. */
export function stepsBack(place: Traced, traced: Traced | undefined): boolean {
  if (!traced) return false
  if (place.petName !== traced.petName) return true
  const isOther = (key: 'turnKey' | 'passageId') =>
    Boolean(place[key] && traced[key] && place[key] !== traced[key])
  return isOther('turnKey') || isOther('passageId')
}

export const isSamePlace = (one: Traced, other: Traced | undefined): boolean =>
  one.petName === other?.petName &&
  one.turnKey === other.turnKey &&
  one.passageId === other.passageId
