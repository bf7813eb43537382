/*
 * Heads the reader with the participant's portrait and a title that doubles as the switch to
 * another interview, which it hands to `reading.readInterview`.
 */
import { ParticipantAvatar } from '../../avatars/ParticipantAvatar'
import { InterviewSwitcher } from '../../studio/InterviewSwitcher'
import { usePassageServices } from '../passages/PassageServices'
import type { StageHost } from '../StageHost'
import styles from './Participant.module.css'

/** Whose interview is read, and the way to another. */
export function Participant({ project, reading }: StageHost) {
  // `interview` may be missing; the portrait then gets the name alone, without colour or avatar
  // id.
  const { name, interview } = usePassageServices().personOf(reading.caseId)
  return (
    <div className={styles.participant}>
      <ParticipantAvatar
        name={name}
        color={interview?.color}
        avatarId={interview?.avatar_id}
        size={34}
      />
      <h2>
        <InterviewSwitcher
          variant="title"
          transcripts={project.transcripts}
          value={reading.caseId}
          onChange={reading.readInterview}
        />
      </h2>
    </div>
  )
}
