import { countOf } from '../../shared/plain/countOf'

/** What the turns of nobody in particular are called. */
export const shownSpeaker = (label: string): string => label || 'Unnamed'

export const turnsWord = (count: number): string => countOf(count, 'turn')

export const needsSpeakerWords = (count: number): string =>
  `${turnsWord(count)} ${count === 1 ? 'needs' : 'need'} a speaker.`

/** What is said once a speaker has another name. */
export const renamedWords = (from: string, to: string, count: number): string =>
  `${shownSpeaker(from)} is now ${to} on ${turnsWord(count)}.`
