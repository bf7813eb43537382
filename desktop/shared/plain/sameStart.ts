/** The characters of a text, or its paragraphs. */
export type Parts = string | readonly string[]

/** How many characters or paragraphs two texts begin with in common. */
export function sameStart(one: Parts, other: Parts): number {
  let length = 0
  while (length < one.length && one[length] === other[length]) length++
  return length
}
