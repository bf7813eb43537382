import type { Voice } from '../../shared/speakers/voiceRoles'

const TITLE = /^(?:dr|prof|professor|mr|mrs|ms|mx|miss)\.?$/i
const INITIAL = /^\p{L}\.$/u

interface Moment {
  playing: boolean
  /** Seconds. */
  time: number
  /** Who is heard now. */
  heard: Voice | undefined
  /** Whose turn it is. */
  holder: Voice
}

/** What the person in front is doing. */
export function presenceWord({ playing, time, heard, holder }: Moment): string {
  if (!playing) return time > 0.5 ? 'paused' : 'ready to listen'
  if (!heard) return 'a pause'
  return holder === 'participant' ? 'speaking' : 'asking'
}

/** What to call someone for short: "Alvarez" for "Dr. J. Alvarez". */
export function askerWord(name: string): string {
  const words = name.trim().split(/\s+/)
  return words.find((word) => !TITLE.test(word) && !INITIAL.test(word)) ?? words[0] ?? ''
}

const SPEED_WORDS = new Map([
  [1, 'As spoken'],
  [1.25, 'A little quicker'],
  [1.5, 'Quicker'],
  [2, 'Twice as fast'],
  [0.75, 'Slower'],
])

export const speedWord = (rate: number): string => SPEED_WORDS.get(rate) ?? `${rate}×`
