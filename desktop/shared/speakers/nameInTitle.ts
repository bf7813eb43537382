import { isStandInName } from './isStandInName'

/** Words that speak of the recording, never of a person. */
const NO_PERSON =
  /\b(?:interviews?|transcripts?|recordings?|sessions?|audio|focus|group|pilot|draft|copy|untitled|test|example|demo|meeting|call|notes?)\b/i
const PARTICLE = /^(?:al|el|bin|da|del?|della|di|du|la|le|van|von|der)$/i
const LONGEST_NAME = 40

/** The person in a title such as "Maria Lopez | pilot", or nothing. */
export function nameInTitle(title?: string | null): string {
  const name = (title ?? '').split(' | ', 1).join('').trim()
  const words = name.split(/\s+/)
  const isName =
    name.length <= LONGEST_NAME &&
    words.length <= 3 &&
    !/[0-9]/.test(name) &&
    !isStandInName(name) &&
    !NO_PERSON.test(name) &&
    words.every((word) => /^\p{Lu}/u.test(word) || PARTICLE.test(word))
  return isName ? name : ''
}
