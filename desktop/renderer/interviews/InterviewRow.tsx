/*
 * Shows one interview as a row of the list: its recording, name, done mark, colour, a line of
 * facts, its menu and the way into the transcript. The row holds no state and passes each change
 * up through actions, marks, onPlay or onError. AboutInterview builds the line of facts from the
 * same props.
 */
import { Link, useNavigate } from 'react-router'
import { countOf } from '../../shared/plain/countOf'
import { interviewTitle } from '../../shared/study/interviewTitle'
import type { AudioFileRow, TranscriptMeta } from '../../shared/study/projectRecords'
import { Icon } from '../frame/controls/Icon'
import { ListRow } from '../frame/controls/ListRow'
import row from '../frame/controls/ListRow.module.css'
import { DoneWord } from './DoneMark'
import { isDone } from './doneMarks'
import { InterviewColour } from './InterviewColour'
import { InterviewMenu } from './InterviewMenu'
import type { InterviewActions } from './interviewActions'
import styles from './interviews.module.css'
import { PlayRecording } from './PlayRecording'
import { recordingLength } from './recordings'
import { UndoSaidMark } from './UndoSaidMark'
import type { useSaidMark } from './useSaidMark'

/**
 * Without as const the values would widen to string, which toLocaleDateString doesn’t accept as
 * options.
 */
const DAY = { day: 'numeric', month: 'short', year: 'numeric' } as const

export interface InterviewRowProps {
  interview: TranscriptMeta
  /** None once it was deleted. */
  recording: AudioFileRow | undefined
  /** How many of its passages are saved. */
  passages: number
  actions: InterviewActions
  /**
   * One object for the whole list, so each row has to check whether the last mark concerns it.
   */
  marks: ReturnType<typeof useSaidMark>
  onPlay: (recordingId: string) => void
  onError: (sentence: string) => void
}

export function InterviewRow(props: InterviewRowProps) {
  // Passages is left out because only AboutInterview needs it, which gets the whole props.
  const { interview, recording, actions, marks, onPlay, onError } = props
  const { id, project_id, title, color } = interview
  const navigate = useNavigate()
  const done = isDone(interview)
  // True only for the row whose mark was just set. With nothing said, the comparison with id
  // fails; after a mark is taken back, said.done is false. In both cases the seal isn’t stamped
  // again.
  const justDone = marks.said?.transcriptId === id && marks.said.done
  return (
    <ListRow
      data-kw-interview-row=""
      data-kw-transcript-id={id}
      data-kw-done={done ? '' : undefined}
      picture={
        recording ? (
          <PlayRecording recording={recording} name={title || 'interview'} onPlay={onPlay} />
        ) : (
          <Icon name="transcript" size={18} />
        )
      }
      name={interviewTitle(title)}
      beside={
        <>
          {done && <DoneWord seal pressed={justDone} />}
          <UndoSaidMark
            marks={marks}
            transcriptId={id}
            name={interviewTitle(title)}
            onError={onError}
          />
          <InterviewColour
            color={color}
            onChange={(chosen) => actions.setColor(interview, chosen)}
          />
        </>
      }
      facts={<AboutInterview {...props} />}
      menu={
        <InterviewMenu
          interview={interview}
          actions={actions}
          onMark={() => marks.sayOpposite(interview)}
        />
      }
    >
      <button
        type="button"
        aria-description={interviewTitle(title)}
        className={row.opens}
        onClick={() => navigate(`/projects/${project_id}/transcript/${id}`)}
      >
        Edit transcript
        <Icon name="chevronRight" />
      </button>
    </ListRow>
  )
}

function AboutInterview({ interview, recording, passages }: InterviewRowProps) {
  const { id, project_id, title, created_at, pseudonymised } = interview
  // Parts that don’t apply turn into undefined or false and are filtered out before joining, so no
  // stray dot remains. With no recording and 0 passages only the date is left; with a recording
  // and 3 passages there are three parts. The check for more than 0 is needed because a count of
  // none would otherwise be shown as text.
  const about = [
    new Date(created_at).toLocaleDateString(undefined, DAY),
    recording && recordingLength(recording),
    passages > 0 && countOf(passages, 'saved passage'),
  ]
  return (
    <>
      <span>{about.filter(Boolean).join(' · ')}</span>
      {pseudonymised ? (
        <span className={styles.privacy}>
          <Icon name="shield" size={13} />
          Pseudonymised
        </span>
      ) : (
        <Link
          to={`/projects/${project_id}/pseudonyms?interview=${id}`}
          aria-description={interviewTitle(title)}
          className={styles.privacy}
        >
          Not yet pseudonymised
        </Link>
      )}
    </>
  )
}
