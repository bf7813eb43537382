/*
 * Holds the words and the order in which the token maker's choices are named. The records are
 * typed by the token's own unions, so a new hair, hair colour or cover does not compile until it
 * has a name. The lists have no such check.
 */
import type {
  TokenAlso,
  TokenColour,
  TokenCover,
  TokenHair,
  TokenHairColour,
} from '../../shared/avatars/avatarTokens'

export const TABS = ['Skin', 'Hair', 'Head', 'Face', 'Extras', 'Clothes'] as const
export type Tab = (typeof TABS)[number]

/**
 * Together the groups hold each hair of HAIR_NAMES once. A hair added to the type but forgotten
 * here raises no type error.
 */
export const HAIR_GROUPS: readonly [name: string, hairs: readonly TokenHair[]][] = [
  ['Short', ['none', 'cropped', 'short', 'coily']],
  ['Medium', ['curly', 'fringe', 'wavy', 'bun']],
  ['Long', ['locs', 'braids', 'long']],
]

export const HAIR_NAMES: Record<TokenHair, string> = {
  none: 'Shaved',
  cropped: 'Cropped',
  short: 'Short',
  coily: 'Coily',
  curly: 'Curly',
  fringe: 'A fringe',
  wavy: 'Wavy',
  bun: 'In a bun',
  locs: 'Locs',
  braids: 'Braids',
  long: 'Long',
}

export const HAIR_COLOUR_NAMES: Record<TokenHairColour, string> = {
  black: 'Dark',
  darkBrown: 'Dark brown',
  brown: 'Brown',
  auburn: 'Auburn',
  blond: 'Blond',
  grey: 'Grey',
  silver: 'Silver',
  teal: 'Teal',
  rose: 'Rose',
}

export const COVER_NAMES: Record<TokenCover, string> = {
  none: 'None',
  beanie: 'Beanie',
  headscarf: 'Headscarf',
  turban: 'Turban',
  cap: 'Small cap',
}

type NamedExtras = readonly [extra: TokenAlso, name: string][]

/**
 * FACE and EXTRAS are also what surpriseParts draws from, so an entry added to either can turn up
 * on random people. The scarf is in neither and is handled there by itself.
 */
export const FACE: NamedExtras = [
  ['glasses', 'Glasses'],
  ['beard', 'Beard'],
  ['moustache', 'Moustache'],
  ['freckles', 'Freckles'],
  ['aid', 'Hearing aid'],
]

export const EXTRAS: NamedExtras = [
  ['earrings', 'Earrings'],
  ['headphones', 'Headphones'],
  ['flower', 'A flower'],
  ['headband', 'Headband'],
  ['necklace', 'Necklace'],
  ['bowtie', 'Bow tie'],
  ['pencil', 'A pencil'],
]

export const capital = (word: TokenColour): string => word.charAt(0).toUpperCase() + word.slice(1)
