import { NEEDS_REVIEW } from '../../desktop/shared/speakers/readableSpeaker'
import type { TranscriptSegment } from '../../desktop/shared/transcript/transcriptDocument'
import { INTERVIEWER } from './interview'
import type { Named, Person } from './people'

/** Who speaks a turn, by the label that it has. */
export type Label = (turn: TranscriptSegment) => Named

/** What a recognised interview calls its participant, until and after the voices in it are named. */
export const UNNAMED = 'Participant'

const same = (name: string): Named => ({ real_value: name, pseudonym: name })

/** Now and then a turn is given to no voice. */
const isUnclear = ({ line_number }: TranscriptSegment) => line_number % 7 === 0

/** Two people answer in turn. */
const isSecond = ({ line_number }: TranscriptSegment) => line_number % 20 > 12

const LABELS: readonly ((person: Person) => Label)[] = [
  // Nobody is named.
  () => (turn) => {
    if (isUnclear(turn)) return same(NEEDS_REVIEW)
    return same(turn.speaker === INTERVIEWER ? 'Speaker 1' : 'Speaker 2')
  },
  // Only whoever asks.
  () => (turn) => same(turn.speaker === INTERVIEWER ? 'Helen' : 'Speaker 2'),
  // Everybody.
  ({ name }) =>
    (turn) =>
      turn.speaker === INTERVIEWER ? same('Helen') : name,
  // Everybody, of whom two answer.
  ({ name, partner }) =>
    (turn) => {
      if (turn.speaker === INTERVIEWER) return same(INTERVIEWER)
      return isSecond(turn) ? partner : name
    },
  // Somebody speaks alone, and the voices were never told apart.
  () => () => same(''),
]

/** How the engine and then the researcher have labelled an interview. Every other five have been corrected: none. */
export const heardAs = (index: number, person: Person): Label | undefined =>
  index % 10 < 5 ? undefined : LABELS[index % 5]?.(person)
