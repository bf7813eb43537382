import { ParticipantAvatar } from '../avatars/ParticipantAvatar'
import { InterviewSwitcher } from '../studio/InterviewSwitcher'
import styles from './InterviewTitle.module.css'
import type { StudioDesk } from './StudioDesk'
import type { OpenInterview } from './useInterview'

interface InterviewTitleProps {
  desk: StudioDesk
  open: OpenInterview
}

/** Whose interview it is, in the strip that is left of a folded head. */
export const FoldedInterview = ({ desk, open }: InterviewTitleProps) => (
  <InterviewSwitcher
    variant="folded"
    transcripts={desk.project.transcripts}
    annotations={open.annotations}
    value={open.meta.id}
    pseudonym={open.participant || open.meta.title || 'Transcript'}
    onChange={(id) => desk.select({ kind: 'transcript', id })}
  />
)

/** Whose interview it is, with the way to the others. */
export function InterviewTitle({ desk, open }: InterviewTitleProps) {
  const { meta, participant, annotations } = open
  return (
    <>
      <ParticipantAvatar
        name={participant || meta.title || 'Interview'}
        color={meta.color}
        avatarId={meta.avatar_id}
        size={34}
      />
      <h2 className={styles.name}>
        <InterviewSwitcher
          variant="title"
          transcripts={desk.project.transcripts}
          annotations={annotations}
          value={meta.id}
          pseudonym={participant}
          onChange={(id) => desk.select({ kind: 'transcript', id })}
        />
      </h2>
    </>
  )
}
