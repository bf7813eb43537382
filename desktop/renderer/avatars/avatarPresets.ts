/*
 * Describes each preset twice under the same id: once as the parts of a made token, and once as
 * the layers, colours and words it is drawn and named with. The ids are taken from the first
 * table, and the type of the second demands an entry for each of them. Nothing compares the
 * contents, so a change of hair, top or tone in one table has to be made in the other by hand. A
 * preset's spoken label draws on both: its words from the second table, its tone from the first.
 */
import type { MadeToken } from '../../shared/avatars/avatarTokens'
import { type HAIR, TOPS, type ToneKey } from './avatarColours'
import * as layer from './avatarLayers'
import type { PixelGrid } from './drawGrid'

/**
 * The values go by position, and two colours are among them: the cover's stands before the extras,
 * the top's after. The cover colour counts even when the cover is "none", since a neck scarf uses
 * it: the fifteenth preset has "none", "clay" and a scarf, which makes a clay scarf over an amber
 * top.
 */
export const madeParts = (
  tone: number,
  hair: MadeToken['hair'],
  hairColour: MadeToken['hairColour'],
  cover: MadeToken['cover'],
  coverColour: MadeToken['coverColour'],
  also: MadeToken['also'],
  top: MadeToken['top'],
): MadeToken => ({ tone, hair, hairColour, cover, coverColour, also, top })

/** The made token closest to each preset: where its maker starts, and what its tone is called. */
export const PRESET_PARTS = {
  'participant-avatar-01': madeParts(2, 'short', 'darkBrown', 'none', 'sage', [], 'sage'),
  'participant-avatar-02': madeParts(4, 'long', 'auburn', 'none', 'blue', [], 'blue'),
  'participant-avatar-03': madeParts(8, 'curly', 'black', 'none', 'amber', [], 'amber'),
  'participant-avatar-04': madeParts(6, 'bun', 'brown', 'none', 'purple', [], 'purple'),
  'participant-avatar-05': madeParts(0, 'none', 'blond', 'beanie', 'blue', [], 'rose'),
  'participant-avatar-06': madeParts(1, 'fringe', 'blond', 'none', 'grey', [], 'grey'),
  'participant-avatar-07': madeParts(3, 'short', 'grey', 'none', 'sage', ['glasses'], 'sage'),
  'participant-avatar-08': madeParts(7, 'none', 'black', 'headscarf', 'blue', [], 'slate'),
  'participant-avatar-09': madeParts(9, 'coily', 'black', 'none', 'teal', [], 'teal'),
  'participant-avatar-10': madeParts(10, 'locs', 'black', 'none', 'clay', [], 'clay'),
  'participant-avatar-11': madeParts(11, 'braids', 'black', 'none', 'sage', [], 'sage'),
  'participant-avatar-12': madeParts(5, 'cropped', 'black', 'none', 'grey', ['beard'], 'grey'),
  'participant-avatar-13': madeParts(3, 'none', 'darkBrown', 'none', 'blue', ['moustache'], 'blue'),
  'participant-avatar-14': madeParts(0, 'wavy', 'auburn', 'none', 'purple', [], 'purple'),
  'participant-avatar-15': madeParts(4, 'short', 'darkBrown', 'none', 'clay', ['scarf'], 'amber'),
  'participant-avatar-16': madeParts(6, 'long', 'brown', 'none', 'rose', ['glasses'], 'rose'),
}

/**
 * Taken from the keys above, so a new preset there makes `VARIANTS` fail to compile until it has
 * an entry too.
 */
type AvatarId = keyof typeof PRESET_PARTS

/**
 * Looks only at the table's own keys. With `in`, an inherited name such as "toString" would pass
 * as a preset. An id outside the table, such as "participant-avatar-17", is refused.
 */
export const isAvatarId = (value: unknown): value is AvatarId =>
  typeof value === 'string' && Object.hasOwn(PRESET_PARTS, value)

