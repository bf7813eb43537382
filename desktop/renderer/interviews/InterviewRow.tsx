import { useRef } from 'react'
import { Link, useNavigate } from 'react-router'
import { interviewTitle } from '../../shared/interviewTitle'
import type { AudioFileRow, TranscriptMeta } from '../../shared/projectRecords'
import buttons from '../frame/controls/buttons.module.css'
import { Icon } from '../frame/controls/Icon'
import menuStyles from '../frame/menus/menu.module.css'
import { OptionsMenu } from '../frame/menus/OptionsMenu'
import { requestStudioOpen } from '../studio/studioRequest'
import { DoneMenuSeal, DoneWord } from './DoneMark'
import { doneAction, isDone } from './doneMarks'
import { InterviewColour } from './InterviewColour'
import type { InterviewActions } from './interviewActions'
import styles from './interviews.module.css'
import { recordingLength } from './recordings'
import { UndoDone } from './UndoDone'
import type { useSaidMark } from './useSaidMark'

const day = new Intl.DateTimeFormat(undefined, { day: 'numeric', month: 'short', year: 'numeric' })

export interface InterviewRowProps {
  interview: TranscriptMeta
  /** None once it was deleted. */
  recording: AudioFileRow | undefined
  /** How many of its passages are saved. */
  passages: number
  actions: InterviewActions
  marks: ReturnType<typeof useSaidMark>
  onError: (sentence: string) => void
}

export function InterviewRow(props: InterviewRowProps) {
  const { interview, recording, passages, actions, marks, onError } = props
  const { id, project_id, title, created_at, color, pseudonymised } = interview
  const base = `/projects/${project_id}`
  const navigate = useNavigate()
  const menu = useRef<HTMLSpanElement>(null)
  const done = isDone(interview)
  const said = marks.said?.transcriptId === id ? marks.said : undefined
  const about = [
    day.format(new Date(created_at)),
    recording && recordingLength(recording),
    passages > 0 && `${passages} saved ${passages === 1 ? 'passage' : 'passages'}`,
  ]

  function openAnalysis() {
    requestStudioOpen(project_id, { caseId: id, destination: 'annotate' })
    navigate(`${base}/studio`)
  }

  return (
    <li
      className={styles.row}
      data-kw-interview-row=""
      data-kw-transcript-id={id}
      data-kw-done={done ? '' : undefined}
    >
      <Icon name="transcript" size={18} />
      <div className={styles.words}>
        <div className={styles.title}>
          <strong className={styles.name}>{interviewTitle(title)}</strong>
          {done && <DoneWord seal pressed={said?.done} />}
          {said && (
            <UndoDone
              key={String(said.done)}
              transcriptId={id}
              name={interviewTitle(title)}
              done={said.done}
              onGone={(undone) => {
                marks.forget(said)
                if (undone) menu.current?.querySelector('button')?.focus()
              }}
              onError={onError}
            />
          )}
          <InterviewColour
            color={color}
            onChange={(chosen) => actions.setColor(interview, chosen)}
          />
        </div>
        <p className={styles.meta}>
          <span>{about.filter(Boolean).join(' · ')}</span>
          {pseudonymised ? (
            <span className={styles.privacy}>
              <Icon name="shield" size={13} />
              Pseudonymised
            </span>
          ) : (
            <Link to={`${base}/pseudonyms?interview=${id}`} className={styles.privacy}>
              Not yet pseudonymised
            </Link>
          )}
        </p>
      </div>
      <button
        type="button"
        className={buttons.quiet}
        onClick={() => navigate(`${base}/transcript/${id}`)}
      >
        Edit transcript
        <Icon name="chevronRight" />
      </button>
      <span ref={menu} data-kw-row-menu="" className={styles.menu}>
        <OptionsMenu label={`Options for ${title || 'interview'}`}>
          <button type="button" onClick={() => actions.rename(interview)}>
            <Icon name="pencil" />
            Rename interview
          </button>
          <button type="button" onClick={openAnalysis}>
            <Icon name="tag" />
            Open analysis
          </button>
          <button type="button" data-kw-done-action="" onClick={() => marks.sayOpposite(interview)}>
            <DoneMenuSeal done={done} />
            {doneAction(done)}
          </button>
          <button
            type="button"
            className={menuStyles.danger}
            onClick={() => actions.removeInterview(interview)}
          >
            <Icon name="trash" />
            Delete transcript
          </button>
        </OptionsMenu>
      </span>
    </li>
  )
}
