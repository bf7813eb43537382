/*
 * Defines the texts that can stand for an avatar, which are a numbered preset, one made of parts,
 * or a cat, and tells whether a value is one of them. A made avatar is read loosely, written again
 * and compared with the input, so reader and writer have to change together. The lists of names
 * give both the types and the accepted values; taking a name out makes stored texts that use it
 * invalid.
 */
import { has } from '../plain/has'

/**
 * Numbers are padded to two digits, from 01 to 16.
 */
const PARTICIPANT_AVATAR_IDS = Array.from(
  { length: 16 },
  (_, index) => `participant-avatar-${String(index + 1).padStart(2, '0')}`,
)

const MADE_TOKEN_PREFIX = 'made:1'
const CAT_TOKEN_PREFIX = 'cat:1'
const MADE_TOKEN_MAX = 160

/**
 * Tones are counted from 0, so 11 is the last.
 */
export const TOKEN_TONE_COUNT = 12
export const TOKEN_HAIRS = [
  'none',
  'cropped',
  'short',
  'fringe',
  'wavy',
  'long',
  'bun',
  'curly',
  'coily',
  'locs',
  'braids',
] as const
export const TOKEN_HAIR_COLOURS = [
  'black',
  'darkBrown',
  'brown',
  'auburn',
  'blond',
  'grey',
  'silver',
  'teal',
  'rose',
] as const
export const TOKEN_COVERS = ['none', 'beanie', 'headscarf', 'turban', 'cap'] as const
export const TOKEN_COLOURS = [
  'sage',
  'blue',
  'amber',
  'purple',
  'rose',
  'grey',
  'teal',
  'clay',
  'slate',
] as const
/**
 * The order is part of the text form. Moving a name would make stored avatars that combine it with
 * others unreadable.
 */
export const TOKEN_ALSO = [
  'glasses',
  'beard',
  'moustache',
  'aid',
  'scarf',
  'freckles',
  'earrings',
  'headphones',
  'flower',
  'headband',
  'necklace',
  'bowtie',
  'pencil',
] as const
export const CAT_KINDS = ['tabby', 'ginger', 'tuxedo', 'calico', 'grey', 'pointed'] as const

export type TokenHair = (typeof TOKEN_HAIRS)[number]
export type TokenHairColour = (typeof TOKEN_HAIR_COLOURS)[number]
export type TokenCover = (typeof TOKEN_COVERS)[number]
export type TokenColour = (typeof TOKEN_COLOURS)[number]
export type TokenAlso = (typeof TOKEN_ALSO)[number]
export type CatKind = (typeof CAT_KINDS)[number]

/** An avatar put together by hand. Each has exactly one text form. */
export interface MadeToken {
  tone: number
  hair: TokenHair
  hairColour: TokenHairColour
  cover: TokenCover
  coverColour: TokenColour
  also: TokenAlso[]
  top: TokenColour
}

/**
 * Going through `TOKEN_ALSO` instead of the token's own list puts the extras in a fixed order and
 * names each once. Without extras the field is still written, as "also=".
 */
export function madeTokenId(token: MadeToken): string {
  return [
    MADE_TOKEN_PREFIX,
    `tone=${token.tone}`,
    `hair=${token.hair}`,
    `hairColour=${token.hairColour}`,
    `cover=${token.cover}`,
    `coverColour=${token.coverColour}`,
    `also=${TOKEN_ALSO.filter((name) => token.also.includes(name)).join(',')}`,
    `top=${token.top}`,
  ].join(';')
}

/**
 * Gives undefined for anything but the exact text that `madeTokenId` would write for the same
 * parts.
 */
export function parseMadeToken(value: unknown): MadeToken | undefined {
  if (typeof value !== 'string' || value.length > MADE_TOKEN_MAX) return undefined
  // The prefix is skipped unchecked and anything after a second "=" is lost: "tone=3=4" is read as
  // tone 3. The comparison at the end catches both.
  const fields = Object.fromEntries(
    value
      .split(';')
      .slice(1)
      .map((pair) => pair.split('=', 2)),
  )
  // A missing tone becomes NaN and fails the integer check, but an empty one becomes 0 and is
  // caught only by the final comparison.
  const tone = Number(fields.tone)
  const { hair, hairColour, cover, coverColour, top } = fields
  // Unknown or empty extras are dropped here, which makes the rewritten text differ from the
  // input.
  const also = (fields.also ?? '').split(',').filter((name: string) => has(TOKEN_ALSO, name))
  if (!Number.isInteger(tone) || tone < 0 || tone >= TOKEN_TONE_COUNT) return undefined
  if (!has(TOKEN_HAIRS, hair) || !has(TOKEN_HAIR_COLOURS, hairColour)) return undefined
  if (!has(TOKEN_COVERS, cover) || !has(TOKEN_COLOURS, coverColour)) return undefined
  if (!has(TOKEN_COLOURS, top)) return undefined
  const token: MadeToken = { tone, hair, hairColour, cover, coverColour, also, top }
  // Anything out of order, repeated or unknown would be written differently.
  return madeTokenId(token) === value ? token : undefined
}

export const catTokenId = (kind: CatKind): string => `${CAT_TOKEN_PREFIX};kind=${kind}`

/**
 * Comparing with the whole text of each kind leaves no room for capitals or trailing characters.
 */
export const parseCatToken = (value: unknown): CatKind | undefined =>
  CAT_KINDS.find((kind) => value === catTokenId(kind))

export const isAvatarToken = (value: unknown): value is string =>
  has(PARTICIPANT_AVATAR_IDS, value) ||
  parseMadeToken(value) !== undefined ||
  parseCatToken(value) !== undefined

/**
 * Turns an unknown value into null, where `assertAvatar` throws.
 */
export const tokenOrNull = (value: unknown): string | null => (isAvatarToken(value) ? value : null)

/** For a choice that is about to be stored; null means none. */
export function assertAvatar(choice: unknown): asserts choice is string | null {
  // Only null passes as no choice; undefined has to pass the token check like any other value.
  if (choice !== null && !isAvatarToken(choice)) throw new Error('Unknown avatar.')
}
