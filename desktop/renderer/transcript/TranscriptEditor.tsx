import { useCallback, useMemo, useState } from 'react'
import { useParams } from 'react-router'
import type { ProjectDetailForScreens } from '../../shared/projectRecords'
import { AudioPlayer, type AudioPlayerHandle } from '../audio/AudioPlayer'
import { useSharedAudio } from '../audio/useSharedAudio'
import { Notice } from '../frame/controls/Notice'
import { PageHeader } from '../frame/controls/PageHeader'
import text from '../frame/controls/text.module.css'
import { Page } from '../frame/Page'
import { transcriptSaves } from '../frame/saving/transcriptSaves'
import { useSaveState } from '../frame/saving/useSaveState'
import { LineDesk } from './LineDesk'
import type { OpenTranscript } from './OpenTranscript'
import { loadReadingFont, loadReadingPreset } from './readingTypography'
import { Sheet } from './Sheet'
import { useInterview } from './useInterview'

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

function Interview({ projectId, transcriptId }: { projectId: string; transcriptId: string }) {
  const { project, transcript, error } = useInterview(projectId, transcriptId)
  if (error)
    return (
      <Page>
        <Notice tone="danger">{error}</Notice>
      </Page>
    )
  if (!transcript)
    return (
      <Page>
        <p className={text.waiting}>Loading…</p>
      </Page>
    )
  return <Editor project={project} transcript={transcript} />
}

function Editor({
  project,
  transcript,
}: {
  project: ProjectDetailForScreens | null | undefined
  transcript: OpenTranscript
}) {
  const desk = useMemo(() => new LineDesk(transcript), [transcript])
  const { session } = useSharedAudio()
  const [size] = useState(loadReadingPreset)
  const [font] = useState(loadReadingFont)
  const interview = project?.transcripts.find(({ id }) => id === transcript.transcriptId)
  const src = interview?.audio_file_id
    ? `kw-audio://${project?.id}/${interview.audio_file_id}`
    : undefined
  const state = useSaveState(transcriptSaves, transcript.saveKey)
  const setPlayer = useCallback(
    (player: AudioPlayerHandle | null) => {
      desk.recording = player && src ? { player, position: () => session.position(src) } : undefined
    },
    [desk, session, src],
  )
  return (
    <Page>
      <PageHeader
        title={interview?.title ?? 'Transcript'}
        subtitle={{ saved: 'Saved', saving: 'Saving…', error: 'Not saved' }[state]}
      />
      {src && <AudioPlayer ref={setPlayer} src={src} />}
      <Sheet desk={desk} src={src} size={size} font={font} showsPseudonyms={false} />
    </Page>
  )
}
