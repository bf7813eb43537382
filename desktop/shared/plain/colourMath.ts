/** Red, green and blue, each 0 to 255. */
export type Rgb = readonly [red: number, green: number, blue: number]

const SAGE: Rgb = [95, 116, 87]

/** Hex digits without "#", two for each channel and perhaps two for alpha; none for any other text. */
function hexDigits(colour: string): string | undefined {
  const digits = colour.trim().replace('#', '')
  if (/^[\da-f]{3}$/i.test(digits)) return digits.replace(/./g, '$&$&')
  return /^(?:[\da-f]{6}|[\da-f]{8})$/i.test(digits) ? digits : undefined
}

/** Reads hex colours, and texts with three numbers such as "rgb(1, 2, 3)"; sage for anything else. */
export function rgb(colour: string): Rgb {
  const digits = hexDigits(colour)
  const channels = digits
    ? [0, 2, 4].map((at) => Number.parseInt(digits.slice(at, at + 2), 16))
    : (colour.match(/\d*\.?\d+/g) ?? []).map(Number)
  const [red, green, blue] = channels
  return red === undefined || green === undefined || blue === undefined ? SAGE : [red, green, blue]
}

/** How bright a colour looks, 0 to 1, as accessibility guidelines measure it. */
export function luminance([red, green, blue]: Rgb): number {
  const linear = (channel: number) => {
    const part = channel / 255
    return part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4
  }
  return 0.2126 * linear(red) + 0.7152 * linear(green) + 0.0722 * linear(blue)
}

/** 1 for the same brightness, up to 21 for black on white. */
export function contrast(first: Rgb, second: Rgb): number {
  const [one, other] = [luminance(first), luminance(second)]
  return (Math.max(one, other) + 0.05) / (Math.min(one, other) + 0.05)
}

/** The first colour mixed into the second; its weight is 0 to 1. */
export function mixInto(colour: Rgb, ground: Rgb, weight: number): Rgb {
  const channel = (index: 0 | 1 | 2) =>
    Math.round(colour[index] * weight + ground[index] * (1 - weight))
  return [channel(0), channel(1), channel(2)]
}

export const hexText = (colour: Rgb): string =>
  `#${colour.map((channel) => channel.toString(16).padStart(2, '0')).join('')}`

/** A colour of 3 or 6 hex digits as #rrggbb; none for any other text. */
export function plainHex(colour: string): string | undefined {
  const digits = hexDigits(colour)
  return digits?.length === 6 ? `#${digits.toLowerCase()}` : undefined
}
