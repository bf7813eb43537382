import { type MadeToken, parseCatToken, parseMadeToken } from '../../shared/avatars/avatarTokens'
import * as layer from './avatarLayers'
import { isAvatarId, VARIANTS } from './avatarPresets'
import { makeCat } from './catArt'
import { type Cells, cellAt, lay, neighbours, paint, toGrid } from './cells'
import type { PixelGrid } from './drawGrid'
import { BASE32 } from './personBase'
import { FINE_PARTS, type FinePart } from './personParts'
import { scale2x } from './scale2x'

const HAIR_LAYERS = new Set(Object.values(layer.MADE_HAIR))
const COVER_LAYERS = new Set(Object.values(layer.MADE_COVER))

/** In the order in which they are laid on; glasses last. */
const ACCESSORIES = [
  'freckles',
  'earrings',
  'necklace',
  'bowtie',
  'headband',
  'headphones',
  'flower',
  'pencil',
] as const satisfies readonly FinePart[]

function madeLayers(parts: MadeToken): PixelGrid[] {
  const has = (extra: MadeToken['also'][number]) => parts.also.includes(extra)
  const chosen: [isWorn: boolean, layer: PixelGrid][] = [
    [true, layer.MADE_HAIR[parts.hair]],
    [has('aid'), layer.HEARING_AID],
    [parts.cover !== 'none', parts.cover === 'none' ? layer.BALD : layer.MADE_COVER[parts.cover]],
    [has('beard'), layer.BEARD],
    [has('moustache'), layer.MOUSTACHE],
    [has('scarf'), layer.NECK_SCARF],
    [has('glasses'), layer.GLASSES],
  ]
  return chosen.filter(([isWorn]) => isWorn).map(([, worn]) => worn)
}

type Outfit = {
  hair?: PixelGrid
  covers: PixelGrid[]
  /** Beard and neck scarf. */
  doubled: PixelGrid[]
  parts: FinePart[]
}

/** Rows of a coarse layer above the band of a hat. */
const UNDER_HAT = 4

/** A headscarf hides all hair, a hat what is above its band: no curls stand out over either. */
function visibleHair(hair: PixelGrid | undefined, covers: readonly PixelGrid[]) {
  if (covers.includes(layer.HEADSCARF)) return undefined
  const hasHat = covers.includes(layer.BEANIE) || covers.includes(layer.TURBAN)
  return hasHat ? hair?.map((row, y) => (y < UNDER_HAT ? '' : row)) : hair
}

function outfit(layers: readonly PixelGrid[], extras: MadeToken['also']): Outfit {
  const covers = layers.filter((one) => COVER_LAYERS.has(one))
  const marked = (mark: PixelGrid, part: FinePart) => (layers.includes(mark) ? [part] : [])
  return {
    hair: visibleHair(
      layers.find((one) => HAIR_LAYERS.has(one)),
      covers,
    ),
    covers,
    doubled: layers.filter((one) => one === layer.BEARD || one === layer.NECK_SCARF),
    parts: [
      ...marked(layer.HEARING_AID, 'aid'),
      ...marked(layer.MOUSTACHE, 'moustache'),
      ...ACCESSORIES.filter((part) => extras.includes(part)),
      ...marked(layer.GLASSES, 'glasses'),
    ],
  }
}

function outfitOf(token: unknown): Outfit | undefined {
  if (isAvatarId(token)) return outfit(VARIANTS[token].layers, [])
  const parts = parseMadeToken(token)
  return parts ? outfit(madeLayers(parts), parts.also) : undefined
}

/** A dark edge all around, and a light line under the top edge on the side of the light. */
const shadedHair = (hair: Cells): Cells =>
  hair.map((row, y) =>
    row.map((letter, x) => {
      if (letter !== 'h' && letter !== 'd') return letter
      if (neighbours(hair, x, y).includes('.')) return 'E'
      const isUnderEdge = cellAt(hair, x, y - 1) === '.' || cellAt(hair, x, y - 2) === '.'
      return x < 16 && isUnderEdge ? 'H' : letter
    }),
  )

const EARS = [
  { zone: [3, 4, 5], outline: [2, 3, 4] },
  { zone: [26, 27, 28], outline: [27, 28, 29] },
]

/** Takes away the ears' outline where hair or a cover hangs over them. */
function hideEarsUnder(covers: readonly Cells[], person: Cells): void {
  const isCovered = (x: number, y: number) =>
    'hdEH'.includes(cellAt(person, x, y)) || covers.some((cover) => cellAt(cover, x, y) !== '.')
  for (const { zone, outline } of EARS) {
    const isHidden = [13, 14, 15, 16, 17, 18].some((y) => zone.some((x) => isCovered(x, y)))
    if (!isHidden) continue
    for (const row of person.slice(12, 20)) {
      for (const x of outline) if (row[x] === 'k') row[x] = '.'
    }
  }
}

function makePerson({ hair, covers, doubled, parts }: Outfit): Cells {
  const person = BASE32.map((row) => [...row])
  if (hair?.length) lay(person, shadedHair(scale2x(hair)))
  const enlarged = covers.map(scale2x)
  hideEarsUnder(enlarged, person)
  // A hearing aid sits behind the ear: covers, scarves and glasses go over it.
  if (parts.includes('aid')) paint(person, FINE_PARTS.aid)
  for (const cover of enlarged) lay(person, cover)
  for (const one of doubled) lay(person, scale2x(one))
  for (const part of parts) if (part !== 'aid') paint(person, FINE_PARTS[part])
  return person
}

const MOST_KEPT = 300
const fineCache = new Map<string, PixelGrid>()

/** The picture of a token without its pupils and brows; none for a text that is no token. */
export function fineGrid(token: string): PixelGrid | undefined {
  const kept = fineCache.get(token)
  if (kept) return kept
  const cat = parseCatToken(token)
  const worn = cat ? undefined : outfitOf(token)
  const cells = cat ? makeCat(cat) : worn && makePerson(worn)
  if (!cells) return undefined
  const grid = toGrid(cells)
  if (fineCache.size > MOST_KEPT) fineCache.clear()
  fineCache.set(token, grid)
  return grid
}
