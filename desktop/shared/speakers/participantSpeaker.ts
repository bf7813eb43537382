import { isStandInName } from './isStandInName'
import type { SpokenWords } from './spokenWords'
import { voiceRoles } from './voiceRoles'

/**
 * The one speaker who can only be the participant, or nothing, given the names of whoever may have asked the
 * questions. Beside voices without a name, that is whoever says more than all of them together.
 */
export function participantSpeaker(
  voices: readonly SpokenWords[],
  askers: readonly string[],
): string {
  const roles = voiceRoles(voices, askers)
  const answering = voices.filter(({ speaker }) => roles.get(speaker) === 'participant')
  const [named, another] = answering.filter(({ speaker }) => !isStandInName(speaker))
  if (!named || another) return ''
  const unnamed = answering.filter((voice) => voice !== named)
  const others = unnamed.reduce((sum, { words }) => sum + words, 0)
  return unnamed.length === 0 || named.words > others ? named.speaker : ''
}
