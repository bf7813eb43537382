/*
 * Writes a cover as one SVG string, built up in layers from the board to the paper grain. The
 * cover id gives cloth and print, the phase gives the light, and the width sets how fine the
 * threads and fibres are. Gradients, patterns and filters are defined inside the string, under a
 * prefix of its own, so several pictures can stand in one document.
 */
import { onOneLine } from '../../../shared/plain/onOneLine'
import type { Phase } from '../../frame/timeOfDay'
import { CLOTHS, type CoverCloth, CREAM } from './cloths'
import { coverParts } from './coverParts'
import { fitLabel, textWidth } from './fitLabel'
import { gradient, LIGHTS } from './lights'
import { CLOTH_MATERIALS, FIBRES, GRAIN, type Noise, WEAVES } from './materials'
import { board, box, fill, lines, round } from './shapes'

interface CoverOptions {
  /** The researcher's own word for the study. */
  label?: string | null | undefined
  ribbon?: boolean | undefined
  /** Screen pixels. Threads and fibres are as fine on a large cover as on a small one. */
  width?: number | undefined
}

/**
 * Counts the pictures written since the module was loaded; coverSvg turns it into the prefix of
 * their ids.
 */
let pictures = 0

const ENTITIES: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
}
/**
 * One pass over the text, so the ampersand of a new entity isn't escaped again.
 */
