import type { Annotation } from '../../../shared/coding/annotations'
import { ParticipantAvatar } from '../../avatars/ParticipantAvatar'
import { type Person, usePassageServices } from './PassageServices'
import styles from './Speaker.module.css'

/** Who said a passage, and when. */
export function Speaker({ extract }: { extract: Annotation }) {
  const { speakerOf, clockOf } = usePassageServices()
  const person = speakerOf(extract)
  const clock = clockOf(extract)
  return (
    <span className={styles.speaker}>
      <Portrait person={person} size={18} />
      <span>{person.name}</span>
      {clock && <span className={styles.clock}>{clock}</span>}
    </span>
  )
}

const Portrait = ({ person: { name, interview }, size }: { person: Person; size: number }) => (
  <ParticipantAvatar
    name={name}
    color={interview?.color}
    avatarId={interview?.avatar_id}
    size={size}
    eyes="off"
  />
)

interface VoicesProps {
  interviewIds: readonly string[]
  /** Pixels. */
  size?: number
  /** Where there is room for no more portraits, the others are counted. */
  most?: number
}

/** Of more people, one sees that they are many. */
const SHOWN = 14

/** In whose interviews a theme is heard. */
export function Voices({ interviewIds, size = 18, most = SHOWN }: VoicesProps) {
  const { personOf } = usePassageServices()
  const people = interviewIds.map(personOf)
  return (
    <span
      role="img"
      aria-label={`Voices: ${people.map(({ name }) => name).join(', ')}`}
      className={styles.voices}
    >
      {people.slice(0, most).map((person, index) => (
        <Portrait key={interviewIds[index]} person={person} size={size} />
      ))}
      {people.length > most && <small>+{people.length - most}</small>}
    </span>
  )
}
