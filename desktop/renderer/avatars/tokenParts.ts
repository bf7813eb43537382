import {
  type MadeToken,
  madeTokenId,
  parseMadeToken,
  type TokenAlso,
} from '../../shared/avatars/avatarTokens'
import { isAvatarId, PRESET_PARTS } from './avatarPresets'

/** What a token is made of; nothing for a cat or a text that is no token. */
export function tokenParts(token: unknown): MadeToken | undefined {
  if (!isAvatarId(token)) return parseMadeToken(token)
  const parts = PRESET_PARTS[token]
  return { ...parts, also: [...parts.also] }
}

/** Whether a token of these parts is short enough to be kept. */
export const fits = (parts: MadeToken): boolean => parseMadeToken(madeTokenId(parts)) !== undefined

const EITHER_OR: Partial<Record<TokenAlso, TokenAlso>> = { beard: 'moustache', moustache: 'beard' }

/** Adds an extra, or takes it away when it is there. */
export function withPart(also: readonly TokenAlso[], extra: TokenAlso): TokenAlso[] {
  if (also.includes(extra)) return also.filter((one) => one !== extra)
  return [...also.filter((one) => one !== EITHER_OR[extra]), extra]
}