const escapeText = (text: string): string =>
  text.replace(/[&<>"']/g, (character) => ENTITIES[character] as string)

/** A cloth-bound board of 120 by 80, its spine on the left, as a picture that needs nothing else. */
export function coverSvg(
  coverId: unknown,
  phase: Phase,
  { label, ribbon, width = 72 }: CoverOptions = {},
): string {
  const { cloth, print } = coverParts(coverId)
  const id = `kwc${(++pictures).toString(36)}`
  // Board units to one screen pixel. At 72 pixels it is 120 / 72, about 1.67, and at 240 it is
  // 0.5; widths below 24 count as 24, which keeps the threads from growing too coarse.
  const unit = 120 / Math.max(24, width)
  // A label of spaces alone becomes an empty string here, and so gets no plate.
  const words = label && onOneLine(label)
  // Later layers cover earlier ones. The weave lies over print and spine alike, ribbon and label
  // lie on the cloth, and light and grain come last so that they touch everything. An unknown
  // phase falls back to day.
  const layers = [
    board(cloth.ground),
    print.draw(cloth),
    fill(box(0, 0, 8, 80), cloth.deep),
    fill(box(8, 0, 0.9, 80), CREAM, 0.22),
    fill(box(2.2, 0, 0.6, 80), CREAM, 0.12),
    material(cloth, id, unit),
    ribbon ? silkRibbon(cloth) : '',
    words ? labelPlate(words) : '',
    (LIGHTS[phase] ?? LIGHTS.day)(`${id}l`),
    noise(GRAIN, `${id}g`, 101, unit),
  ]
  return (
    '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 120 80" preserveAspectRatio="xMidYMid slice" aria-hidden="true" focusable="false">' +
    `<clipPath id="${id}c"><rect width="120" height="80"/></clipPath>` +
    `<g clip-path="url(#${id}c)">${layers.join('')}</g></svg>`
  )
}

const sheen = gradient('linear', 'x1="0" y1="0" x2="1" y2="1"', '#fff', [
  [0.25, 0],
  [0.5, 0.1],
  [0.75, 0],
])

function material({ id: clothId }: CoverCloth, id: string, unit: number): string {
  const kind = CLOTH_MATERIALS[clothId]
  if (kind === 'wool' || kind === 'tweed') {
    // The seed comes from the cloth's place, so a cloth has the same fibres in every picture.
    // Places are 7 apart and noise adds the layer number, so no two cloths share a seed: place 4
    // gives 31 and 32 for two layers.
    const seed = 3 + 7 * CLOTHS.findIndex((cloth) => cloth.id === clothId)
    return noise(FIBRES[kind], `${id}f`, seed, unit)
  }
  const { period, light, shade, turn } = WEAVES[kind]
  // Linen has a period of 2.2 pixels: at a width of 72 its tile is 3.67 units and the band 1.65,
  // which is again 2.2 pixels on screen.
  const tile = round(period * unit)
  const band = round(0.45 * tile)
  const turned = turn ? ` patternTransform="rotate(${turn})"` : ''
  return (
    `<pattern id="${id}w" patternUnits="userSpaceOnUse" width="${tile}" height="${tile}"${turned}>` +
    fill(box(0, 0, tile, band), '#fff', light) +
    fill(box(tile - band, 0, band, tile), '#000', shade) +
    `</pattern>${board(`url(#${id}w)`)}` +
    (kind === 'silk' ? sheen(`${id}s`) : '')
  )
}

/**
 * Frequency is given per screen pixel and divided by the unit to fit the board: 1.3 at a width of
 * 72 becomes 0.78. Each layer has its own filter, and the tag must be unique within the picture.
 */
const noise = (layers: readonly Noise[], tag: string, seed: number, unit: number): string =>
  layers
    .map(
      ({ frequency, octaves, matrix, opacity }, layer) =>
        `<filter id="${tag}${layer}" filterUnits="userSpaceOnUse" x="0" y="0" width="120" height="80" color-interpolation-filters="sRGB">` +
        `<feTurbulence type="fractalNoise" baseFrequency="${round(frequency / unit)}" numOctaves="${octaves}" seed="${seed + layer}" stitchTiles="stitch"/>` +
        `<feColorMatrix values="${matrix}"/></filter>` +
        `<rect width="120" height="80" filter="url(#${tag}${layer})" opacity="${opacity}"/>`,
    )
    .join('')

function silkRibbon({ light }: CoverCloth): string {
  // Relative moves only, so one outline serves for the shadow and, slightly up and to the left,
  // for the ribbon itself. The two slanted moves cut the notch at its end.
  const outline = 'h6.8v23l-3.4 -3.4l-3.4 3.4z'
  return (
    fill(`M99.4 0.6${outline}`, '#000', 0.2) +
    fill(`M98.6 0${outline}`, light ? '#4a3f33' : CREAM) +
    lines('M100.4 0v20.5', '#fff', 0.5, light ? 0.12 : 0.4)
  )
}

/**
 * Centred on 64 and not 60, the middle of the cloth to the right of the 8 units of spine. The
 * inset is taken off all four sides, which puts the thin rim inside the plate.
 */
const plate = (inset: number, [width, height]: readonly [number, number], more: string) =>
  `<rect x="${round(64 - width / 2 + inset)}" y="${round(40 - height / 2 + inset)}" width="${round(width - 2 * inset)}" height="${round(height - 2 * inset)}" ${more}/>`

function labelPlate(words: string): string {
  const { text, size } = fitLabel(words)
  // Fieldwork at size 17 is about 74.1 wide, so its plate is 92.1 by 28. The cap of 100 keeps the
  // plate between 14 and 114, clear of the spine and the right edge.
  const area = [Math.min(100, textWidth(text, size) + 18), size + 11] as const
  return (
    `<g transform="translate(0.8 1.2)">${plate(0, area, 'rx="2" fill="#000" fill-opacity="0.18"')}</g>` +
    plate(0, area, `rx="2" fill="${CREAM}"`) +
    plate(
      2.2,
      area,
      'rx="1.2" fill="none" stroke="#3b352a" stroke-opacity="0.38" stroke-width="0.7"',
    ) +
    `<text x="64" y="${round(40 + 0.34 * size)}" text-anchor="middle" font-family="'Iowan Old Style', Palatino, Georgia, serif" font-size="${size}" fill="#2b2a26">${escapeText(text)}</text>`
  )
}
