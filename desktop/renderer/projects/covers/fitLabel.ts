const WIDTHS: [characters: RegExp, width: number][] = [
  [/[mwMW]/, 0.8],
  [/[A-Z]/, 0.66],
  [/[ijlrtf.,'’]/, 0.3],
  [/ /, 0.26],
]

const widthOf = (character: string) =>
  WIDTHS.find(([characters]) => characters.test(character))?.[1] ?? 0.5

/** About how wide a text stands: a picture is written before any font can be asked. */
export const textWidth = (text: string, size: number): number =>
  Array.from(text).reduce((sum, character) => sum + widthOf(character), 0) * size

const SMALLEST = 12.5

/** The text and size that fit a label plate: smaller letters first, then fewer. */
export function fitLabel(text: string, width = 84): { text: string; size: number } {
  let size = 17
  while (size > SMALLEST && textWidth(text, size) > width) size -= 0.5
  if (textWidth(text, size) <= width) return { text, size }
  const characters = Array.from(text)
  const shortened = () => `${characters.join('').trimEnd()}…`
  while (characters.length > 1 && textWidth(shortened(), size) > width) characters.pop()
  return { text: shortened(), size }
}
