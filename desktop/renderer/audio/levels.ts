import type { VoiceTurn } from './voiceTurns'

/** The loudness of a recording, 0 to 1, from one byte a level in Base64. */
export const decodeLevels = (text: string): Float32Array =>
  Float32Array.from(atob(text), (byte) => byte.charCodeAt(0) / 255)

/** Stands in for the loudness while it isn't known: sound wherever somebody speaks. */
export function speechLevels(turns: readonly VoiceTurn[], duration: number, rate: number) {
  const levels = new Float32Array(Math.ceil(duration * rate))
  for (const { start, end } of turns) {
    levels.fill(0.5, Math.max(0, Math.floor(start * rate)), Math.ceil(end * rate))
  }
  return levels
}
