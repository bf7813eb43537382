import { Link, useParams } from 'react-router'
import buttons from '../frame/controls/buttons.module.css'
import { Failure } from '../frame/controls/Failure'
import { Waiting } from '../frame/controls/Waiting'
import { Page } from '../frame/Page'
import { waitWords } from '../jobs/jobWords'
import { Editor } from './Editor'
import { Interlude } from './Interlude'
import { useIdentifiedQuery } from './useIdentifiedQuery'
import { useInterview } from './useInterview'
import { useWorkOnInterview } from './useWorkOnInterview'

/** Where an interview is listened to again and its words are put right. */
export function TranscriptEditor() {
  const { projectId = '', transcriptId = '' } = useParams()
  return (
    <Interview
      key={`${projectId}:${transcriptId}`}
      projectId={projectId}
      transcriptId={transcriptId}
    />
  )
}

interface InterviewProps {
  projectId: string
  transcriptId: string
}

/** The interview, or why it can't be corrected now. Another interview starts it afresh. */
function Interview({ projectId, transcriptId }: InterviewProps) {
  const { loaded, reload } = useInterview(projectId, transcriptId)
  const { project, transcript, error } = loaded ?? {}
  const held = project?.transcribing.find(({ id }) => id === transcriptId)
  const work = useWorkOnInterview(transcriptId, held, reload)
  const isJustIdentified = useIdentifiedQuery(projectId, transcriptId)
  const { identification, transcription, ended } = work
  const title = project?.transcripts.find(({ id }) => id === transcriptId)?.title
  const progressOf = (jobId: string) =>
    ['View progress', `/projects/${projectId}/processing/${jobId}`] as const

  if (identification) {
    return (
      <Interlude progress={waitWords(identification)} way={progressOf(identification.id)}>
        Speakers in {title || identification.label || 'this interview'} are being identified on this
        Mac. It will open here when they are ready.
      </Interlude>
    )
  }
  if (transcript) {
    return (
      <Editor
        project={project ?? null}
        transcript={transcript}
        isJustIdentified={isJustIdentified || work.isIdentified}
        reload={reload}
      />
    )
  }
  if (held) {
    return (
      <Interlude progress={transcription && waitWords(transcription)} way={progressOf(held.job_id)}>
        {held.title || transcription?.label || 'This interview'} is being transcribed on this Mac.
        It will open here when it is ready.
      </Interlude>
    )
  }
  if (error && ended && ended.status !== 'succeeded') {
    return (
      <Interlude way={['Back to Interviews', `/projects/${projectId}/transcripts`]}>
        The transcription of {ended.label || 'this interview'}{' '}
        {ended.status === 'cancelled' ? 'was stopped' : 'stopped'} before its words were written.
        The recording is still in the study, ready to transcribe again.
      </Interlude>
    )
  }
  return (
    <Page>
      {error ? (
        <Failure
          error={error}
          action={
            <Link className={buttons.button} to={`/projects/${projectId}/transcripts`}>
              Back to Interviews
            </Link>
          }
        />
      ) : (
        <Waiting>Loading…</Waiting>
      )}
    </Page>
  )
}
