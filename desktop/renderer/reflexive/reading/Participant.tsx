import { ParticipantAvatar } from '../../avatars/ParticipantAvatar'
import { StudyInterviewSwitcher } from '../../studio/StudyInterviewSwitcher'
import { usePassageServices } from '../passages/PassageServices'
import type { StageHost } from '../StageHost'
import styles from './Participant.module.css'

/** Whose interview is read, and the way to another. */
export function Participant({ project, reading }: StageHost) {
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
        <StudyInterviewSwitcher
          variant="title"
          project={project}
          value={reading.caseId}
          pseudonym={name}
          onChange={reading.readInterview}
        />
      </h2>
    </div>
  )
}
