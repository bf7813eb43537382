import { contrastRatio, mix } from '../frame/appearance/colour'

const HEX = /^#[0-9a-f]{6}$/i

/** A colour as text that can be read: as much of the ink in it as that takes. */
export function readableOn(colour: string, surface: string, ink: string, least = 4.5): string {
  if (![colour, surface, ink].every((each) => HEX.test(each))) return ink
  for (let step = 0; step <= 20; step++) {
    const mixed = mix(colour, ink, step / 20)
    if (contrastRatio(mixed, surface) >= least) return mixed
  }
  return ink
}
