/*
 * Offers one thing to go on with in a study, and one main button that leads to it. The running
 * job, the place where the researcher left off, a pending recording and the suggested interview
 * are looked up on each render. `resumeWords` turns them into the words on the card, while
 * `resume` picks the destination from the same facts. A change to the order of cases in one of the
 * two needs the same change in the other, or the button would promise something else than it does.
 */
import { type CSSProperties, useRef } from 'react'
import { useNavigate } from 'react-router'
import { participantStatus } from '../../shared/interviews/participantStatus'
import { interviewTitle } from '../../shared/study/interviewTitle'
import type { ProjectDetailForScreens, TranscriptMeta } from '../../shared/study/projectRecords'
import { ParticipantAvatar } from '../avatars/ParticipantAvatar'
import buttons from '../frame/controls/buttons.module.css'
import { Icon } from '../frame/controls/Icon'
import { firstClick } from '../frame/firstClick'
import { pendingRecordings } from '../interviews/recordings'
import type { useImportRecording } from '../interviews/useImportRecording'
import { waitWords } from '../jobs/jobWords'
import type { TrackedJob } from '../jobs/trackedJobs'
import { WaitWriting } from '../records/diary/WaitWriting'
import { loadStudioSession } from '../studio/studioSession'
import { useOpenAnalysis } from '../studio/useOpenAnalysis'
import { placeLeft } from './placeLeft'
import styles from './ResumeCard.module.css'
import { resumeWords } from './resumeWords'
import type { OverviewSummary } from './useOverviewSummary'
import { useRimLight } from './useRimLight'
import { useRunningJob } from './useRunningJob'
import { useWaitingInterview } from './useWaitingInterview'

interface ResumeCardProps {
  project: ProjectDetailForScreens
  /** The one to go on with; none while the study has none. */
  interview: TranscriptMeta | undefined
  /** Some of its passages are saved. */
  analysed: boolean
  /**
   * Taken from the summary's own type, so the two can't drift apart.
   */
  themeNames: OverviewSummary['themeNames']
  adding: ReturnType<typeof useImportRecording>
  /** The cloth of the project's cover. */
  spine: { ground: string; deep: string } | undefined
}

/** The one thing to go on with, and the way there. */
export function ResumeCard(props: ResumeCardProps) {
  const { project, interview, analysed, themeNames, adding, spine } = props
  const { id: projectId, transcripts } = project
  const navigate = useNavigate()
  const openAnalysis = useOpenAnalysis(projectId)
  const card = useRef<HTMLElement>(null)
  useRimLight(card)

  const job = useRunningJob(projectId)
  // Needs the job found on the line above, so the two hooks stay in this order.
  const waiting = useWaitingInterview(project, job)
  const { caseId } = loadStudioSession(projectId)
  // Undefined when the session names no interview, or one that the project no longer has. The card
  // then treats the researcher as not having left off anywhere.
  const left = transcripts.find(({ id }) => id === caseId)
  const [recording] = pendingRecordings(project)
  // An interview that was left partway goes before a first draft, even when the suggested
  // interview is still in that state.
  const firstDraft = !left && isFirstDraft(props)
  const place = placeLeft(project, themeNames)
  // An undefined title means there is no interview at all, and an empty one means an interview
  // without a title; `??` keeps the two apart.
  const words = resumeWords({
    running: job && runningState(job),
    interviewTitle: interview && (interview.title ?? ''),
    genuine: left !== undefined,
    where: place.where,
    firstDraft,
    analysed,
    recording: recording?.original_filename,
  })

  // Only the interview of the stored session has a place to return to. Any other is opened for
  // analysis from its id.
  function goOn({ id }: TranscriptMeta) {
    if (id === caseId) navigate(place.to)
    else openAnalysis(id)
  }

  // The first case that holds wins. A running job goes before everything else; a pending recording
  // matters only while there is no interview; without either, the import starts. With an
  // interview, a first draft opens its transcript and the rest go on to the analysis. So a study
  // with one interview and one pending recording resumes the interview.
  function resume() {
    if (job) navigate(`/projects/${projectId}/processing/${job.id}`)
    else if (!interview && recording) navigate(`/projects/${projectId}/transcripts`)
    else if (!interview) void adding.importRecording()
    else if (firstDraft) navigate(`/projects/${projectId}/transcript/${interview.id}`)
    else goOn(interview)
  }

  return (
    <section
      ref={card}
      aria-label="Continue your work"
      className={styles.card}
      data-avatar-hover-surface=""
      data-waiting={waiting?.isWaiting ? '' : undefined}
      data-spine={spine ? '' : undefined}
      style={
        spine && ({ '--spine-cloth': spine.ground, '--spine-deep': spine.deep } as CSSProperties)
      }
    >
      {interview && !job && (
        <ParticipantAvatar
          name={interviewTitle(interview.title)}
          color={interview.color}
          avatarId={interview.avatar_id}
          size={82}
          eyes="anywhere"
        />
      )}
      <div className={styles.words}>
        <p className={styles.eyebrow}>{words.eyebrow}</p>
        <h2 title={words.heading}>{words.heading}</h2>
        <p>{words.body}</p>
      </div>
      {waiting && <WaitWriting key={waiting.interviewId} projectId={projectId} {...waiting} />}
      <div className={styles.ways}>
        {job?.kind === 'transcribe' && left && (
          <button type="button" className={buttons.quiet} onClick={() => goOn(left)}>
            Continue with {left.title || 'the untitled interview'}
          </button>
        )}
        <button
          type="button"
          className={buttons.primary}
          disabled={adding.importing}
          onClick={firstClick(resume)}
        >
          {adding.importing ? 'Importing…' : words.button}
          {!adding.importing && <Icon name="chevronRight" />}
        </button>
      </div>
    </section>
  )
}

/**
 * The test for undefined comes first because the status is read from the interview's fields.
 */
const isFirstDraft = ({ interview, analysed }: ResumeCardProps): boolean =>
  interview !== undefined &&
  participantStatus(interview.pseudonymised, interview.status, analysed).key === 'first-draft'

/**
 * Only a transcription is given a measure of its wait; for other kinds it stays undefined.
 */
const runningState = (job: TrackedJob) => ({
  label: job.label,
  kind: job.kind,
  isQueued: job.status === 'queued',
  measure: job.kind === 'transcribe' ? waitWords(job) : undefined,
})
