/*
 * Lists the tokens on offer: sixteen presets mixed with eight made people, and one token for each
 * kind of cat. They are built once, when the module loads.
 */
import { CAT_KINDS, catTokenId, madeTokenId } from '../../shared/avatars/avatarTokens'
import { madeParts } from './avatarPresets'

/**
 * The values are tone, hair, hair colour, cover, cover colour, extras and top. A cover colour is
 * given even when the cover is 'none'.
 */
const made = (...values: Parameters<typeof madeParts>): string => madeTokenId(madeParts(...values))

/** What the chooser offers, in its order: each row of four holds different people. */
export const STANDARD_TOKENS: readonly string[] = [
  'participant-avatar-12',
  'participant-avatar-09',
  'participant-avatar-07',
  made(11, 'short', 'black', 'none', 'blue', ['glasses'], 'blue'),
  'participant-avatar-04',
  'participant-avatar-05',
  'participant-avatar-03',
  made(2, 'locs', 'brown', 'none', 'sage', [], 'sage'),
  made(10, 'short', 'grey', 'none', 'clay', ['beard'], 'clay'),
  'participant-avatar-02',
  'participant-avatar-14',
  made(7, 'none', 'black', 'turban', 'clay', ['beard'], 'blue'),
  'participant-avatar-01',
  'participant-avatar-10',
  'participant-avatar-16',
  made(9, 'none', 'black', 'headscarf', 'sage', [], 'amber'),
  made(0, 'curly', 'auburn', 'none', 'teal', [], 'teal'),
  'participant-avatar-15',
  'participant-avatar-11',
  'participant-avatar-13',
  'participant-avatar-08',
  made(3, 'short', 'darkBrown', 'cap', 'slate', [], 'grey'),
  made(5, 'wavy', 'darkBrown', 'none', 'purple', ['aid'], 'purple'),
  'participant-avatar-06',
]

/**
 * Follows the order of CAT_KINDS, so a new kind appears here by itself.
 */
export const CAT_TOKENS: readonly string[] = CAT_KINDS.map(catTokenId)
