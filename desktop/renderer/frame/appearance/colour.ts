import { contrast, hexText, mixInto, type Rgb, rgb } from '../../../shared/plain/colourMath'

/** Colours here are texts of the form #rrggbb. */

/** The colour that lies `share` (0 to 1) of the way from the first to the second. */
export const mix = (from: string, toward: string, share: number): string =>
  hexText(mixInto(rgb(toward), rgb(from), share))

export const contrastRatio = (first: string, second: string): number =>
  contrast(rgb(first), rgb(second))

/** The faintest edge that still stands out by 3:1 from all three papers. */
export function controlBorder(paper: string, raised: string, inset: string, ink: string): string {
  const [from, toward, ...others] = [paper, ink, raised, inset].map(rgb) as [Rgb, Rgb, ...Rgb[]]
  for (let hundredths = 30; hundredths < 96; hundredths++) {
    const border = mixInto(toward, from, hundredths / 100)
    if ([from, ...others].every((ground) => contrast(border, ground) >= 3)) return hexText(border)
  }
  return mix(paper, ink, 0.7)
}
