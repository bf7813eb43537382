/*
 * Shows whose interview is open, as a full title or as a short strip. Both forms give the switcher
 * the project's transcripts and the id of the open one, and both pass a choice to `desk.select` as
 * a transcript, so neither keeps a selection of its own.
 */
import { whoseInterview } from '../../shared/speakers/whoseInterview'
import { ParticipantAvatar } from '../avatars/ParticipantAvatar'
import { InterviewSwitcher } from '../studio/InterviewSwitcher'
import styles from './InterviewTitle.module.css'
import type { StudioDesk } from './StudioDesk'
import type { OpenInterview } from './useInterview'

interface InterviewTitleProps {
  desk: StudioDesk
  /**
   * Must be open already: its `meta` gives the switcher its value, and the full title its name,
   * colour and avatar.
   */
  open: OpenInterview
}

/** Whose interview it is, in the strip that is left of a folded head. */
export const FoldedInterview = ({ desk, open }: InterviewTitleProps) => (
  <InterviewSwitcher
    variant="folded"
    transcripts={desk.project.transcripts}
    value={open.meta.id}
    onChange={(id) => desk.select({ kind: 'transcript', id })}
  />
)

/** Whose interview it is, with the way to the others. */
export function InterviewTitle({ desk, open }: InterviewTitleProps) {
  const { meta } = open
  return (
    <>
      <ParticipantAvatar
        name={whoseInterview(meta)}
        color={meta.color}
        avatarId={meta.avatar_id}
        size={34}
      />
      <h2 className={styles.name}>
        <InterviewSwitcher
          variant="title"
          transcripts={desk.project.transcripts}
          value={meta.id}
          onChange={(id) => desk.select({ kind: 'transcript', id })}
        />
      </h2>
    </>
  )
}
