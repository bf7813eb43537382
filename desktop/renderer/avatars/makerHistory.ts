import type { MadeToken } from '../../shared/avatars/avatarTokens'
import { fits } from './tokenParts'

export type MakerState = {
  parts: MadeToken
  /** Earlier parts, newest last. */
  history: readonly MadeToken[]
}

const MOST_STEPS = 41

/** Every choice goes through here. One whose token would be too long to keep changes nothing. */
export function changeParts(state: MakerState, values: Partial<MadeToken>): MakerState {
  const parts = { ...state.parts, ...values }
  if (!fits(parts)) return state
  return { parts, history: [...state.history, state.parts].slice(-MOST_STEPS) }
}

export function undoChange(state: MakerState): MakerState {
  const parts = state.history.at(-1)
  return parts ? { parts, history: state.history.slice(0, -1) } : state
}
