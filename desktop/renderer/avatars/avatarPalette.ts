/*
 * Gives the colour behind each letter of a token's picture. Presets and made tokens are first
 * reduced to the same set of clothes and tone, from which one base palette is made; finer shades
 * are then derived from that base. Cats take their palette from the cat art instead. A value that
 * is no token gives undefined.
 */
import { type MadeToken, parseCatToken, parseMadeToken } from '../../shared/avatars/avatarTokens'
import {
  AID,
  darker,
  FRAME,
  HAIR,
  lighter,
  MADE_HAIR_COLOURS,
  madeTone,
  TONES,
  TOPS,
  type Tone,
  texture,
} from './avatarColours'
import { isAvatarId, VARIANTS } from './avatarPresets'
import { catPalette } from './catArt'
import type { PixelPalette } from './drawGrid'

type Wardrobe = {
  tone: Tone
  hair: string
  top: string
  cover: string
  scarf: string
}

/**
 * The tone is spread first, so a letter named below wins over the same letter in a tone. Cover and
 * scarf stay apart because a preset may colour them differently.
 */
const basePalette = ({ tone, hair, top, cover, scarf }: Wardrobe) => ({
  ...tone,
  t: top,
  h: hair,
  d: texture(hair),
  b: hair,
  c: cover,
  n: darker(cover),
  s: scarf,
  w: darker(scarf, 0.82),
  g: FRAME,
  a: AID,
})

function madePalette(parts: MadeToken) {
  // A made token has one colour for all it wears on head and neck, so a headscarf, a cap and a
  // neck scarf all follow `coverColour`.
  const cover = TOPS[parts.coverColour]
  return basePalette({
    tone: madeTone(parts.tone),
    hair: MADE_HAIR_COLOURS[parts.hairColour],
    top: TOPS[parts.top],
    cover,
    scarf: cover,
  })
}

/** The colours of a preset or a made token, before the finer shades are added. */
export function avatarPalette(token: unknown) {
  if (isAvatarId(token)) {
    // Cap and scarf are ready colours, not keys of `TOPS`; where a preset has none, the top's
    // colour stands in.
    const { tone, hair, top, cap = TOPS[top], scarf = TOPS[top] } = VARIANTS[token]
    return basePalette({ tone: TONES[tone], hair: HAIR[hair], top: TOPS[top], cover: cap, scarf })
  }
  const parts = parseMadeToken(token)
  return parts ? madePalette(parts) : undefined
}

/** Every colour a token is drawn in; none for a text that is no token. */
export function finePalette(token: unknown): PixelPalette | undefined {
  const cat = parseCatToken(token)
  if (cat) return catPalette(cat)
  const base = avatarPalette(token)
  if (!base) return undefined
  // Case matters: "p" and "P" are two colours. These keys come after the base, so reusing one of
  // its letters here would replace that colour.
  return {
    ...base,
    F: lighter(base.f, 0.93),
    T: lighter(base.t, 0.91),
    U: darker(base.t, 0.88),
    H: lighter(base.h, 0.84),
    E: darker(base.h, 0.62),
    L: '#fbf6ee',
    q: darker(base.f, 0.72),
    j: '#c9a24a',
    p: '#4a4f57',
    P: '#6b7280',
    l: '#e39ab1',
    o: '#e3b341',
    v: '#78a06f',
    y: '#e3b341',
    x: base.c,
  }
}
