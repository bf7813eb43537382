/*
 * Draws a random person for the token maker, from the same extras it offers, and hands back only
 * parts whose token can be kept.
 */
import {
  type MadeToken,
  TOKEN_COLOURS,
  TOKEN_COVERS,
  TOKEN_HAIR_COLOURS,
  TOKEN_HAIRS,
  TOKEN_TONE_COUNT,
  type TokenAlso,
} from '../../shared/avatars/avatarTokens'
import { pick } from '../frame/pick'
import { EXTRAS, FACE } from './makerWords'
import { fits, withPart } from './tokenParts'

const happens = (chance: number): boolean => Math.random() < chance

/** Someone nobody thought of. */
export function surpriseParts(): MadeToken {
  // Twelve extras at 12% give about one or two each time. Adding them through withPart keeps beard
  // and moustache apart: if both come up, the later moustache stays.
  const also = [...FACE, ...EXTRAS]
    .map(([extra]) => extra)
    .filter(() => happens(0.12))
    .reduce<TokenAlso[]>(withPart, [])
  const parts: MadeToken = {
    tone: Math.floor(Math.random() * TOKEN_TONE_COUNT),
    hair: pick(TOKEN_HAIRS),
    // Teal and rose, the last two, are for people to choose.
    hairColour: pick(TOKEN_HAIR_COLOURS.slice(0, 7)),
    cover: happens(0.2) ? pick(TOKEN_COVERS.slice(1)) : 'none',
    coverColour: pick(TOKEN_COLOURS),
    also: happens(0.15) ? withPart(also, 'scarf') : also,
    top: pick(TOKEN_COLOURS),
  }
  // Too long a token means a wholly new draw, not a trimmed one.
  return fits(parts) ? parts : surpriseParts()
}