type Preset = {
  /**
   * Keys count from one, while the number in `PRESET_PARTS` counts from zero: "tone03" here goes
   * with 2 there. Both must change together, or the picture and the spoken tone will differ.
   */
  tone: ToneKey
  /**
   * A preset with a cover lists only the cover's layer, with no separate hair. Any hair that
   * shows, as under the beanie, is part of that layer.
   */
  layers: readonly PixelGrid[]
  /**
   * A key of `HAIR`, not of the hair colours a made token can have. That is why the thirteenth
   * preset can have "slate" here and "darkBrown" in its parts.
   */
  hair: keyof typeof HAIR
  top: MadeToken['top']
  /** Colours; the top's where there is none. */
  cap?: string
  /**
   * Colours a headscarf as well as a neck scarf, since both are drawn with the same letters. The
   * eighth preset sets it to keep a blue headscarf over a slate top.
   */
  scarf?: string
  /**
   * Ends with the top and says nothing of the tone, because `avatarLabel` adds ", … skin tone"
   * after it.
   */
  label: string
}

const { SHORT, LONG, GLASSES, NECK_SCARF } = layer

/** A preset is always drawn from here. */
export const VARIANTS: Record<AvatarId, Preset> = {
  'participant-avatar-01': {
    tone: 'tone03',
    layers: [SHORT],
    hair: 'darkBrown',
    top: 'sage',
    label: 'Short dark hair, sage top',
  },
  'participant-avatar-02': {
    tone: 'tone05',
    layers: [LONG],
    hair: 'auburn',
    top: 'blue',
    label: 'Long auburn hair, blue top',
  },
  'participant-avatar-03': {
    tone: 'tone09',
    layers: [layer.CURLY],
    hair: 'black',
    top: 'amber',
    label: 'Curly dark hair, amber top',
  },
  'participant-avatar-04': {
    tone: 'tone07',
    layers: [layer.BUN],
    hair: 'brown',
    top: 'purple',
    label: 'Hair in a bun, purple top',
  },
  'participant-avatar-05': {
    tone: 'tone01',
    layers: [layer.BEANIE],
    hair: 'blond',
    top: 'rose',
    cap: '#7f96a8',
    label: 'Beanie, rose top',
  },
  'participant-avatar-06': {
    tone: 'tone02',
    layers: [layer.FRINGE],
    hair: 'blond',
    top: 'grey',
    label: 'Blond fringe, grey top',
  },
  'participant-avatar-07': {
    tone: 'tone04',
    layers: [SHORT, GLASSES],
    hair: 'grey',
    top: 'sage',
    label: 'Short grey hair and glasses, sage top',
  },
  'participant-avatar-08': {
    tone: 'tone08',
    layers: [layer.HEADSCARF],
    hair: 'black',
    top: 'slate',
    scarf: TOPS.blue,
    label: 'Headscarf, slate top',
  },
  'participant-avatar-09': {
    tone: 'tone10',
    layers: [layer.COILY],
    hair: 'black',
    top: 'teal',
    label: 'Coily hair, teal top',
  },
  'participant-avatar-10': {
    tone: 'tone11',
    layers: [layer.LOCS],
    hair: 'black',
    top: 'clay',
    label: 'Locs, clay top',
  },
  'participant-avatar-11': {
    tone: 'tone12',
    layers: [layer.BRAIDS],
    hair: 'black',
    top: 'sage',
    label: 'Braided hair, sage top',
  },
  'participant-avatar-12': {
    tone: 'tone06',
    layers: [layer.CROPPED, layer.BEARD],
    hair: 'black',
    top: 'grey',
    label: 'Cropped hair and a beard, grey top',
  },
  'participant-avatar-13': {
    tone: 'tone04',
    layers: [layer.BALD, layer.MOUSTACHE],
    hair: 'slate',
    top: 'blue',
    label: 'Shaved head and a moustache, blue top',
  },
  'participant-avatar-14': {
    tone: 'tone01',
    layers: [layer.WAVY],
    hair: 'auburn',
    top: 'purple',
    label: 'Wavy auburn hair, purple top',
  },
  'participant-avatar-15': {
    tone: 'tone05',
    layers: [SHORT, NECK_SCARF],
    hair: 'darkBrown',
    top: 'amber',
    scarf: '#9c6b5c',
    label: 'Short hair and a scarf, amber top',
  },
  'participant-avatar-16': {
    tone: 'tone07',
    layers: [LONG, GLASSES],
    hair: 'brown',
    top: 'rose',
    label: 'Long hair and glasses, rose top',
  },
}
