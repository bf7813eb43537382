/*
 * Draws a participant's avatar, alone or within a heading that adds the name. The name comes from
 * the map's interview, while colour and avatar are looked up in the project by the same id.
 */
import { ParticipantAvatar } from '../../avatars/ParticipantAvatar'
import { recordIn } from '../../study/recordIn'
import type { StudioDesk } from '../StudioDesk'
import type { MapCase } from './MapContent'
import styles from './MapPanel.module.css'

interface PersonProps {
  desk: StudioDesk
  of: MapCase
}

/** The face of whoever speaks in an interview. */
export function Person({ desk, of, isStill }: PersonProps & { isStill?: boolean }) {
  // May find nothing; the avatar then gets the name without colour or avatar id.
  const meta = recordIn(desk.project.transcripts, of.id)
  return (
    <ParticipantAvatar
      name={of.participant}
      color={meta?.color}
      avatarId={meta?.avatar_id}
      size={30}
      {...(isStill && { eyes: 'off', smooth: true, oversample: 2 })}
    />
  )
}

export const PersonHeading = (person: PersonProps) => (
  <h2 className={styles.person}>
    <Person {...person} />
    {person.of.participant}
  </h2>
)
