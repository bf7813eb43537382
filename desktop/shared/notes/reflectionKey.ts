/** What the key of a waiting reflection says, unless it is the id of the interview that it is about. */
interface ReflectionKey {
  /** The studio and its stage, as the key begins. */
  place: string
  /** The theme or category in hand there; without one, the interview that was open. */
  inHand: string
}

export function readReflectionKey(key: string): ReflectionKey | undefined {
  const [, place, inHand] = /^(reflection:[^:]*:[^:]*:)(.*)$/s.exec(key) ?? []
  return place !== undefined && inHand !== undefined ? { place, inHand } : undefined
}
