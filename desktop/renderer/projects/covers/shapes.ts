/** A number as a picture holds it. */
export const round = (value: number): number => Math.round(value * 100) / 100 + 0

type Point = readonly [x: number, y: number]

/** Numbers from a first one on, while they stay below an end. */
export const steps = (start: number, step: number, end: number): number[] =>
  Array.from({ length: Math.ceil((end - start) / step) }, (_, index) => start + index * step)

export const polyline = (points: readonly Point[]): string =>
  `M${points.map(([x, y]) => `${round(x)} ${round(y)}`).join('L')}`

export const box = (x: number, y: number, width: number, height: number): string =>
  `M${round(x)} ${round(y)}h${round(width)}v${round(height)}h${round(-width)}z`

export function disc(x: number, y: number, radius: number): string {
  const [r, across] = [round(radius), round(2 * radius)]
  return `M${round(x - radius)} ${round(y)}a${r} ${r} 0 1 0 ${across} 0a${r} ${r} 0 1 0 ${-across} 0z`
}

/** An ellipse turned about its centre, in degrees. */
export function leaf([x, y]: Point, [long, short]: Point, turn: number): string {
  const angle = (turn * Math.PI) / 180
  const [dx, dy] = [long * Math.cos(angle), long * Math.sin(angle)]
  const arc = `a${long} ${short} ${turn} 1 0 `
  const [across, down] = [round(2 * dx), round(2 * dy)]
  return `M${round(x - dx)} ${round(y - dy)}${arc}${across} ${down}${arc}${-across} ${-down}z`
}

const faint = (name: string, opacity: number) => (opacity < 1 ? ` ${name}="${round(opacity)}"` : '')

export const fill = (path: string, colour: string, opacity = 1): string =>
  `<path d="${path}" fill="${colour}"${faint('fill-opacity', opacity)}/>`

/** Straight lines, cut off where they end. */
export const lines = (path: string, colour: string, width: number, opacity = 1): string =>
  `<path d="${path}" fill="none" stroke="${colour}" stroke-width="${width}"${faint('stroke-opacity', opacity)}/>`

/** A drawn line, with round ends and corners. */
export const stroke = (path: string, colour: string, width: number, opacity = 1): string =>
  lines(path, colour, width, opacity).replace(
    '/>',
    ' stroke-linecap="round" stroke-linejoin="round"/>',
  )

/** The whole board in one colour, pattern or gradient. */
export const board = (paint: string, opacity = 1): string =>
  `<rect width="120" height="80" fill="${paint}"${faint('fill-opacity', opacity)}/>`
