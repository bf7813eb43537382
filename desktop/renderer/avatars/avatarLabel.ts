/*
 * Turns a token into a short English description. A preset brings a written label, to which its
 * tone is added; a cat has one fixed label; a made token is put together from phrase tables, with
 * colour words set in place of "#". The kinds are tried in that order, and a value that fits none
 * gives an empty string.
 */
import {
  type MadeToken,
  parseCatToken,
  parseMadeToken,
  type TokenAlso,
} from '../../shared/avatars/avatarTokens'
import { TONE_WORDS } from './avatarColours'
import { isAvatarId, PRESET_PARTS, VARIANTS } from './avatarPresets'
import { CAT_COATS } from './catArt'

const HAIR_WORD: Record<MadeToken['hairColour'], string> = {
  black: 'dark',
  darkBrown: 'dark brown',
  brown: 'brown',
  auburn: 'auburn',
  blond: 'blond',
  grey: 'grey',
  silver: 'silver',
  teal: 'teal',
  rose: 'rose',
}

// In the phrases "#" stands for a colour word.

const HAIR_PHRASE: Record<MadeToken['hair'], string> = {
  none: 'shaved head',
  cropped: 'cropped # hair',
  short: 'short # hair',
  fringe: '# fringe',
  wavy: 'wavy # hair',
  long: 'long # hair',
  bun: '# hair in a bun',
  curly: 'curly # hair',
  coily: 'coily # hair',
  locs: '# locs',
  braids: '# braids',
}

const COVER_PHRASE: Record<Exclude<MadeToken['cover'], 'none'>, string> = {
  beanie: 'a # beanie',
  headscarf: 'a # headscarf',
  turban: 'a # turban',
  cap: 'a small # cap',
}

/** In the order in which a label names them, which is not the order of the token's text. */
const ALSO_PHRASE: Record<TokenAlso, string> = {
  glasses: 'glasses',
  beard: 'a beard',
  moustache: 'a moustache',
  freckles: 'freckles',
  aid: 'a hearing aid',
  earrings: 'earrings',
  headphones: 'headphones',
  flower: 'a flower',
  headband: 'a # headband',
  scarf: 'a # scarf',
  necklace: 'a necklace',
  bowtie: 'a # bow tie',
  pencil: 'a pencil',
}

/**
 * British English puts no comma before the last "and": "glasses, freckles, a hearing aid and a
 * clay scarf". Another locale could change the text the tests expect.
 */
const list = new Intl.ListFormat('en-GB', { type: 'conjunction' })

const inTone = (label: string, tone: number): string => `${label}, ${TONE_WORDS[tone]} skin tone`

function madeLabel({ tone, hair, hairColour, cover, coverColour, also, top }: MadeToken) {
  // A headscarf hides any hair, while other covers only silence "shaved head". So a turban over
  // "none" is named alone, but a beanie over short hair names both. Hair is left out only when
  // there is a cover, so the list of phrases is never empty.
  const isHairHidden = cover === 'headscarf' || (cover !== 'none' && hair === 'none')
  // Object.keys keeps the order in which the table is written, so that order decides the speech.
  // The order of `also` has no effect, and an extra listed twice is named once.
  const extras = Object.keys(ALSO_PHRASE) as TokenAlso[]
  const phrases = [
    ...(isHairHidden ? [] : [HAIR_PHRASE[hair].replace('#', HAIR_WORD[hairColour])]),
    ...(cover === 'none' ? [] : [COVER_PHRASE[cover].replace('#', coverColour)]),
    ...extras
      .filter((extra) => also.includes(extra))
      .map((extra) => ALSO_PHRASE[extra].replace('#', coverColour)),
  ]
  const label = inTone(`${list.format(phrases)}, ${top} top`, tone)
  return label.charAt(0).toUpperCase() + label.slice(1)
}

/** A token in words, for those who hear it; empty for what is no token. */
export function avatarLabel(token: unknown): string {
  // The preset's label ends with its top, and the tone words come from its made parts: tone 2 for
  // the first preset gives "light-medium, neutral skin tone".
  if (isAvatarId(token)) return inTone(VARIANTS[token].label, PRESET_PARTS[token].tone)
  const cat = parseCatToken(token)
  if (cat) return CAT_COATS[cat].label
  const parts = parseMadeToken(token)
  return parts ? madeLabel(parts) : ''
}
