/** Colours here are texts of the form #rrggbb. */

const channels = (colour: string) =>
  [1, 3, 5].map((start) => Number.parseInt(colour.slice(start, start + 2), 16))

/** The colour that lies `share` (0 to 1) of the way from the first to the second. */
export function mix(from: string, toward: string, share: number): string {
  const target = channels(toward)
  const mixed = channels(from).map((channel, index) =>
    Math.round(channel * (1 - share) + (target[index] ?? 0) * share),
  )
  return `#${mixed.map((channel) => channel.toString(16).padStart(2, '0')).join('')}`
}

function luminance(colour: string): number {
  const [red = 0, green = 0, blue = 0] = channels(colour).map((channel) => {
    const part = channel / 255
    return part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4
  })
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue
}

export function contrastRatio(first: string, second: string): number {
  const [darker = 0, lighter = 0] = [luminance(first), luminance(second)].sort((a, b) => a - b)
  return (lighter + 0.05) / (darker + 0.05)
}

/** The faintest edge that still stands out by 3:1 from all three papers. */
export function controlBorder(paper: string, raised: string, inset: string, ink: string): string {
  for (let hundredths = 30; hundredths < 96; hundredths++) {
    const border = mix(paper, ink, hundredths / 100)
    if ([paper, raised, inset].every((ground) => contrastRatio(border, ground) >= 3)) return border
  }
  return mix(paper, ink, 0.7)
}
